/*
 * Fills a row of bars from the leagues. Show pairs bars and leagues by position; each bar takes
 * its state from its number against the player's league, and its text and icon from the league's
 * row.
 */
namespace Ridar;

/// <summary>What a league adds to a harvest, and whether the player is in it, above or below.</summary>
public sealed class SharedLeagueInfoBar : MonoStateMachine
{
    [Field] Text? _name;
    [Field] Text _boost;
    [Field] Image _icon;

    /// <summary>All leagues, the lowest first.</summary>
    public static void Show(IEnumerable<SharedLeagueInfoBar> bars)
    {
        int mine = Harvest.LeagueNumber(RuleWorld.Instance), number = 0;
        // Zip stops at the shorter list, so bars beyond the last league keep their look.
        foreach ((SharedLeagueInfoBar bar, IDesignRow league) in bars.Zip(Harvest.Leagues(RuleWorld.Instance)))
        {
            bar.setDisplay(mine, ++number);
            bar.setdescription((TypeRow)league);
        }
    }

    /// <summary>
    /// Numbers start at 1: for a player in league 3, bars 1 and 2 are reached, 3 is current and 4
    /// is not reached.
    /// </summary>
    public void setDisplay(int leagueId, int barNumber) =>
        toState(barNumber < leagueId ? typeof(StateReached) : barNumber == leagueId ? typeof(StateCurrent) : typeof(StateNotReached));

    public void setdescription(TypeRow league)
    {
        _boost.Value = Helpers.Percent(Harvest.Boost(league));
        Helpers.SetContent(_icon, league.getJsonDictionary("content")?.GetValueOrDefault("icon"));
        if (_name != null)
            _name.Value = league.getStringLocalized("name");
    }

    abstract class BarParentState : MonoState;

    sealed class StateReached : BarParentState;

    sealed class StateCurrent : BarParentState;

    sealed class StateNotReached : BarParentState;
}
