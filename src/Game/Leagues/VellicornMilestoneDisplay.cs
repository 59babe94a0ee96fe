/*
 * Holds one display for each league and moves between them through a state per league. initialize
 * fills the displays and opens the player's own league; Start connects their arrows to Show.
 * League ids count from 1 while _leagues and _states count from 0, and both must keep the same
 * order.
 */
using static Ridar.Vellicorn;

namespace Ridar;

/// <summary>Goes through the leagues, from the player's own to what others bring.</summary>
public sealed class VellicornMilestoneDisplay : MonoStateMachine
{
    /// <summary>From the lowest to the highest.</summary>
    [Field] List<VellicornLeagueDisplay> _leagues;

    static readonly Type[] _states = [typeof(StateBronze), typeof(StateSilver), typeof(StateGold), typeof(StatePlatinum), typeof(StateDiamond), typeof(StateMaster)];

    public void initialize(League myLeague)
    {
        foreach (TypeRow row in Leagues)
        {
            var league = (League)row.getInt("league_id");
            // Gold, with id 3, belongs to index 2 and needs at least three displays; a league
            // beyond the list is logged and skipped.
            if ((int)league > _leagues.Count)
            {
                Log.Error($"Error finding league display for league {league}");
                continue;
            }
            _leagues[(int)league - 1].initialize(row, league < myLeague ? VellicornLeagueDisplay.LeagueState.LowerLeague
                : league > myLeague ? VellicornLeagueDisplay.LeagueState.HigherLeague : VellicornLeagueDisplay.LeagueState.MyLeague);
        }
        Show((int)myLeague - 1);
    }

    void Show(int index)
    {
        // An index outside either list is ignored, such as -1 from the lowest league.
        if (index >= 0 && index < Math.Min(_states.Length, _leagues.Count))
            toState(_states[index]);
    }

    protected override void Start()
    {
        base.Start();
        for (int i = 0; i < _leagues.Count; i++)
        {
            // The handlers need a copy for each round: they would share i and see its final value.
            int index = i;
            _leagues[i].onLeagueDownSelected += () => Show(index - 1);
            _leagues[i].onLeagueUpSelected += () => Show(index + 1);
        }
    }

    sealed class StateBronze : MonoState;
    sealed class StateSilver : MonoState;
    sealed class StateGold : MonoState;
    sealed class StatePlatinum : MonoState;
    sealed class StateDiamond : MonoState;
    sealed class StateMaster : MonoState;
}
