using System.Numerics;

namespace Ridar;

/// <summary>The one mascot that shows up all over the game. Whoever needs it says where it stands.</summary>
public sealed partial class SharedMascot : Component
{
    public enum Facing { Left = 0, Right = 1 }

    /// <summary>Where the mascot stands.</summary>
    public sealed record MascotData(SceneObject anchor, CanvasManager.Layer layer, float scale = 1, Facing facing = Facing.Left);

    const float SecondsForEachLetter = 0.05f, SecondsAtLeast = 1.5f;

    static SharedMascot? _instance;

    [Field] AnimationSequenceSkeleton _skeleton;
    [Field] SceneObject _bubbleHigh;
    [Field] Text _textHigh;

    Sequence _speech;

    static SharedMascot() => Statics.OnReset(() => _instance = null);

    /// <summary>Comes when it is first asked for, and stays over all changes of context.</summary>
    public static SharedMascot GetInstance() => Exists(_instance) ? _instance
        : _instance = Template.Create("kit/SharedMascot", CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy)).Get<SharedMascot>()!;

    public void setData(MascotData data)
    {
        Object.SetCanvasLayer(data.layer);
        Object.WorldPosition = data.anchor.WorldPosition;
        Object.Scale = new(data.scale);
        _skeleton.Object.Scale = new Vector3(data.facing == Facing.Left ? 1 : -1, 1, 1);
    }

    public Sequence playAnimation(string anim, AnimationSequenceSkeleton.PlayType playType = AnimationSequenceSkeleton.PlayType.PlayOnce) => _skeleton.play(anim, playType);

    /// <summary>Says a line in the player's language, and calls back when it has been said.</summary>
    public void playLocalizationHigh(string localization, Action? callback = null)
    {
        _speech.Kill();
        _textHigh.Value = new StringLocalized(localization).value;
        _bubbleHigh.Active = true;
        _speech = new Sequence().Owner(this)
            .AppendInterval(MathF.Max(SecondsAtLeast, _textHigh.Value.Length * SecondsForEachLetter))
            .Append(() => _bubbleHigh.Active = false)
            .Append(callback);
    }
}
