/*
 * Looks up an asset by name while a plan is made, so that every object built from the plan gets
 * the same asset.
 */
namespace Engine;

/// <summary>A picture, a sound, another template: its name below the folder of its kind.</summary>
sealed class AssetType<T> : FieldType where T : class, IAsset<T>
{
    public override bool IsShared => true;

    public override object? Copy(object? value) => value;

    /// <summary>
    /// A name without an asset is passed over here, since Read reports it.
    /// </summary>
    public override void Prepare(string text)
    {
        if (text.Length > 0 && Assets.Has<T>(text))
            Assets.Get<T>(text);
    }

    public override Value Read(Planner planner, Given text)
    {
        if (text.Text.Length == 0)
            return new Value.Constant(null);
        if (Assets.Has<T>(text.Text))
            return new Value.Constant(Assets.Get<T>(text.Text));
        // The problem is noted, not thrown, so that planning goes on with the placeholder.
        planner.Problems.AddMissing(text, $"there is no {typeof(T).Name} '{text}'{Hint.Closest(text.Text, Assets.Names<T>())}");
        return new Value.Constant(T.Placeholder);
    }
}
