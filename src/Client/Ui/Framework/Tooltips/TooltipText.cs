namespace Ridar;

/// <summary>A bubble that says something, in lines of about the same length.</summary>
public class TooltipText : TooltipBase
{
    [Field] Text _text;
    [Field] int _charPerLine = 20;

    public void initialize(string text, SceneObject anchor, Orientation orientation = Orientation.South, int charPerLine = -1, bool stayOnScreen = false, float duration = -1)
    {
        SetText(text, charPerLine);
        initialize(anchor, orientation, stayOnScreen, duration);
    }

    protected void SetText(string text, int charPerLine)
    {
        if (charPerLine != -1)
            _charPerLine = charPerLine;
        text = text.Replace("\\r\\n", "\n").Replace("\\n", "\n");
        _text.Value = text.AsSpan().ContainsAny('\n', '\r') ? text : resizeAndAddLineBreaks(text, _charPerLine);
    }

    /// <summary>Breaks lines at spaces before they get too long, so that all are about as long. Words stay whole.</summary>
    public static string resizeAndAddLineBreaks(string text, int charPerLine)
    {
        string broken = Break(text, charPerLine);
        int lines = broken.AsSpan().Count('\n');
        while (charPerLine > 1 && Break(text, --charPerLine) is var narrower && narrower.AsSpan().Count('\n') == lines)
            broken = narrower;
        return broken;
    }

    static string Break(string text, int charPerLine)
    {
        var lines = new System.Text.StringBuilder(text);
        int from = 0;
        for (int end = charPerLine; end < lines.Length && charPerLine > 0; end = from + charPerLine)
        {
            int space = end;
            while (space > from && !char.IsWhiteSpace(lines[space]))
                space--;
            if (space == from) // one long word: it ends its line wherever it ends
                for (space = end; space < lines.Length && !char.IsWhiteSpace(lines[space]); space++) { }
            if (space == lines.Length)
                break;
            lines[space] = '\n';
            from = space + 1;
        }
        return lines.ToString();
    }
}
