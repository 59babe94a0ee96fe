namespace Ridar;

/// <summary>
/// Shows a text in the player's language. The styles of the kit have one, so that templates are written in plain English: what
/// a template wrote there is the key, unless the game puts another text in its place.
/// </summary>
public sealed class MonoTextLocalized : Component, ITemplateDefaults, ILocalized
{
    public enum ParameterType { CustomValue = 0, UserName = 1, AllianceName = 2 }

    /// <summary>What is filled into the text.</summary>
    public sealed class LocalizedValue
    {
        [Field] ParameterType _type;
        [Field] string _customValue = "";

        public string value => _type switch
        {
            ParameterType.CustomValue => _customValue,
            ParameterType.UserName => Game.Me?.name ?? "",
            _ => Game.Me?.alliance?.name ?? "",
        };
    }

    /// <summary>Those that came before the texts; in one set, since a list may bring and take thousands.</summary>
    static readonly HashSet<MonoTextLocalized> _waiting = [];

    static MonoTextLocalized() => Statics.OnReset(_waiting.Clear);

    [Field] TextLocalized? _textDisplay;
    [Field] List<LocalizedValue> _values = [];
    [Field] bool _localizeOnStart = true;
    [Field] string? _written;

    string? _shown;

    public TextLocalized textDisplay => _textDisplay ??= new();

    public void FillDefaults()
    {
        if (_textDisplay == null)
            _written = Get<Text>()?.Value;
    }

    public void updateText()
    {
        if (_textDisplay == null)
            return;
        _textDisplay.apply([.. _values.Select(static value => value.value)]);
        _shown = Get<Text>()?.Value;
    }

    /// <summary>What the game has written there since then is left alone.</summary>
    public void updateLanguage()
    {
        if (_shown != null && _shown == Get<Text>()?.Value)
            updateText();
    }

    /// <summary>What is made late in a frame is seen before its start.</summary>
    protected override void OnCreate()
    {
        if (_localizeOnStart && Localizations2.Initialized)
            Localize();
    }

    protected override void Start()
    {
        if (!_localizeOnStart)
            return;
        if (_shown != null)
        {
            updateLanguage();
            return;
        }
        if (Localizations2.Initialized)
        {
            Localize();
            return;
        }
        if (_waiting.Count == 0)
            Localizations2.OnInitialized += LocalizeWaiting;
        _waiting.Add(this);
    }

    protected override void OnDestroy() => _waiting.Remove(this);

    static void LocalizeWaiting()
    {
        foreach (MonoTextLocalized text in _waiting)
            text.Localize();
        _waiting.Clear();
    }

    void Localize()
    {
        if (_textDisplay == null && Get<Text>() is { Value.Length: > 0 } own && own.Value == _written)
            _textDisplay = new(_written, [own]);
        updateText();
    }
}
