namespace Ridar;

/// <summary>
/// The race: the choice of a cup, that of a racer and lucky balls, and the race itself, in which the racer runs as far as the player's rounds
/// have brought it. At its end there is a prize for who has come to the finish. The grand final has a side and a look of its own.
/// </summary>
public sealed partial class ModalSkelpin : MonoModalAnimated
{
    [Field] Countdown _timeLeft;
    [Field] SceneObject _tabs, _tickets, _buyTickets;
    [Field] SharedTab _cupsTab, _finalTab;

    /// <summary>What the window wears for the grand final.</summary>
    [Field] SceneObject _finalBackground, _finalFrame;

    /// <summary>The player looks at the grand final, or at the cups; null as long as they haven't chosen.</summary>
    bool? _isFinal;
    TypeRow _cup = null!;

    public static Task Make(Action<ModalSkelpin>? initialization = null, string prefabKey = "modal_skelpin") => Make<ModalSkelpin>(initialization, prefabKey);

    static int Scheduler => Skelpin.SkelpinRow!.getInt("scheduler_id");

    static VexmorRow Tickets => Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.RaceTickets);

    async Task<ServerRequest> Info() => await new ServerBase.TournamentsInfo(Skelpin.ActiveTournamentId, _cup.getInt("tournament_id"), false, false);

    public override void make()
    {
        base.make();
        if (Skelpin.hasNotSeenLaunchIntro)
            _ = new Server.SkelpinLaunchSeen(Scheduler);
        Tickets.onUpdate += ShowBuyTickets;
        ShowBuyTickets(Tickets);
        toState<StateLoading>();
    }

    protected override void OnDestroy()
    {
        if (Game.Me != null)
            Tickets.onUpdate -= ShowBuyTickets;
        base.OnDestroy();
    }

    /// <summary>Who can't pay for a cup.</summary>
    void ShowBuyTickets(VexmorRow tickets) => _buyTickets.Active = !TypeSelect.Select("tournaments", CheddarTournamentTypeId)!.getVXM("join_cost").canAfford();

    public void tapInfo() => ModalEducationPanels.Make(prefabkey: "modal_education_skelpin");

    public void toTabRace() => Look(final: false);

    public void toTabGrandBrix() => Look(final: true);

    void Look(bool final)
    {
        _isFinal = final;
        toState<StateLoading>();
    }

    /// <summary>To the best of all time, and back to the race.</summary>
    public void tapGoats()
    {
        if (state is StateGoats)
            toState<StateLoading>();
        else
            toState<StateGoats>();
    }

    /// <summary>The player's race comes first. Without one, the grand final does once it is open, and before that for who may race in it.</summary>
    static bool IsFinalFirst(TypeRow? cup) => cup?.getBool("premium_cup") ??
        (Skelpin.SkelpinGrandBrieTypeRow is { } final && (Skelpin.UnlockTime(final) <= ServerTime.Now || final.getVXM("req_ml").canAfford()));

    /// <summary>A racer and lucky balls, or it is too late for that.</summary>
    static bool HasChosen => Skelpin.SkelpinRow!.getBool("active_tournament_game_started") || Skelpin.SkelpinRow.getInt("active_tournament_end") <= ServerTime.Now;

    void ShowSide(bool final)
    {
        _isFinal = final;
        _tabs.Active = true;
        (_cupsTab.IsOn, _finalTab.IsOn) = (!final, final);
        _finalBackground.Active = _finalFrame.Active = final;
    }

    sealed class StateGoats : MonoState<ModalSkelpin>
    {
        public override void enter(Map? parameters = null) => _m._tabs.Active = _m._finalBackground.Active = _m._finalFrame.Active = false;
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
            TypeRow? cup = Skelpin.ActiveTournamentId == 0 ? null : Skelpin.Cup;
            bool final = _m._isFinal ?? IsFinalFirst(cup);
            _m.ShowSide(final);
            if (cup == null || cup.getBool("premium_cup") != final)
            {
                _m.toState(final ? typeof(StateGrandBrix) : typeof(StateCupSelection));
                return;
            }
            _m._cup = cup;
            if (!HasChosen)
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
