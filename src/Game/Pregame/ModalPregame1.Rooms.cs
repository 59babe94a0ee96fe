/*
 * Runs the choice of boost level and card count in the window before a round: the parent's child
 * rooms are the levels, and a room's sequenceNumber is its level number. setupBingoRoom has to
 * come first, since it fills the card tray and sets bingoRoom, which Level, IsLevelOpen and the
 * taps read. A change of level goes through updateBingoRoom, which stores the room and then
 * redraws lock, arrows, bars, chests and promos from it. A tap on a card choice comes back through
 * onVuzavoviSelected and leaves the room as it is.
 */
namespace Ridar;

// The number of cards, and the boost level, which is the room.
public sealed partial class ModalPregame1
{
    const float DimmedBar = 0.25f;

    [Field] MonoTray2 _bingoRoomsTray;
    [Field] Button _buttonBoostLeft, _buttonBoostRight;

    /// <summary>There while the level is locked, with the reason.</summary>
    [Field] SceneObject _lockedArea;
    [Field] Text _lockedText;
    [Field] Group _cardSelectCanvasGroup;

    /// <summary>All levels; not there where rooms have but one.</summary>
    [Field] SceneObject _boostScale;
    [Field] List<BoostBar> _boostBars;
    [Field] List<BoostLevel> _boostLevels;
    [Field] BoostLook _boostStateMachine;
    [Field] AnimationSequenceSkeleton _treasureAnimation;
    [Field] Particles _rewardParticle;

    /// <summary>The room's rules, for developers.</summary>
    [Field] Text _rulesText;

    List<VuzavoviPregameCardCount1> _cachedCardVuzavovis = [];
    /// <summary>
    /// Stays null unless a row of StreakBonuses is running at setup.
    /// </summary>
    TickingTimer? _bingoStreakTimer;

    internal IReadOnlyList<VuzavoviPregameCardCount1> cards => _cachedCardVuzavovis;
    internal IReadOnlyList<BoostBar> boostBars => _boostBars;
    internal Button buttonPlay => _buttonPlay;

    public ExchangeNode bingoRoom { get; private set; } = null!;

    /// <summary>From 1 to 4.</summary>
    public int cardCount { get; private set; } = 1;

    int Level => bingoRoom.sequenceNumber;
    internal bool IsLevelOpen => RoundBoost.IsOpen(RuleWorld.Instance, bingoRoom.typeRow);

    /// <summary>The rooms that can be chosen: the one for beginners stands below the levels.</summary>
    internal IEnumerable<ExchangeNode> Rooms => bingoRoomParent.children.Where(static room => room is { sequenceNumber: not 0, typeId: not Constants.Tutorial.MainFtue.FTUEBingoGameId });

    /// <summary>Begins with what was played last.</summary>
    void setupBingoRoom()
    {
        List<ExchangeNode> rooms = [.. Rooms];
        _buttonBoostLeft.Object.Active = _buttonBoostRight.Object.Active = _boostScale.Active = rooms.Count > 1;
        // Zip stops at the shorter list, so a bar without a room is not initialized here.
        foreach ((BoostBar bar, ExchangeNode room) in _boostBars.Zip(rooms))
            bar.init(TypeSelect.Select("bingo_room_boosts", room.sequenceNumber)!);
        // The highest count whose requirement is met. Last throws when none is, so a single card
        // must always be affordable.
        int open = Enumerable.Range(1, 4).Last(static count => TypeSelect.Select("bingo_card_counts", count)!.Rule("req_ml", RuleWorld.Instance).canAfford());
        // A stored 4 with 2 open gives 2, and a stored 0 gives 1.
        cardCount = Math.Clamp(Game.Me!.personal.getInt("last_card_amount_played"), 1, open);
        _cachedCardVuzavovis = _bingoRoomsTray.fillWith<VuzavoviPregameCardCount1, int>([1, 2, 3, 4], (item, count) =>
        {
            item.initialize(count, cardCount);
            item.onVuzavoviSelected += handleCardVuzavoviSelected;
        });
        int last = Game.Me!.personal.getInt("last_bingo_boost_played");
        // A room asked for wins. Otherwise, with levels 1 to 4 in order, a last played 2 gives 2,
        // and 6 finds none and falls back to 4. A locked level can be chosen here; it then shows
        // its reason.
        updateBingoRoom(_wantedRoom ?? Rooms.FirstOrDefault(room => room.sequenceNumber >= last) ?? Rooms.Last());
        if (Helpers.RunningRow(StreakBonuses.RowSet) != null)
            _bingoStreakTimer = new(1, streakTick);
    }

    void handleCardVuzavoviSelected(VuzavoviPregameCardCount1 selected)
    {
        foreach (VuzavoviPregameCardCount1 other in _cachedCardVuzavovis)
            if (other != selected)
                other.resetSelection();
        SoundPlayer.PlaySoundFromKey("cards");
        updateCardCountSelected(selected.CardNum);
        updateRewards();
        Event?.updateEventPromos();
    }

    public void updateBingoRoom(ExchangeNode room)
    {
        // Has to be stored first, because IsLevelOpen and Level below read it.
        bingoRoom = room;
        bool open = IsLevelOpen;
        _lockedArea.Active = !open;
        (_cardSelectCanvasGroup.Interactable, _cardSelectCanvasGroup.Alpha) = (open, open ? 1 : 0);
        _buttonPlay.Interactable = open;
        if (!open)
            _lockedText.Value = PregameLock.Reason(TypeSelect.Select("bingo_room_boosts", Level)!.getVXM("req_ml")).value;
        Event?.checkEventEndState();
        updateCardCountSelected(cardCount);
        // Plays the upward animation whatever the direction; after a tap, Choose calls this again
        // with the direction tapped.
        updateBoostLevel(Level, goingUp: true);
        _rewardParticle.Restart();
        _boostStateMachine.Show(Level);
        updateLocks();
        updateButtons();
        updateVuzavovisOnBingoRoomChange();
        Event?.updateEventPromos();
        _rulesText.Object.Active = Game.Me!.isDev();
        // The rules hold line breaks as a backslash and an n, which become real ones here.
        if (Game.Me.isDev() && TypeSelect.Select("bingo_room_rules", room.typeRow.getInt("bingo_room_rules")) is { } rules && rules.hasColumn("name"))
            _rulesText.Value = rules.getString("name").Replace("\\n", "\n");
    }

    public void tapLeft() => Choose(bingoRoom.siblingPrevious, goingUp: false);

    public void tapRight() => Choose(bingoRoom.siblingNext, goingUp: true);

    void Choose(ExchangeNode? room, bool goingUp)
    {
        // Past either end the sibling is null and nothing happens. The beginners' room would pass
        // this test; updateButtons keeps the left arrow off before it.
        if (room is not { sequenceNumber: not 0 })
            return;
        updateBingoRoom(room);
        playBoostLevelAudio(Level, goingUp);
        updateBoostLevel(Level, goingUp);
    }

    void updateButtons()
    {
        _buttonBoostLeft.Interactable = bingoRoom.siblingPrevious is { sequenceNumber: not 0, typeId: not Constants.Tutorial.MainFtue.FTUEBingoGameId };
        _buttonBoostRight.Interactable = bingoRoom.siblingNext != null;
    }

    /// <summary>
    /// At level 2, levels 1 and 2 show fully and 3 and 4 at DimmedBar. The treasure plays just for
    /// the entry that equals the level.
    /// </summary>
    void updateBoostLevel(int level, bool goingUp)
    {
        foreach (BoostLevel boost in _boostLevels)
        {
            boost.boostBarCanvasGroup.Alpha = boost.boostLevel > level ? DimmedBar : 1;
            if (boost.boostLevel == level)
                _treasureAnimation.play(boost.Animation(goingUp));
        }
    }

    void playBoostLevelAudio(int level, bool goingUp) => SoundPlayer.PlaySoundClip(_boostLevels.Find(boost => boost.boostLevel == level)?.Audio(goingUp));

    internal void updateLocks()
    {
        foreach (BoostBar bar in _boostBars)
            bar.updateBar();
    }

    void streakTick()
    {
        // Comes before the check, so the tick that finds the streak over still redraws the bars
        // once before the timer ends.
        updateLocks();
        if (Helpers.RunningRow(StreakBonuses.RowSet) == null)
            _bingoStreakTimer?.dispose();
    }

    void updateVuzavovisOnBingoRoomChange()
    {
        foreach (VuzavoviPregameCardCount1 item in _cachedCardVuzavovis)
            item.bingoRoomUpdated(bingoRoom);
        setupBingoRoomRewards(); // each level has chests of its own
    }
}
