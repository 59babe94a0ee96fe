/*
 * Keeps a list of Text displays and writes the inherited Resolved string to each of them whenever
 * apply runs.
 */
namespace Ridar;

/// <summary>A localized text that is shown in one or more places.</summary>
public sealed class TextLocalized : StringLocalized
{
    public TextLocalized() { }

    public TextLocalized(string? key, List<Text> textDisplays) : base(key) => this.textDisplays = textDisplays;

    [Field] public List<Text> textDisplays { get; set; } = [];

    public string getRichTextFirst => textDisplays.Count > 0 ? textDisplays[0].Value : "";

    /// <summary>
    /// Only registers the target, once however often it is added; its text changes with the next
    /// apply.
    /// </summary>
    public void addText(Text target)
    {
        if (!textDisplays.Contains(target))
            textDisplays.Add(target);
    }

    public override void apply(params object?[]? parameters)
    {
        base.apply(parameters);
        foreach (Text display in textDisplays)
            display.SetTextProperties(Resolved);
    }
}
