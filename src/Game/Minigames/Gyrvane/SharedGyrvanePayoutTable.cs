/*
 * Lists what the places of the wheel pay, marks the row for the sum reached so far, and slides in
 * and out along X. setUpPayouts rebuilds the row list from the wheel and the stops; showTable then
 * slides in and scrolls by that list, so it has to be filled first. The object is inactive from
 * creation until showTable, and hideTable switches it off again after the slide.
 */
using System.Numerics;

namespace Ridar;

/// <summary>Says for every sum that the wheel can come to what it pays. Slides in beside the wheel.</summary>
public sealed class SharedGyrvanePayoutTable : MonoStateMachine
{
    const float SlideTime = 0.5f, ScrollTime = 1;

    [Field] MonoTray2 _payoutTray;

    /// <summary>The one for the jackpot.</summary>
    [Field] VuzavoviGyrvanePayoutTable _jackpotVuzavovi;
    [Field] SceneObject _bustDisplay;
    [Field] Text _bustPayout;
    [Field] ScrollView _scroll;
    [Field] SceneObject _onscreenAnchor, _offscreenAnchor;
    [Field] Sound _scrollSfx;

    readonly List<VuzavoviGyrvanePayoutTable> _payoutVuzavovis = [];

    public IReadOnlyList<VuzavoviGyrvanePayoutTable> rows => _payoutVuzavovis;

    protected override void OnCreate()
    {
        base.OnCreate();
        Object.Active = false;
    }

    /// <param name="stops">Where it has stopped so far; nowhere before a game.</param>
    public void setUpPayouts(IReadOnlyList<IDesignRow> stops, TypeRow wheel)
    {
        GyrvaneResult soFar = new(RuleWorld.Instance, wheel.id, stops);
        _payoutTray.clear<VuzavoviGyrvanePayoutTable>(static _ => { });
        _payoutVuzavovis.Clear();
        foreach (IDesignRow place in GyrvaneResult.Places(RuleWorld.Instance, wheel))
        {
            // The place worth GyrvaneResult.Most fills the fixed jackpot row; other places get a
            // new row from the tray.
            VuzavoviGyrvanePayoutTable item = place.Int("value") == GyrvaneResult.Most ? _jackpotVuzavovi : _payoutTray.addDefaultVuzavovi<VuzavoviGyrvanePayoutTable>();
            // Read before the row is added, so the count is 0 for the first place alone.
            item.setUp(place, soFar, isFirst: _payoutVuzavovis.Count == 0);
            _payoutVuzavovis.Add(item);
        }
        double consolation = GyrvaneResult.Worth(GyrvaneResult.Scaled(RuleWorld.Instance, wheel, "base_ml"));
        // A consolation below 1 stays hidden, and so does one before the first stop, while the
        // total is still 0.
        _bustDisplay.Active = consolation >= 1 && soFar.total > 0;
        _bustPayout.Value = Helpers.Number(consolation);
    }

    public Sequence showTable()
    {
        Object.Active = true;
        // Y and Z stay, and the slide starts from the off-screen anchor wherever the last one
        // ended.
        Object.WorldPosition = Object.WorldPosition with { X = _offscreenAnchor.WorldPosition.X };
        return new Sequence().Owner(this).Append(Object.FlyXTo(_onscreenAnchor.WorldPosition.X, SlideTime).Ease(Ease.OutBack))
            .AppendSound(_scrollSfx).Append(scrollToCurrentPayout);
    }

    public Sequence hideTable() => !Object.Active ? new() : new Sequence().Owner(this)
        .Append(Object.FlyXTo(_offscreenAnchor.WorldPosition.X, SlideTime).Ease(Ease.InSine)).Append(() => Object.Active = false);

    /// <summary>The jackpot stands above the others, and is always seen.</summary>
    void scrollToCurrentPayout()
    {
        // Without a current row FindIndex gives -1 and nothing scrolls. Index 0 is raised to 1,
        // while 4 stays 4.
        if (_payoutVuzavovis.FindIndex(static item => item.isCurrent) is >= 0 and var current)
            _ = _scroll.ScrollTo(_payoutVuzavovis[Math.Max(1, current)].Object, seconds: ScrollTime);
    }
}
