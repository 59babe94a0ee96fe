/*
 * Shows one league in one of two layouts: the player's own with a track of steps to claim, others
 * with a merged summary of their rewards. initialize reads the league's content, fills the
 * matching layout and then enters the state for lower, own or higher. The arrows only raise
 * events, which VellicornMilestoneDisplay answers by changing to the neighbouring league.
 */
namespace Ridar;

/// <summary>A league: the player's own with the rewards of the week, others with what they would bring.</summary>
public sealed class VellicornLeagueDisplay : MonoStateMachine
{
    public enum LeagueState { LowerLeague = 0, MyLeague = 1, HigherLeague = 2 }

    [Field] Image _icon;
    [Field] TextLocalized _farmingBoost;
    [Field] Text _name;
    [Field] Group _trackGroup;
    [Field] MonoTray2 _track;

    /// <summary>All rewards of a week there.</summary>
    [Field] SceneObject _summary;
    [Field] MLDisplay _mergedRewards;
    [Field] SceneObject _left, _right;

    public event Action? onLeagueUpSelected, onLeagueDownSelected;

    public TypeRow type { get; private set; } = null!;
    public VellicornLeagueContentData leagueData { get; private set; } = null!;

    public void initialize(TypeRow league, LeagueState leagueState)
    {
        (type, leagueData) = (league, VellicornLeagueContentData.MakeWithLeagueRow(league));
        Helpers.SetContent(_icon, leagueData.iconPath);
        _name.Value = leagueData.displayName?.value ?? "";
        // The boost is a fraction, shown as a whole percentage: 0.25 becomes 25.
        _farmingBoost.apply(Math.Round(leagueData.farmingBoost * 100));
        // An arrow is shown only if a league with the neighbouring id exists. For id 1 nothing is
        // found at 0, so the left one is hidden.
        int place = league.getInt("league_id");
        (_left.Active, _right.Active) = (Vellicorn.RowOf((Vellicorn.League)place - 1) != null, Vellicorn.RowOf((Vellicorn.League)place + 1) != null);
        bool isMine = leagueState == LeagueState.MyLeague;
        (_summary.Active, _trackGroup.Object.Active) = (!isMine, isMine);
        if (isMine)
            FillTrack();
        else
            _mergedRewards.fillDisplay(VellicornTrackReward.AllOf(leagueData));
        toState(isMine ? typeof(StateMyLeague) : leagueState == LeagueState.LowerLeague ? typeof(StateLowerLeague) : typeof(StateHigherLeague));
    }

    public void tapLeft() => onLeagueDownSelected?.Invoke();

    public void tapRight() => onLeagueUpSelected?.Invoke();

    void FillTrack()
    {
        _track.clear();
        // Taps are switched on again here, since a claim begun on the former rows may have
        // switched them off.
        _trackGroup.TakesTaps = true;
        leagueData.standardMilestones?.updateMilestoneTargets(); // steps are also paid without a tap here: when a week or a pass ends
        leagueData.passMilestones?.updateMilestoneTargets();
        // Reversed so that the highest step is added first. AsEnumerable picks the LINQ Reverse,
        // which returns a sequence, over the list's own, which reverses in place and returns
        // nothing.
        foreach (VellicornTrackData step in VellicornTrackData.Of(leagueData).AsEnumerable().Reverse())
            _track.addDefaultVuzavovi<VuzavoviVellicornTrack>(item =>
            {
                item.initialize(step);
                // The whole track ignores taps while a claim is under way, so that no second one
                // starts before the first has ended.
                item.onMilestoneRewardClaimBegin += _ => _trackGroup.TakesTaps = false;
                item.onMilestoneRewardClaimEnd += _ => _trackGroup.TakesTaps = true;
            });
    }

    sealed class StateLowerLeague : MonoState;
    sealed class StateMyLeague : MonoState;
    sealed class StateHigherLeague : MonoState;
}
