namespace Ridar;

/// <summary>
/// The race: the choice of a cup, that of a racer and lucky balls, and the race itself, in which the racer runs as far as the player's rounds
/// have brought it. At its end there is a prize for who has come to the finish.
/// </summary>
public sealed partial class ModalSkelpin : MonoModalAnimated
{
    [Field] Countdown _timeLeft;
    [Field] SceneObject _tabs;
    [Field] SharedTab _cupsTab, _finalTab;

    /// <summary>Where the player was before their race, and comes back to.</summary>
    Type? _side;
    TypeRow _cup = null!;

    public static Task Make(Action<ModalSkelpin>? initialization = null, string prefabKey = "modal_skelpin") => Make<ModalSkelpin>(initialization, prefabKey);

    static int Scheduler => Skelpin.SkelpinRow!.getInt("scheduler_id");

    async Task<ServerRequest> Info() => await new ServerBase.TournamentsInfo(Skelpin.ActiveTournamentId, _cup.getInt("tournament_id"), false, false);

    public override void make()
    {
        base.make();
        if (Skelpin.hasNotSeenLaunchIntro)
            _ = new Server.SkelpinLaunchSeen(Scheduler);
        toState<StateLoading>();
    }

    public void tapInfo() => ModalEducationPanels.Make(prefabkey: "modal_education_skelpin");

    public void toTabRace() => toState<StateCupSelection>();

    public void toTabGrandBrix() => toState<StateGrandBrix>();

    /// <summary>To the best of all time, and back to the race.</summary>
    public void tapGoats()
    {
        if (state is StateGoats)
            toState<StateLoading>();
        else
            toState<StateGoats>();
    }

    /// <summary>The grand final comes first for who may race in it, and for all once it is open.</summary>
    static Type FirstSide => Skelpin.SkelpinGrandBrieTypeRow is { } final && (Skelpin.UnlockTime(final) <= ServerTime.Now || final.getVXM("req_ml").canAfford())
        ? typeof(StateGrandBrix) : typeof(StateCupSelection);

    sealed class StateGoats : MonoState;

    /// <summary>One of the two sides from which races are joined.</summary>
    abstract class Side : MonoState<ModalSkelpin>
    {
        public override void enter(Map? parameters = null)
        {
            _m._side = GetType();
            _m._tabs.Active = true;
            (_m._cupsTab.IsOn, _m._finalTab.IsOn) = (this is StateCupSelection, this is StateGrandBrix);
        }

        public override void exit()
        {
            _m._tabs.Active = false;
            base.exit();
        }
    }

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
                _m.toState(_m._side ?? FirstSide);
                return;
            }
            _m._cup = cup;
            if (!Skelpin.SkelpinRow!.getBool("active_tournament_game_started") && Skelpin.SkelpinRow.getInt("active_tournament_end") > ServerTime.Now)
            {
                _m.toState<StateRatSelection>();
                return;
            }
            ServerRequest info = await _m.Info();
            if (exited)
                return;
            if (info.wasSuccessful && TournamentInfoData.Make(info.parsed!) is { hasMe: true } record)
                _m.toState<StateRaceProgress>()?.with(record);
            else
                _m.close();
        }
    }
}
