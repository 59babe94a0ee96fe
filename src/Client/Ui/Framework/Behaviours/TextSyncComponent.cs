namespace Ridar;

/// <summary>Lets other texts say what this one says, such as those that its glow or its mirror image are made of.</summary>
public sealed class TextSyncComponent : Component, ITemplateDefaults
{
    [Field, System.Diagnostics.CodeAnalysis.AllowNull] Text _originalText = null!;
    [Field] List<Text> _textFollowers = [];

    public void FillDefaults() => _originalText ??= Get<Text>()!;

    protected override void Start() => Update();

    protected override void Update()
    {
        foreach (Text follower in _textFollowers)
            if (follower.Value != _originalText.Value)
                follower.Value = _originalText.Value;
    }
}
