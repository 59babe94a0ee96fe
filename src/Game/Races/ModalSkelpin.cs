namespace Ridar;

/// <summary>
/// The race: the choice of a cup, that of a racer and lucky balls, and the race itself, in which the racer runs as far as the player's rounds
/// have brought it. At its end there is a prize for who has come to the finish.
/// </summary>
public sealed partial class ModalSkelpin : MonoModalAnimated
{
    [Field] Countdown _timeLeft;

    TypeRow _cup = null!;

    public static Task Make(Action<ModalSkelpin>? initialization = null, string prefabKey = "modal_skelpin") => Make<ModalSkelpin>(initialization, prefabKey);

    static int Scheduler => Skelpin.SkelpinRow!.getInt("scheduler_id");

    public override void make()
    {
        base.make();
        if (Skelpin.hasNotSeenLaunchIntro)
            _ = new Server.SkelpinLaunchSeen(Scheduler);
        toState<StateLoading>();
    }

    public void tapInfo() => ModalEducationPanels.Make(prefabkey: "modal_education_skelpin");

    /// <summary>To the best of all time, and back to the race.</summary>
    public void tapGoats()
    {
        if (state is StateGoats)
            toState<StateLoading>();
        else
            toState<StateGoats>();
    }

    sealed class StateGoats : MonoState;

    /// <summary>Where the player is in it.</summary>
    sealed class StateLoading : MonoState<ModalSkelpin>
    {
        public override async void enter(Map? parameters = null)
        {
            await TournamentSync.SyncTournaments();
            if (exited)
                return;
            _m._timeLeft.countTo(Skelpin.EndTime);
            if (Skelpin.ActiveTournamentId == 0 || Skelpin.Cup is not { } cup)
            {
                _m.toState<StateCupSelection>();
                return;
            }
            _m._cup = cup;
            if (!Skelpin.SkelpinRow!.getBool("active_tournament_game_started") && Skelpin.SkelpinRow.getInt("active_tournament_end") > ServerTime.Now)
            {
                _m.toState<StateRatSelection>();
                return;
            }
            ServerRequest info = await new ServerBase.TournamentsInfo(Skelpin.ActiveTournamentId, cup.getInt("tournament_id"), false, false);
            if (exited)
                return;
            if (info.wasSuccessful && TournamentInfoData.Make(info.parsed!) is { hasMe: true } record)
                _m.toState<StateRaceProgress>()?.with(record);
            else
                _m.close();
        }
    }
}
