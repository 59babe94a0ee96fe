namespace Engine;

/// <summary>All styles and named colours of the game.</summary>
static class Styles
{
    static readonly Lock _reading = new();
    static Dictionary<string, Style>? _styles;
    static Dictionary<string, Color>? _colors;
    static volatile bool _isRead;

    static Styles() => Statics.OnReset(static () =>
    {
        _isRead = false;
        _styles = null;
        _colors = null;
    });

    public static bool Color(ReadOnlySpan<char> name, out Color color)
    {
        Read();
        return _colors!.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out color);
    }

    /// <summary>What somebody probably meant who wrote a colour that is none.</summary>
    public static string ColorHint(string wanted) =>
        Hint.Closest(wanted, _colors?.Keys.AsEnumerable() ?? []) is { Length: > 0 } hint ? hint : "; expected '#rrggbb', '#rrggbbaa' or a name from the style files";

    /// <summary>Templates are made ready on several threads; the first of them reads the sheets.</summary>
    static void Read()
    {
        if (_isRead)
            return;
        lock (_reading)
        {
            if (_colors != null)
                return; // a colour that is given by the name of another above it
            _colors = [];
            _styles = [];
            foreach (StyleSheet sheet in Assets.Names<StyleSheet>().Select(Assets.Get<StyleSheet>))
            {
                foreach ((Given title, string value) in sheet.Colors)
                    if (!Engine.Color.TryParse(value, out Color read))
                        Log.Error(new AssetException(title.File, title.Line, $"'{value}' is no colour; expected '#rrggbb', '#rrggbbaa' or the name of one above").Message);
                    else if (!_colors.TryAdd(title.Text, read))
                        Log.Error(new AssetException(title.File, title.Line, $"there is a colour '{title}' already").Message);
                foreach (Style style in sheet.Styles)
                    if (!_styles.TryAdd(style.Name.Text, style))
                        Log.Error(new AssetException(style.Name.File, style.Name.Line,
                            $"there is a style '{style.Name}' already, in {_styles[style.Name.Text].Name.File}").Message);
            }
            _isRead = true;
        }
    }

    static Dictionary<string, Style> All()
    {
        Read();
        return _styles!;
    }

    /// <summary>What the styles of that list of names give together: each on top of those it builds on and of those before it.</summary>
    public static List<ValueNode> Merged(Given names, ObjectNode node)
    {
        List<ValueNode> merged = [];
        foreach (string name in names.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Add(names with { Text = name }, node, merged, depth: 0);
        return merged;
    }

    static void Add(Given name, ObjectNode node, List<ValueNode> merged, int depth)
    {
        if (!All().TryGetValue(name.Text, out Style? style))
            throw new AssetException(name.File, name.Line, $"there is no style '{name}'{Hint.Closest(name.Text, All().Keys)}");
        if (depth > 20)
            throw new AssetException(style.Name.File, style.Name.Line, $"the style '{style.Name}' builds on itself");
        if (style.From is { } from)
            Add(style.Name with { Text = from }, node, merged, depth + 1);
        foreach (ValueNode component in style.Components)
            if (merged.Find(m => m.Name.Text == component.Name.Text) is { } known)
                known.Override(component.For(node));
            else
                merged.Add(component.For(node));
    }
}
