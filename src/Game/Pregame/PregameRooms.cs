namespace Ridar;

/// <summary>The choice of the boost level, which is the room.</summary>
public sealed class PregameRooms : PregamePart
{
    const float DimmedBar = 0.25f;

    [Field] Button _buttonBoostLeft, _buttonBoostRight;

    /// <summary>All levels; not there where rooms have but one.</summary>
    [Field] SceneObject _boostScale;
    [Field] List<BoostBar> _boostBars;
    [Field] List<BoostLevel> _boostLevels;
    [Field] BoostLook _boostStateMachine;
    [Field] AnimationSequenceSkeleton _treasureAnimation;
    [Field] Particles _rewardParticle;

    /// <summary>The room's rules, for developers.</summary>
    [Field] Text _rulesText;

    TickingTimer? _bingoStreakTimer;

    internal IReadOnlyList<BoostBar> boostBars => _boostBars;

    public ExchangeNode bingoRoom { get; private set; } = null!;

    internal SceneObject ButtonDown => _buttonBoostLeft.Object;

    int Level => bingoRoom.sequenceNumber;
    internal bool IsLevelOpen => RoundBoost.IsOpen(RuleWorld.Instance, bingoRoom.typeRow);

    /// <summary>The room for beginners stands below the levels.</summary>
    internal IEnumerable<ExchangeNode> Choices =>
        Pregame.bingoRoomParent.children.Where(static room => room is { sequenceNumber: not 0, typeId: not Constants.Tutorial.MainFtue.FTUEBingoGameId });

    /// <summary>What was played last, or the next that there is.</summary>
    internal ExchangeNode LastPlayed
    {
        get
        {
            int last = Game.Me!.personal.getInt("last_bingo_boost_played");
            return Choices.FirstOrDefault(room => room.sequenceNumber >= last) ?? Choices.Last();
        }
    }

    internal void setupBoostLevels()
    {
        List<ExchangeNode> rooms = [.. Choices];
        _buttonBoostLeft.Object.Active = _buttonBoostRight.Object.Active = _boostScale.Active = rooms.Count > 1;
        foreach ((BoostBar bar, ExchangeNode room) in _boostBars.Zip(rooms))
            bar.init(TypeSelect.Select("bingo_room_boosts", room.sequenceNumber)!);
        if (Helpers.RunningRow(StreakBonuses.RowSet) != null)
            _bingoStreakTimer = new(1, streakTick);
    }

    internal void showBingoRoom(ExchangeNode room)
    {
        bingoRoom = room;
        updateBoostLevel(Level, goingUp: true);
        _rewardParticle.Restart();
        _boostStateMachine.Show(Level);
        updateLocks();
        updateButtons();
        _rulesText.Object.Active = Game.Me!.isDev();
        if (Game.Me.isDev() && TypeSelect.Select("bingo_room_rules", room.typeRow.getInt("bingo_room_rules")) is { } rules && rules.hasColumn("name"))
            _rulesText.Value = rules.getString("name").Replace("\\n", "\n");
    }

    public void tapLeft() => Choose(bingoRoom.siblingPrevious, goingUp: false);

    public void tapRight() => Choose(bingoRoom.siblingNext, goingUp: true);

    void Choose(ExchangeNode? room, bool goingUp)
    {
        if (room is not { sequenceNumber: not 0 })
            return;
        Pregame.updateBingoRoom(room);
        playBoostLevelAudio(Level, goingUp);
        updateBoostLevel(Level, goingUp);
    }

    void updateButtons()
    {
        _buttonBoostLeft.Interactable = bingoRoom.siblingPrevious is { sequenceNumber: not 0, typeId: not Constants.Tutorial.MainFtue.FTUEBingoGameId };
        _buttonBoostRight.Interactable = bingoRoom.siblingNext != null;
    }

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
        updateLocks();
        if (Helpers.RunningRow(StreakBonuses.RowSet) == null)
            _bingoStreakTimer?.dispose();
    }

    protected override void OnDestroy()
    {
        _bingoStreakTimer?.dispose();
        base.OnDestroy();
    }
}
