namespace Ridar;

/// <summary>
/// Experience on its way through the levels of a design table: the bar fills, empties, and fills again for each level that is
/// passed. Usually it follows a rule.
/// </summary>
public sealed partial class PolishingLevelingBar : Component
{
    /// <summary>640/1000, 64.00 %, or $6.40/$10.00.</summary>
    public enum InternalDisplay { Detailed = 0, Percent = 1, Currency = 2 }

    /// <summary>A row for each level, whose id is the level.</summary>
    [Field] string _typeTableName;

    /// <summary>The experience with which the level begins.</summary>
    [Field] string _typeTableXPColumn;
    [Field] string _typeTableLevelColumn = "id";
    [Field] Text? _internalTextPro;
    [Field] InternalDisplay _internalDisplay;
    [Field] Text? _levelTextPro;
    [Field] Image? _foreground;
    [Field] VexmorMLString? _vexmorMLProgress;

    /// <summary>The level, where the experience alone doesn't tell it.</summary>
    [Field] VexmorMLString? _vexmorMLCurrentLevel;

    /// <summary>Seconds that the bar takes for a level.</summary>
    [Field] float _tweenSpeed = 0.5f;

    readonly BarTween _barTween;
    VexmorMLNode? _vxm, _vxmLevel;

    public PolishingLevelingBar()
    {
        _barTween = new(this);
        _barTween.onLevelChange += level => setLevelText((int?)_vxmLevel?.progress() ?? level);
    }

    /// <summary>What is shown now.</summary>
    public int xp { get; private set; }
    public int level => xpToLevel(xp);
    public int maxLevel => Rows.Max(row => row.getInt(_typeTableLevelColumn));
    public Image? foreground => _foreground;
    public float tweenSpeed => _tweenSpeed;

    List<TypeRow> Rows => TypeSelect.Select(_typeTableName)?.rows ?? [];

    /// <summary>Shows the experience at once.</summary>
    public void setXP(int xp)
    {
        this.xp = xp;
        int? next;
        float fill;
        if (_vxmLevel == null)
        {
            next = xpNeededForNextLevel(xp);
            fill = xpToLevelProgress(xp);
            setLevelText(xpToLevel(xp));
        }
        else
        {
            int now = (int)_vxmLevel.progress();
            next = xpNeededForLevel(now + 1);
            fill = xpNeededForLevel(now) is { } from && next > from ? Math.Clamp((float)(xp - from) / (next.Value - from), 0, 1) : 1;
            setLevelText(now);
        }
        _foreground?.Filled = fill;
        if (next is { } needed)
            setInternalText(xp, needed);
        else
            setInterNalTextValue(_internalDisplay switch
            {
                InternalDisplay.Currency => Money(xp),
                InternalDisplay.Percent => "100%",
                _ => $"{xp}",
            });
    }

    /// <summary>Goes there from what is shown now, and calls back when it has come there.</summary>
    public void tweenTo(int xp, Action? callback = null) => _barTween.setOnComplete(callback).run(this.xp, xp);

    public int xpToLevel(int xp) => Reached(xp)?.getInt(_typeTableLevelColumn) ?? 0;

    /// <summary>How much of its level the experience has, from 0 to 1.</summary>
    public float xpToLevelProgress(int xp)
    {
        TypeRow? reached = Reached(xp);
        int from = reached?.getInt(_typeTableXPColumn) ?? 0;
        return xpNeededForLevel((reached?.id ?? 0) + 1) is { } to && to > from ? Math.Clamp((float)(xp - from) / (to - from), 0, 1) : 1;
    }

    /// <summary>Null behind the last level.</summary>
    public int? xpNeededForLevel(int level) => TypeSelect.Select(_typeTableName, level)?.getInt(_typeTableXPColumn);

    public int? xpNeededForNextLevel(int xp) => xpNeededForLevel((Reached(xp)?.id ?? 0) + 1);

    public void setLevelText(int level) => _levelTextPro?.SetTextProperties(Helpers.Number(level));

    public void setInternalText(int numerator, int denominator) => setInterNalTextValue(_internalDisplay switch
    {
        InternalDisplay.Currency => $"{Money(numerator)}/{Money(denominator)}",
        InternalDisplay.Percent => xpToLevelProgress(xp).ToString("P2", Localizations2.Numbers),
        _ => $"{numerator}/{denominator}",
    });

    public void setInterNalTextValue(string text) => _internalTextPro?.SetTextProperties(text);

    TypeRow? Reached(int xp) => Rows.Where(row => row.getInt(_typeTableXPColumn) <= xp).MaxBy(static row => row.id);

    protected override void OnCreate()
    {
        _vxmLevel = Watch(_vexmorMLCurrentLevel, rule => setLevelText((int)rule.progress()));
        _vxm = Watch(_vexmorMLProgress, rule => tweenTo((int)rule.progress()));
        if (_vxm != null)
            setXP((int)_vxm.progress());
    }

    protected override void OnDestroy()
    {
        _barTween.dispose();
        _vxm?.dispose();
        _vxmLevel?.dispose();
    }

    static VexmorMLNode? Watch(VexmorMLString? source, Action<VexmorML> changed)
    {
        if (!VexmorML.HasVexmorMLContent(source?.ml))
            return null;
        VexmorMLNode rule = source!.render();
        rule.onProgress += changed;
        rule.activateEvents(0);
        return rule;
    }

    static string Money(int cents) => $"${(cents / 100.0).ToString("0.00", Localizations2.Numbers)}";
}
