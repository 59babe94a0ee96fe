/*
 * Shows the item of the current day, its cost, the week's prizes and the player's team. initialize
 * comes first, since it reads whether teams are open; setCollectionRow then picks the day and its
 * exchange, and updateCurrentCollectionItem draws it and chooses the state. Without teams, a
 * simpler mode with prize 3 takes the place of the week. Row listeners and the calls for joining
 * or leaving a team refresh single areas, and timerTick reports the end of a day. Several of these
 * methods hold back while _isRevealing is set.
 */
namespace Ridar;

/// <summary>
/// What the day has to reveal. It costs symbols; each time brings the team points, and the first time of a day something for the player.
/// So many days of a week have prizes of their own.
/// </summary>
public sealed partial class SharedTeamsDailyCollection : MonoStateMachine
{
    const int TeamPoints = 35, TeamsTournament = Constants.Tournaments.TeamsWeekly, StartingLeague = 1, DaysOfWeek = 7;
    const string Factor = "teams_zobrik_payout_multiplier";

    [Field] Countdown _endTime;
    [Field] AnimButton _revealButton;
    [Field] List<Image> _itemImages;
    [Field] Text _itemName, _teamName, _teamRank, _boostText, _revealPoints, _extraPoints;
    [Field] PolishingTextTween _teamPoints;
    [Field] Image _teamCrest, _teamLeague;
    [Field] SceneObject _teamArea, _boostArea;
    [Field] MonoTray2 _dayTray;
    [Field] Image _weeklyProgressFill;
    [Field] SceneObject _firstPrize, _secondPrize;

    /// <summary>In place of the week, for players who may not have a team yet.</summary>
    [Field] SceneObject _weekArea, _ftueProgressArea, _pointsArea, _timeArea;
    [Field] Image _ftueProgressFill;
    [Field] Text _ftueProgressText;
    [Field] VuzavoviMLToken _ftuePrize;
    [Field] SharedTeamsSymbols _symbols;

    VexmorRow? _dailyCollectionRow;
    TypeRow? _dailyCollectionType;
    ExchangeNode? _collectionItemExchange;
    /// <summary>
    /// Kept so that UnfollowPoints can detach from the same row after the team is gone.
    /// </summary>
    VexmorRow? _allianceTeamPointsRow;
    /// <summary>
    /// Not renewed during a reveal, so StateItemRevealed shows the name of the item that was
    /// claimed, even where the claim has moved the count on.
    /// </summary>
    string _dailyItemName = "";
    bool _isRevealing, _teamsUnlocked;
    /// <summary>
    /// A count and not a flag, so that with two pauses open the listener stays quiet until both are
    /// released.
    /// </summary>
    int _symbolAmountPause;

    public event Action? afterDailyCollectionEnd, onRequestPause, onReleasePause;

    public bool isOnTeam => Game.Me!.alliance != null;

    static ExchangeNode? WeeklyPrize(int number) => Exchanges.Get(Constants.ExchangeIds.TeamsCollectionWeekly).getNode(number);

    /// <summary>What is won by revealing before teams open.</summary>
    static ExchangeNode ZobrikPrize => WeeklyPrize(3)!;

    public void initialize()
    {
        _teamsUnlocked = ZEMBTeams.IsUnlocked;
        _ftueProgressArea.Active = !_teamsUnlocked;
        _teamRank.Value = "";
        _symbols.initialize();
        Game.Me!.getRowSet("teams_collection_symbols").OnFrameAfterChange += handleSymbolsUpdate;
        FollowPoints();
        setupTeamInfo();
        syncTournaments();
    }

    /// <summary>The day that runs now; null between two weeks.</summary>
    public void setCollectionRow(VexmorRow? row)
    {
        // And binds before or: the same row again is ignored, null gets through again, and during
        // a reveal every call is ignored and its row is not kept.
        if (row != null && row == _dailyCollectionRow || _isRevealing)
            return;
        (_dailyCollectionRow, _dailyCollectionType) = (row, row?.type);
        _weekArea.Active = _timeArea.Active = _teamsUnlocked && row != null;
        if (row == null)
        {
            _collectionItemExchange = null;
            _itemName.Value = new StringLocalized("There's more next week!").value;
            toState<StateItemHidden>();
            return;
        }
        if (!_teamsUnlocked)
        {
            _collectionItemExchange = Exchanges.Get(Constants.ExchangeIds.FtueZobrikItems).getNode(row.type!.id);
            if (ZobrikPrize.getPayout().tokens is [VexmorMLLeaf first, ..])
                _ftuePrize.setToken(first);
            updateCurrentCollectionItem();
            return;
        }
        _collectionItemExchange = Exchanges.Get(Constants.ExchangeIds.TeamsCollectionItems).getNode(row.type!.id);
        _dayTray.refillWith<VuzavoviTeamsCollectionDay, ExchangeNode>(Exchanges.GetRootNodes(Constants.ExchangeIds.TeamsCollectionItems),
            (item, day) => item.setCollectionExchange(day, _collectionItemExchange!.typeRow.getInt("node_sequence")));
        _endTime.countTo(row.getInt("end_time"), () => afterDailyCollectionEnd?.Invoke());
        updateCurrentCollectionItem();
    }

    public void updateCurrentCollectionItem()
    {
        if (_dailyCollectionType == null || _isRevealing)
            return;
        // With teams open the item belongs to the day's type. Before that it goes by the number of
        // claims and starts over after seven: 0 claims give item 1, 6 give item 7, 7 give item 1.
        Map? item = CollectionTheme.Item(_teamsUnlocked ? _dailyCollectionType.id : _dailyCollectionRow!.getInt("claims") % DaysOfWeek + 1);
        _dailyItemName = new StringLocalized(Values.Text(item?.GetValueOrDefault("name"))).value;
        foreach (Image image in _itemImages)
            Helpers.SetContent(image, item?.GetValueOrDefault("sprite"));
        // Without teams this stays false, so after each reveal the item is hidden again and
        // another can be had.
        bool revealed = _teamsUnlocked && _collectionItemExchange!.claimed;
        _itemName.Value = revealed ? _dailyItemName : new StringLocalized("What is it today?").value;
        toState(revealed ? typeof(StateItemKindaHidden) : typeof(StateItemHidden));
        ShowWeek();
        ShowReward();
    }

    void ShowWeek()
    {
        if (!_teamsUnlocked)
        {
            VexmorMLNode asked = ZobrikPrize.getReq();
            (_ftueProgressFill.Filled, _ftueProgressText.Value) = (asked.progressPercent, $"{Math.Min(asked.progress(), asked.target())}/{asked.target()}");
            return;
        }
        _weeklyProgressFill.Filled = WeeklyPrize(2)?.getReq().progressPercent ?? 0;
        // A missing prize gives null, which is not false, so its icon is hidden like that of a
        // claimed one.
        _firstPrize.Active = WeeklyPrize(1)?.claimed == false;
        _secondPrize.Active = WeeklyPrize(2)?.claimed == false;
    }

    /// <summary>
    /// claims is the number of claims before the one to be paid, and picks the payout for it. Needs
    /// _dailyCollectionType to be set.
    /// </summary>
    double PointsAt(int claims, float boost = 1)
    {
        VexmorMLNode payout = _dailyCollectionType!.getVXM("alliance_payout_ml", claims);
        payout.multiplyBy(boost);
        return VexmorMLLeaf.Whole(payout.target());
    }

    void ShowReward()
    {
        if (_dailyCollectionType == null || !_teamsUnlocked)
            return;
        int claims = _collectionItemExchange!.vexmorRow.getInt("claims");
        // The boosted sum less the plain one: 10 points at a boost of 1.5 make 15, so the texts
        // read 10 and +5. Without a boost the difference is 0 and the second text stays empty.
        double points = PointsAt(claims), extra = PointsAt(claims, Game.Me!.alliance?.booster?.getFloat("boost") ?? 1) - points;
        _revealPoints.Value = Helpers.Number(points);
        _extraPoints.Value = extra > 0 ? $"+{Helpers.Number(extra)}" : "";
    }

    public void updateBoost() => setupTeamInfo();

    public void setupTeamInfo()
    {
        Alliance? team = Game.Me!.alliance;
        _teamArea.Active = team != null;
        _pointsArea.Active = team != null && _teamsUnlocked && _dailyCollectionRow != null;
        if (team == null)
            return;
        _teamName.Value = team.name;
        team.loadAvatar(_teamCrest, false);
        // The booster shown is the last one the player has seen, so the text does not run ahead of
        // the celebration in SharedTeamsBooster; with 0 stored it is the team's own.
        int seen = Game.Me.personal.getInt("last_teams_booster_seen");
        TypeRow? booster = seen > 0 ? TypeSelect.Select("teams_boosters", seen) : team.booster;
        // False for null as well, so the area shows from the second booster on.
        _boostArea.Active = booster?.id >= 2;
        _boostText.Value = Helpers.Times(booster?.getFloat("boost") ?? 1);
        if (!_isRevealing)
            _teamPoints.setValue(team.teamPoints, PolishingTextTween.AnimationMode.Never);
        ShowReward();
    }

    /// <summary>The team's place among all teams, where a tournament for them runs.</summary>
    public async void syncTournaments()
    {
        if (!isOnTeam)
            return;
        if (TournamentSync.FindCurrentTournamentByType(TeamsTournament) == null)
            await TournamentSync.SyncTournaments();
        if (!Exists(this) || !isOnTeam)
            return;
        // A stored 0 is shown as league 1.
        int league = Math.Max(StartingLeague, Game.Me!.alliance!.getInt("tournament_5_league"));
        TypeRow? row = TypeSelect.Select("tournament_leagues")?.where("tournament_id", "=", TeamsTournament).where("league_id", "=", league).rows.FirstOrDefault();
        _teamLeague.Object.Active = row != null;
        if (row != null)
            Helpers.SetContent(_teamLeague, row.getJsonDictionary("content")!["icon"]);
        if (TournamentSync.FindCurrentTournamentByType(TeamsTournament) is not { } tournament)
            return;
        ServerRequest reply = await new ServerBase.TournamentsInfo(tournament.id, TeamsTournament, false, false);
        // On failure the rank shown before stays.
        if (Exists(this) && reply.wasSuccessful && reply.parsed!.GetValueOrDefault("me") is Map me)
            _teamRank.Value = Helpers.Ordinal(me.GetValueForKey("absoluteRank", 0));
    }

    void FollowPoints()
    {
        // Detaching first keeps repeated calls, such as Finish after afterUserInTeam, from
        // attaching the handler twice.
        UnfollowPoints();
        _allianceTeamPointsRow = Game.Me!.alliance?.getRowSet("currencies").getOrCreate(TeamPoints);
        _allianceTeamPointsRow?.onUpdate += handleTeamPointsUpdated;
    }

    void UnfollowPoints()
    {
        _allianceTeamPointsRow?.onUpdate -= handleTeamPointsUpdated;
        _allianceTeamPointsRow = null;
    }

    void handleTeamPointsUpdated(VexmorRow row)
    {
        _teamPoints.setValue(row.getInt("amount"), 0.25f);
        syncTournaments();
    }

    public void afterUserInTeam()
    {
        FollowPoints();
        _symbols.ShowAmounts();
        setupTeamInfo();
        syncTournaments();
    }

    public void afterUserLeftTeam()
    {
        UnfollowPoints();
        _teamRank.Value = "";
        _symbols.Close();
        setupTeamInfo();
    }

    void handleSymbolsUpdate()
    {
        // A change that comes during a pause or a reveal is not drawn later by itself;
        // updateSymbols has to be called afterwards, as Finish does.
        if (_symbolAmountPause == 0 && !_isRevealing)
            updateSymbols();
    }

    public void updateSymbols()
    {
        _symbols.ShowAmounts();
        checkItemCost();
    }

    /// <summary>Amounts stay as they are until that is called, such as while symbols are on their way here.</summary>
    public Action pauseSymbolsListener()
    {
        _symbolAmountPause++;
        return Release.Once(() => _symbolAmountPause--);
    }

    /// <summary>The first time of a day pays the player, and all others only their team.</summary>
    bool IsWorthIt => !_teamsUnlocked || isOnTeam || _collectionItemExchange?.vexmorRow.getInt("claims") == 0;

    void checkItemCost()
    {
        // With teams open but none joined, a day already claimed once is not offered, even if the
        // symbols would suffice. Between weeks the type is null, which compares as not affordable.
        bool affordable = IsWorthIt && _dailyCollectionType?.getVXM("cost_ml").canAfford() == true;
        _revealButton.invite(affordable);
        _symbols.Beckon(affordable);
    }

    public void timerTick()
    {
        // The row stays, so every tick past the end raises the event again until setCollectionRow
        // has taken a new one; a row ignored during a reveal can thus be given again. With no row
        // the comparison is false.
        if (_teamsUnlocked && _dailyCollectionRow?.getInt("end_time") <= ServerTime.Now)
            afterDailyCollectionEnd?.Invoke();
    }

    /// <summary>Gives the prizes of the week that the player has earned, one after the other.</summary>
    public async void checkForWeeklyCollectionClaims()
    {
        foreach (int number in _teamsUnlocked ? (int[])[1, 2] : [3])
        {
            // Checked anew for each prize, since the panel may be gone after the wait for the one
            // before.
            if (!Exists(this) || WeeklyPrize(number) is not { } prize || !prize.isClaimable())
                continue;
            ServerRequest reply = await prize.claim();
            if (reply.wasSuccessful)
                await ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply));
        }
        if (Exists(this))
            ShowWeek();
    }

    /// <summary>A tap beside the symbol that is open.</summary>
    public void closeSymbol() => _symbols.Close();

    public void tapTeamLeaders() => ModalTeamsLeaderboards.Make();

    public void tapProgressPrizeIcon() => ShowPrize(3, _ftuePrize.Object);

    public void tapweeklyCollectionPrizeIcon() => ShowPrize(1, _firstPrize);

    public void tapweeklyCollectionPrizeIconSecond() => ShowPrize(2, _secondPrize);

    static void ShowPrize(int number, SceneObject anchor)
    {
        // A missing prize or one with no tokens opens no tooltip.
        if (WeeklyPrize(number)?.getPayout(Helpers.GetEconomyMultiplier(Factor)) is { tokens.Count: > 0 } payout)
            TooltipFactory.CreateTooltipML(payout, anchor);
    }

    protected override void OnDestroy()
    {
        UnfollowPoints();
        // The symbols row set belongs to the player and not to the panel, so it would go on
        // calling a destroyed panel.
        if (Game.Me != null)
            Game.Me.getRowSet("teams_collection_symbols").OnFrameAfterChange -= handleSymbolsUpdate;
        base.OnDestroy();
    }

    sealed class StateItemHidden : MonoState<SharedTeamsDailyCollection>
    {
        public override void enter(Map? parameters = null) => _m.checkItemCost();
    }

    /// <summary>
    /// The day's item has been claimed but can be claimed again for team points, so the button is
    /// checked here too.
    /// </summary>
    sealed class StateItemKindaHidden : MonoState<SharedTeamsDailyCollection>
    {
        public override void enter(Map? parameters = null) => _m.checkItemCost();
    }
}
