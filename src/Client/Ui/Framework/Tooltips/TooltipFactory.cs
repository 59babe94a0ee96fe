using Orientation = Ridar.TooltipBase.Orientation;

namespace Ridar;

/// <summary>
/// Opens speech bubbles. <c>TooltipFactory.CreateTooltipText("Doubles what you win.", button)</c> does it from code; in a template
/// this component beside a button does, with <c>click="createToolTip"</c>. An anchor has one at a time: a second tap only closes it.
/// </summary>
public sealed class TooltipFactory : Component
{
    public enum ToolTipType { Text = 0, ML = 1, TitleML = 2 }

    static TooltipBase? _instance;

    [Field] Orientation _orientation;
    [Field] ToolTipType _typeOfTooltip;

    /// <summary>The text, in English.</summary>
    [Field] string _localizedKey = "";

    /// <summary>The things to show, as a rule.</summary>
    [Field] string _rawML = "";
    [Field] int _charPerLine = -1, _columnConstraint = -1;

    static TooltipFactory() => Statics.OnReset(static () => _instance = null);

    /// <param name="charPerLine">-1 for as many as the template says.</param>
    /// <param name="duration">Seconds until it closes by itself, or -1.</param>
    public static TooltipText? CreateTooltipText(string text, SceneObject anchor, Orientation orientation = Orientation.South, int charPerLine = -1,
        string prefabKey = "tooltip_prefab_text", bool stayOnScreen = false, float duration = -1) =>
        Create<TooltipText>(prefabKey, anchor, made => made.initialize(text, anchor, orientation, charPerLine, stayOnScreen, duration));

    public static TooltipML? CreateTooltipML(VexmorML vxm, SceneObject anchor, Orientation orientation = Orientation.South, int columnConstraint = -1,
        string prefabKey = "tooltip_prefab_ml") =>
        Create<TooltipML>(prefabKey, anchor, made => made.initialize(vxm, anchor, orientation, columnConstraint));

    public static TooltipTitleML? CreateTooltipTitleML(string title, VexmorML vxm, SceneObject anchor, Orientation orientation = Orientation.South, int charPerLine = -1,
        int columnConstraint = -1, string prefabKey = "tooltip_prefab_title_ml", bool stayOnScreen = false, float duration = -1) =>
        Create<TooltipTitleML>(prefabKey, anchor, made => made.initialize(title, vxm, anchor, orientation, charPerLine, columnConstraint, stayOnScreen, duration));

    public static TooltipBoostInfo? CreateTooltipBoostInfo(bool bingoStreak, bool mirrendoStreak, bool puzzlePieces, string puzzlePiecesText, SceneObject anchor,
        Orientation orientation = Orientation.North, string prefabKey = "tooltip_prefab_boost_info") =>
        Create<TooltipBoostInfo>(prefabKey, anchor, made => made.initialize(bingoStreak, mirrendoStreak, puzzlePieces, puzzlePiecesText, anchor, orientation));

    public static void OnTooltipDestroy(TooltipBase tooltip)
    {
        if (_instance == tooltip)
            _instance = null;
    }

    /// <summary>Opens the one that the template describes.</summary>
    public void createToolTip()
    {
        string text = new StringLocalized(_localizedKey).value;
        switch (_typeOfTooltip)
        {
            case ToolTipType.Text: CreateTooltipText(text, Object, _orientation, _charPerLine); break;
            case ToolTipType.ML: CreateTooltipML(VexmorML.Make(_rawML), Object, _orientation, _columnConstraint); break;
            default: CreateTooltipTitleML(text, VexmorML.Make(_rawML), Object, _orientation, _charPerLine, _columnConstraint); break;
        }
    }

    static T? Create<T>(string prefabKey, SceneObject anchor, Action<T> initialize) where T : TooltipBase
    {
        if (Exists(_instance) && _instance.parent == anchor || Helpers.CreatePrefab<T>(prefabKey) is not { } made)
            return null;
        _instance = made;
        initialize(made);
        return made;
    }
}
