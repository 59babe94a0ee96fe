/*
 * Loads the leaders of one tournament type and shows them as a ranked list, for subclasses that
 * call showLeaders. Loading, a refusal, an empty board and the filled list are separate states.
 * The type asked for last stays in _shown, which decides after the requests whether a reply is
 * still wanted.
 */
namespace Ridar;

/// <summary>The best players of a tournament that is open now, with what their places win.</summary>
public abstract class TournamentBoard : MonoStateMachine
{
    [Field] MonoTray2 _trayFrames;
    [Field] PinnedRow _pinned;

    int _shown;

    /// <summary>Whoever asks for another one meanwhile sees only that.</summary>
    protected async void showLeaders(int type)
    {
        if (_shown == type)
            return;
        _shown = type;
        toState<StateLoading>();
        await TournamentSync.SyncTournaments();
        ServerRequest? reply = TournamentSync.FindCurrentTournamentByType(type) is { } tournament ? await tournament.getInfo() : null;
        // If type 1 was asked for and then type 2, the reply for 1 finds 2 in _shown here and is
        // dropped.
        if (!Exists(this) || _shown != type)
            return;
        _trayFrames.clear();
        if (reply != null && ModalMessage.TellsRefusal(reply))
        {
            _shown = 0; // the next tap asks again
            toState<StateRefused>();
            return;
        }
        if (reply == null || TournamentInfoData.Make(reply.parsed!) is not { leaders.Count: > 0 } info)
        {
            toState<StateUnloaded>();
            return;
        }
        _trayFrames.fillWithLazy<RankRow, TournamentLeaderInfo>(info.leaders, initialization: (row, leader) =>
        {
            Show(row, leader, info);
            if (!leader.isMe)
                return;
            // The pinned row has copies of its own, which need the same content as the row in the
            // list.
            _pinned.Row = row;
            foreach (RankRow copy in _pinned.Copies)
                Show(copy, leader, info);
        });
        toState<StateLeaderboard>();
        if (info.me is { } me)
            _trayFrames.scrollToVuzavovi(me.absoluteRank - 1);
    }

    /// <summary>
    /// The row shows displayRank, while the reward is looked up by absoluteRank.
    /// </summary>
    protected virtual void Show(RankRow row, TournamentLeaderInfo leader, TournamentInfoData info) =>
        row.initialize(leader.displayRank, leader.name, leader.picture, leader.score,
            Vellicorn.getTieredReward(leader.absoluteRank, info.tournamentRewardsId), leader.isMe);

    sealed class StateLoading : MonoState;

    /// <summary>Nobody has a place yet.</summary>
    sealed class StateUnloaded : MonoState;

    sealed class StateRefused : MonoState;

    sealed class StateLeaderboard : MonoState;
}
