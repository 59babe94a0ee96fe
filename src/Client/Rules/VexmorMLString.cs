namespace Ridar;

/// <summary>A rule that a template sets, as <c>&lt;_progress ml='[["currencies", …]]'/&gt;</c>.</summary>
public sealed class VexmorMLString
{
    [Field] public string ml { get; set; } = "[]";

    /// <summary>The rule for the player of the moment.</summary>
    public VexmorMLNode render() => VexmorML.Make(ml);
}
