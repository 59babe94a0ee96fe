/*
 * Shows a rule's progress as a fill, a label and one of two states. OnCreate makes the rule from
 * its own string or from a settings row, and sets the first fill directly. From then on onProgress
 * leads to vxmProgress, which tweens the fill and has Show refresh label and state.
 */
namespace Ridar;

/// <summary>How far a rule is from its target. The children "StateNotFull" and "StateFull" show in turn.</summary>
public sealed class PolishingMLBar : MonoStateMachine
{
    public enum VXMSource { String = 0, Settings = 1 }

    const float FillTime = 0.25f;

    [Field] VXMSource _vxmSource;
    [Field] VexmorMLString? _vxmString;

    /// <summary>The row of the table "settings" that has the rule.</summary>
    [Field] int _settingTypeId;
    [Field] Text? _text;

    /// <summary>64% in place of 640/1000.</summary>
    [Field] bool _inPercent;
    [Field] Image _foreground;

    readonly LatestTween _fills = new();
    VexmorMLNode? _vxm;

    /// <summary>
    /// Needs the rule that OnCreate makes, so it can't be called before that.
    /// </summary>
    public void updateText() => _text?.SetTextProperties(_inPercent
        ? Helpers.Percent(_vxm!.progressPercentHuman())
        : $"{Values.Text(_vxm!.progressHuman())}/{Values.Text(_vxm.targetHuman())}");

    protected override void OnCreate()
    {
        base.OnCreate();
        _vxm = _vxmSource == VXMSource.Settings ? VexmorML.Make(Helpers.settingString(_settingTypeId)) : (_vxmString ?? new()).render();
        _vxm.onProgress += vxmProgress;
        _vxm.activateEvents(0);
        _foreground.Filled = _vxm.progressPercentHuman();
        Show();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _vxm?.dispose();
    }

    void vxmProgress(VexmorML rule)
    {
        _fills.Run(_foreground.FillTo(rule.progressPercentHuman(), FillTime).Owner(this), null);
        Show();
    }

    /// <summary>
    /// Label and state follow the rule and not the tween, so the full state comes while the fill is
    /// still on its way.
    /// </summary>
    void Show()
    {
        updateText();
        if (_vxm!.progressPercentHuman() >= 1)
        {
            // Enters a state only on a change: going from 0.2 to 0.5 leaves StateNotFull as it is.
            if (state is not StateFull)
                toState<StateFull>();
        }
        else if (state is not StateNotFull)
            toState<StateNotFull>();
    }

    public sealed class StateNotFull : MonoState<PolishingMLBar>;

    public sealed class StateFull : MonoState<PolishingMLBar>;
}
