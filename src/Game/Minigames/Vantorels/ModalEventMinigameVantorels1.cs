/*
 * Keeps the data and the turn logic of one climb. initialize reads the open climb, or the pregame
 * choice if there is none, and builds the track from it; Load then fetches the rolls. Each turn
 * goes from tryPlay through StatePlaying to NextRoll, and after settling EndRoll picks between
 * another turn and Finish. _climb holds the position and outcome, while _cachedRolls and
 * _rollsMade tell which free roll comes next.
 */
namespace Ridar;

/// <summary>
/// The mountain that the bingos of a round lead to. A few throws of the die bring the player from step to step; every step pays, and
/// the highest, as many as there were bingos, are jackpots. The server has thrown before the first tap.
/// </summary>
public sealed partial class ModalEventMinigameVantorels1 : ModalClimb
{
    const int Event = Constants.EventBingoRoomGroups.Vantorels;
    public const string PrefabKey = "modal_event_minigame_vantorels";

    [Field] MonoTray2 _steps, _bingoCards;
    [Field] VantorelMinigameInfoBoard _infoBoard;
    [Field] VantorelMinigameRewardArea _rewardArea;
    [Field] SceneObject _freeRolls, _gemRoll, _walkAwayButton, _rewardAnimationLayer;
    [Field] Text _freeRollsText, _gemRollCostText;

    /// <summary>The flag of the summit.</summary>
    [Field] SceneObject _summit;

    List<VuzavoviVantorelPosition1> _pieces = [];
    List<VuzavoviVantorelsBingoCard> _cards = [];
    /// <summary>
    /// The free rolls in the order they are used, filled by Load; _rollsMade is the index of the
    /// next one.
    /// </summary>
    List<int> _cachedRolls = [];
    Mountain _place = null!;
    Climb _climb = null!;
    /// <summary>
    /// _first is 0 for the event's own climb, otherwise the id of the first climb being played.
    /// _gemRollValue is 0 as long as no gem roll is known.
    /// </summary>
    int _bingoCount = Mountain.MostBingos, _boostLevel = 1, _mountainGroup, _pregameSelectCardNum = 1, _rollsMade, _gemRollValue, _first;
    float _bingoRoomCost;
    bool _isFromPregame = true, _gemRollAvailable;

    static VexmorRow EventRow => Game.Me!.getRowSet("event_bingo_groups").getOrCreate(Event);

    /// <summary>The climb that waits for the player, who may have left it: the first one, or the event's.</summary>
    static VexmorRow? OpenClimb => Game.Me!.getRowSet("ftue_vantorels").Concat([EventRow]).FirstOrDefault(static row => row.getInt("plays") > 0);

    static int EventGroup => Math.Max(1, EventRow.getInt("mountain_group"));

    /// <summary>The event's mountain for a level of boost.</summary>
    public static Mountain? MountainOf(int boost) => Mountain.Of(RuleWorld.Instance, EventGroup, boost);

    /// <summary>The bingos that nobody has climbed with yet. In some weeks the event has another game, which its bingos are kept for.</summary>
    public static int Left => OpenClimb is { } climb && (climb != EventRow || Helpers.EventTheme(climb.type!)?.columns.GetValueOrDefault("minigame_prefab") is PrefabKey)
        ? climb.getInt("plays") : 0;

    public static bool isWaiting => Left > 0;

    static VexmorMLNode GemRollCost => Helpers.settingVXM("vantorels_gem_roll_cost") ?? VexmorML.Make("[]");

    /// <summary>
    /// With three rolls cached and one made, two are left. Before Load has its reply the list is
    /// empty and this is 0.
    /// </summary>
    int FreeRollsLeft => _cachedRolls.Count - _rollsMade;

    /// <summary>
    /// Has to come before initialize, which reads both values. An open climb replaces the boost
    /// with its own.
    /// </summary>
    public override void setUpPregameVariables(int boostLevel, int cardNum) => (_boostLevel, _pregameSelectCardNum) = (boostLevel, cardNum);

    public override void initialize(bool canUserClose)
    {
        base.initialize(canUserClose);
        // BuildTrack needs the mountain, the bingo count and the cost that ReadData sets.
        ReadData();
        BuildTrack();
    }

    void ReadData()
    {
        _mountainGroup = EventGroup;
        if (OpenClimb is { } climb)
        {
            _isFromPregame = false;
            _first = climb == EventRow ? 0 : climb.type!.id;
            _boostLevel = Math.Max(1, climb.getInt("boost"));
            if (_first > 0)
                _mountainGroup = climb.type!.getInt("mountain_group");
            // A recorded bingo count wins. Otherwise the waiting plays are used up to MostBingos,
            // so plays beyond that number add no more jackpots.
            _bingoCount = climb.getInt("bingos") is > 0 and var bingos ? bingos : Math.Min(Mountain.MostBingos, climb.getInt("plays"));
            _bingoRoomCost = climb.getFloat("price");
        }
        else if (TypeSelect.Select("event_bingo_rooms")!.where("parent_node", "=", Event).where("node_sequence", "=", _boostLevel).first is { } room)
            _bingoRoomCost = Helpers.GetRoomCost(_boostLevel, room.id, _pregameSelectCardNum, isEventRoom: true);
        // Comes last, because an open climb may have changed both the group and the boost.
        _place = Mountain.Of(RuleWorld.Instance, _mountainGroup, _boostLevel)!;
    }

    void BuildTrack()
    {
        int total = _place.steps.Count;
        _climb = new(total, _bingoCount);
        foreach (IDesignRow step in _place.steps)
        {
            // Level 0 is an ordinary step and jackpots count from 1. With firstJackpot 18, index
            // 16 gives 0 and is the last ordinary step, marked isFinal, while index 17 gives 1 and
            // index 18 gives 2.
            int index = _pieces.Count, level = Math.Max(0, index + 2 - _climb.firstJackpot);
            _pieces.Add(_steps.addVuzavovi<VuzavoviVantorelPosition1, TypeRow>((TypeRow)step, (piece, row) =>
                piece.initialize(row, index, index == 0 ? 0 : _pieces[^1].verticalOffset, _bingoRoomCost, isFinal: index + 2 == _climb.firstJackpot, level)));
        }
        _infoBoard.initalize(_place.id, _bingoRoomCost);
        _gemRollCostText.Value = Helpers.Number(GemRollCost.targetHuman());
        (_freeRolls.Active, _gemRoll.Active, _walkAwayButton.Active) = (false, false, false);
        // The pregame shows the jackpots unlocked from the start. A real climb only lays out its
        // cards here, and BringBingos unlocks the jackpots one at a time.
        if (_isFromPregame)
            ShowJackpots();
        else
            _cards = _bingoCards.fillWith<VuzavoviVantorelsBingoCard, int>(Enumerable.Range(0, _bingoCount));
    }

    /// <summary>All at once, without a show.</summary>
    void ShowJackpots()
    {
        foreach (VuzavoviVantorelPosition1 piece in _pieces)
        {
            piece.updateRewardDisplay(_bingoCount, animateScale: false);
            if (piece.bingoLevel > 0)
                piece.activateJackpotImage();
        }
        _infoBoard.unlockAll();
    }

    protected override async void Load()
    {
        rootCanvasGroup.Alpha = 0; // nothing stands there before it comes in
        if (!_isFromPregame)
        {
            using Held taps = Hold();
            // Without a parsed reply there are no rolls to play, so the intro is not entered.
            if (await Ask(() => new Server.VantorelsStart(_mountainGroup, _boostLevel, _bingoCount)) is not { parsed: { } reply })
                return;
            _cachedRolls = reply.GetList<int>("dice_rolls");
            if (reply.GetValueForKey("outcome", 0) is > 0 and var outcome) // only developers are told
                Helpers.Log($"Outcome: {TypeSelect.Select("vantorels_outcome_segments", outcome)?.getString("name")} ({outcome})");
            _gemRollValue = reply.GetValueForKey("vantorels_gem_dice_roll", 0);
            // Plays the free rolls in advance on a separate Climb, so that _climb stays at the
            // start. A gem roll can be had only in the event's own climb, and only if the free
            // rolls do not end on a jackpot.
            _gemRollAvailable = _first == 0 && !new Climb(_pieces.Count, _bingoCount).Throw(_cachedRolls).isJackpot;
        }
        toState<StateIntro>();
    }

    protected override void BeginTurn()
    {
        bool isFree = FreeRollsLeft > 0;
        _freeRolls.Active = isFree;
        _freeRollsText.Value = new StringLocalized("Rolls left: {0}", FreeRollsLeft).value;
        _gemRoll.Active = !isFree && _gemRollValue == 0;
        _walkAwayButton.Active = !isFree;
        base.BeginTurn();
    }

    protected override void EndTurn()
    {
        base.EndTurn();
        _walkAwayButton.Active = false;
    }

    public override void tryPlay()
    {
        // The lesson calls this as well as the player, so the state check keeps a second throw
        // from starting during the first.
        if (state is not StateReady)
            return;
        // A free roll or a gem roll already paid for is played directly; only when neither is
        // there does the tap lead to a purchase.
        if (FreeRollsLeft > 0 || _gemRollValue > 0)
            toState<StatePlaying>();
        else if (_gemRollAvailable)
            BuyRoll();
    }

    async void BuyRoll()
    {
        ServerRequest? reply;
        // Taps are held through both the payment check and the request, and released before the
        // state changes. The reply is null if the player can't pay or the modal was closed
        // meanwhile.
        using (Hold())
            reply = await IHelpsToPay.CanPay(GemRollCost) && !IsClosed ? await new Server.VantorelsGemRoll() : null;
        if (IsClosed || reply is not { wasSuccessful: true })
            return; // the player may try again, or stop here
        _gemRollValue = reply.parsed!.GetValueForKey("vantorels_gem_dice_roll", 0);
        toState<StatePlaying>();
    }

    public void tapWalkAway()
    {
        // Passes no parameters, which Settle takes as the end of the climb.
        if (state is StateReady)
            toState<StatePostGame>();
    }

    int NextRoll()
    {
        // Free rolls go first, each used once, as the index moves on with the read.
        if (FreeRollsLeft > 0)
            return _cachedRolls[_rollsMade++];
        // Only one gem roll is allowed per climb. Clearing the flag makes EndRoll finish after it.
        _gemRollAvailable = false;
        return _gemRollValue;
    }

    async void EndRoll()
    {
        // After the last free roll the climb goes on only if a gem roll can still be had;
        // otherwise it is finished without asking the player.
        if (FreeRollsLeft == 0 && !_gemRollAvailable)
        {
            await Finish();
            return;
        }
        await _die.Return();
        if (!IsClosed)
            toState<StateReady>();
    }

    /// <summary>The climb is over. The player takes what it has brought.</summary>
    async Task Finish()
    {
        // The payout comes with this reply. Without one, nothing is presented or claimed and the
        // modal stays open.
        if (await Ask(() => new Server.VantorelsEnd(_place.id, _bingoCount, HoldNumbers)) is not { } reply)
            return;
        await Present(Helpers.ServerRequestPayout(reply), _climb.isJackpot ? "modal_super_items_received" : ModalItemsReceived.DefaultPrefab);
        // The claim for a first climb is sent only after the payout has been presented, and
        // closing does not wait for it.
        if (_first > 0)
            _ = new Server.FTUEVantorelsClaim(_first);
        close();
    }

    /// <summary>After a throw, or when the player has had enough.</summary>
    sealed class StatePostGame : MonoState<ModalEventMinigameVantorels1>
    {
        public override void enter(Map? parameters = null) => _m.Settle(parameters);
    }
}
