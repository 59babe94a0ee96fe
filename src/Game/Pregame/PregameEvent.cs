/*
 * Adds to the window what depends on an event: its look, countdown, end state, rounds or jackpot,
 * and the button to its game. initializeEvent comes first and sets Look and _eventTrack, which the
 * music, the texts and setupEvent rely on. setupEvent then fills the display, starts the ticker
 * and watches a row for changes. From there the ticker looks after end time and shop, while a
 * changed row, level or card count refreshes the promos. OnDestroy ends both ticker and watch.
 */
namespace Ridar;

/// <summary>What only the rooms of events have: their look, their time, their rounds or grand prize, and the way to the event's game.</summary>
public sealed class PregameEvent : PregamePart
{
    [Field] Countdown _eventTimerText;
    [Field] PregameEventEndController _eventEndStateMachine;

    [Field] SharedPreGameEventMilestones _eventProgress;
    [Field] SharedPreGameEventVantorels _eventClimb;
    [Field] List<VuzavoviPregameEventRound> _eventRoundVuzavovis;
    [Field] SceneObject _eventMilestoneArea, _eventNonMilestoneArea;
    [Field] Text _leftNonMilestoneText, _rightNonMilestoneText;
    [Field] Image _nonMilestoneImage;
    [Field] MLDisplay _jackpotDisplay;

    /// <summary>Shows how a card wins.</summary>
    [Field] RigPlayer? _bingoConditionAnimation;

    /// <summary>Leads to the event's game, where it has one.</summary>
    [Field] SceneObject _eventGameButton;

    /// <summary>
    /// Null where the group has no positive payouts_milestones_id; this decides between rounds and
    /// jackpot.
    /// </summary>
    PayoutsMilestones? _eventTrack;
    TickingTimer? _eventTicker;
    /// <summary>
    /// The row subscribed to, kept so that OnDestroy detaches from the very same one.
    /// </summary>
    VexmorRow? _watched;

    ExchangeNode Group => Pregame.bingoRoomParent;

    /// <summary>The event's look this time.</summary>
    internal TypeRow? Look { get; private set; }

    /// <summary>
    /// When null, the window falls back to its own music.
    /// </summary>
    internal MusicPlayListDefinition? Music => Theme("pregame_music") is { } music ? Helpers.Create<MusicPlayListDefinition>(music) : null;

    /// <summary>The key of pictured pages about the event.</summary>
    internal string Education => Values.Text(Theme("education_prefab"));

    /// <summary>Of the event's game this time; empty where it has none.</summary>
    string GameKey => Values.Text(Theme("minigame_prefab"));

    internal void initializeEvent()
    {
        TypeRow group = Group.typeRow;
        // A theme of 0 or less takes row 1.
        Look = TypeSelect.Select(group.getString("theme_table"), Math.Max(1, Group.vexmorRow.getInt("theme")));
        if (group.hasColumn("payouts_milestones_id") && group.getInt("payouts_milestones_id") is > 0 and var track)
            _eventTrack = PayoutsMilestones.Get(track);
    }

    /// <summary>A column of the event's look; null where nothing stands there.</summary>
    internal object? Theme(string column) =>
        Look is { } theme && theme.hasColumn(column) && VexmorML.HasVexmorMLContent(theme.getString(column)) ? theme.getRaw(column) : null;

    internal void setupEvent()
    {
        setSpritesFromPrefabData();
        _eventGameButton.Active = Helpers.GetPrefabRow(GameKey) != null;
        _eventTimerText.countTo(Group.vexmorRow.getInt("end_time"));
        _eventTicker = new(1, eventTick, startDelayed: false);
        _eventEndStateMachine.onToLobbySelected += Pregame.tapClose;
        // With a track its own row is watched, otherwise the group's.
        _watched = _eventTrack?.vexmorRow ?? Group.vexmorRow;
        _watched.OnFrameAfterChange += eventChanged;
        _eventProgress.Object.Active = _eventTrack != null;
        if (_eventTrack != null)
            _eventProgress.initialize(_eventTrack.typeRow.id);
        bool climbs = GameKey == SharedPreGameEventVantorels.PrefabKey;
        _eventClimb.Object.Active = climbs;
        if (climbs)
            _eventClimb.initialize();
        if (Group.typeRow.hasColumn("bingo_animation"))
            _bingoConditionAnimation?.Play(Group.typeRow.getString("bingo_animation"), loop: true);
    }

    void eventTick()
    {
        // Before the end the tick leaves the state alone; a change between locked and active comes
        // with updateBingoRoom.
        if (Group.vexmorRow.getInt("end_time") <= ServerTime.Now)
            checkEventEndState();
        Pregame.Rewards.checkShop();
    }

    internal void checkEventEndState()
    {
        // The end goes before the lock, so a locked level of a finished event shows as ended. The
        // end second itself counts as over: an end_time of 1000 is ended at 1000.
        Type wanted = Group.vexmorRow.getInt("end_time") <= ServerTime.Now ? typeof(PregameEventEndController.StateEventEnded)
            : Pregame.Rooms.IsLevelOpen ? typeof(PregameEventEndController.StateEventActive) : typeof(PregameEventEndController.StateEventLocked);
        // After the end this is reached on each tick, so a state that is already shown is not
        // entered again.
        if (_eventEndStateMachine.state?.GetType() != wanted)
            _eventEndStateMachine.toState(wanted);
    }

    /// <summary>Who lives there says goodbye.</summary>
    void setSpritesFromPrefabData()
    {
        // The column may hold a list or its JSON text. The second entry is the picture, and with
        // fewer than two entries the icon is left as it is.
        if (Theme("pregame_sprites") is { } given && (given as List<object?> ?? Json.ParseList(Values.Text(given))) is [_, var helper, ..])
            _eventEndStateMachine.setEventIcon(helper);
    }

    void eventChanged(VexmorRow row) => updateEventPromos();

    /// <summary>The rounds of the event's track, or else what can be won at most.</summary>
    internal void updateEventPromos()
    {
        // Looked up just for events without a track. Where no feature has the same key either,
        // both areas stay hidden.
        EventJackpot? jackpot = _eventTrack == null ? Features.Of<EventJackpot>().FirstOrDefault(one => one.PrefabKey == GameKey) : null;
        _eventMilestoneArea.Active = _eventTrack != null;
        _eventNonMilestoneArea.Active = jackpot != null;
        if (_eventTrack != null)
        {
            foreach (VuzavoviPregameEventRound round in _eventRoundVuzavovis)
                round.init(Group.typeRow, _eventTrack);
            _eventProgress.Show(Pregame.bingoRoom.sequenceNumber);
        }
        if (jackpot == null)
            return;
        ShowText(_leftNonMilestoneText, "pregame_text_left");
        ShowText(_rightNonMilestoneText, "pregame_text_right");
        if (Theme("pregame_text_image") is { } picture)
            Helpers.SetContent(_nonMilestoneImage, picture);
        // Depends on room, card count and cost, so callers update these first, as updateBingoRoom
        // does with Play.updateCost.
        _jackpotDisplay.fillDisplay(jackpot.Of(Pregame.bingoRoom, Pregame.cardCount, Pregame.Play.cost.target()));
    }

    void ShowText(Text text, string column) => text.Value = new StringLocalized(Values.Text(Theme(column))).value;

    /// <summary>The player is to be told what the event is about.</summary>
    internal bool isUnknown => Group.vexmorRow is var mine && mine.getInt("education_seen") == 0 &&
        mine.getInt("education_pops") < Helpers.settingInt("event_room_education_max_pops") && Helpers.GetPrefabRow(Education) != null;

    /// <summary>The first visits to an event begin with that.</summary>
    sealed class EventEducation : PregameStep
    {
        public override string Name => "openQueueEventEducation";

        /// <summary>
        /// Event is null for episodes, and the comparison with true makes that not due.
        /// </summary>
        public override bool IsDue => Pregame.Event?.isUnknown == true;

        public override Task Run()
        {
            // Created for its effect alone; the result is not awaited, and the pages open at once.
            _ = new Server.EventRoomsEducationSeen(Pregame.bingoRoomParent.typeId);
            Pregame.clearQueue();
            Pregame.tapInfo();
            return Task.CompletedTask;
        }
    }

    public void tapEventOpen()
    {
        // Each of these features gets the key, along with a track that may be null.
        foreach (IShowsEventGame game in Features.Of<IShowsEventGame>())
            game.Show(GameKey, _eventTrack, Pregame.bingoRoom, Pregame.cardCount);
    }

    protected override void OnDestroy()
    {
        // Both checks allow for a window destroyed before setupEvent ran.
        _eventTicker?.dispose();
        if (_watched != null)
            _watched.OnFrameAfterChange -= eventChanged;
        base.OnDestroy();
    }
}
