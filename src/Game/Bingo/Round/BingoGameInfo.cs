/*
 * Gathers the data of one round from the room's design rows and the server's begin reply, and then
 * keeps count while the round runs. OnCreate hooks into the round's states, and the state that
 * waits for the beginning is held by a thread which onGameInfoReady releases. initialize fills
 * nearly everything here in one pass, subscribes to the cards and their items, and raises that
 * event last. Until then the members marked null! must not be read, and the lists are empty. At
 * the other end of the round, the waiting state is held in the same way while the end is asked
 * for.
 */
namespace Ridar;

/// <summary>
/// What a round is configured with and what it counts: the room and its rules, the server's decisions, the theme, and what the
/// player has achieved. Everybody else in the room reads it.
/// </summary>
public sealed partial class BingoGameInfo : Component
{
    public enum EndGameCondition { BingosRemaining = 0, BallsRemaining = 1 }

    /// <summary>Which patterns make a bingo: lines, the full card, five items, or a path over the card.</summary>
    public enum BingoTypesAllowed { Default = 0, Blackout = 1, CardItem = 2, Wendrake = 3 }

    public enum BingoClaimMethod { Auto = 0, Manual = 1 }

    /// <summary>How many items make a bingo together.</summary>
    public const int DefaultCollect5ItemRequirement = 5;

    const float FastInterval = 0.2f;

    /// <summary>
    /// Channels are bytes divided by 255, so the alpha is 102 / 255f = 0.4. The f is needed:
    /// whole-number division would turn these channels into 0.
    /// </summary>
    public static readonly Color DefaultPuzzleColor = new(217 / 255f, 173 / 255f, 115 / 255f, 102 / 255f);

    /// <summary>
    /// Ids that passed their requirement under the round's rules in initialize. The list isn't
    /// checked again later in the round.
    /// </summary>
    readonly List<int> _availableCardItems = [];
    readonly List<Map> _bingoCardDatas = [];
    readonly List<Bingo> _bingosClaimed = [];
    /// <summary>
    /// Filled by Listen as items are collected, so a card has no entry until its first one. Look
    /// cards up with TryGetValue.
    /// </summary>
    readonly Dictionary<BingoCard, List<BingoCardItems.CardItem>> _cardItemMap = [];
    TypeRow _bingoRoomPayouts = null!;
    IFirstEventGame? _firstEventGame;
    int _grade, _gameEndAmount;
    float _ballCallInterval;

    /// <summary>Everything about the round is known; the round is generated on this.</summary>
    public event Action? onGameInfoReady;

    public ExchangeNode bingoRoomExchange { get; private set; } = null!;
    public ServerRequest bingoGameBeginResult { get; private set; } = null!;
    public TypeRow bingoRoomRules { get; private set; } = null!;
    public TypeRow bingoGameGrade { get; private set; } = null!;
    public TypeRow? riggedGameRow { get; private set; }
    public TypeRow? themeTRow { get; private set; }
    /// <summary>
    /// Set just before onGameInfoReady is raised. handleBingoStateChanged relies on it to tell
    /// whether that event is still to come.
    /// </summary>
    public bool initialized { get; private set; }

    /// <summary>The rules as they were when the round began: it counts for what ran then, also when that has ended meanwhile.</summary>
    public RuleWorld rules { get; private set; } = null!;

    /// <summary>How likely an instant bingo is put where its ball is called.</summary>
    public float forceInstantBingoChance { get; private set; }

    /// <summary>Weights of power-ups in rounds of this grade.</summary>
    public IReadOnlyList<TypeRow> powerupOverrides { get; private set; } = [];
    public IReadOnlyList<Map> bingoCardDatas => _bingoCardDatas;
    public IReadOnlyList<string> otherPlayers { get; private set; } = [];
    public IReadOnlyList<int> availableCardItems => _availableCardItems;
    public IReadOnlyDictionary<int, BingoCardItemOverride> cardItemOverrides { get; private set; } = new Dictionary<int, BingoCardItemOverride>();
    public string tileOverridePath { get; private set; } = "";
    public string backgroundOverridePath { get; private set; } = "";
    public string puzzleHolderSpriteOverridePath { get; private set; } = "";
    public Color colorOverride { get; private set; } = DefaultPuzzleColor;
    public EndGameCondition endGameCondition { get; private set; }
    public BingoTypesAllowed bingoTypesAllowed { get; private set; }
    public BingoClaimMethod bingoClaimMethod { get; private set; }
    public int maxBingosPerCard { get; private set; }
    public bool lockOnMax { get; private set; }
    /// <summary>
    /// Decided once in initialize: a highlighter that runs out during the round stays active until
    /// the round is over.
    /// </summary>
    public bool daubHighlightActive { get; private set; }

    /// <summary>Power-ups that are ready are used by themselves, as the room has it or else the player.</summary>
    public bool usesPowerups => (BingoPowerups.TriggerBehaviours)bingoRoomRules.getInt("power_up_trigger_behaviour") is var behaviour &&
        (behaviour == BingoPowerups.TriggerBehaviours.Auto || behaviour == BingoPowerups.TriggerBehaviours.UserToggle && Game.Me!.personal.getBool("auto_power_ups"));

    /// <summary>The player's first round of the climbing game.</summary>
    public bool isFTUEVantorelGame => _firstEventGame != null;
    public int daubTarget { get; private set; }
    public int maxNumberOfDaubablePowerUpChests { get; private set; }
    /// <summary>
    /// Compared with maxNumberOfDaubablePowerUpChests by the chest power-up, which raises it each
    /// time it picks daubable cells for a card.
    /// </summary>
    public int numOfPlacedDaubableChests { get; private set; }
    public int daubsEarned { get; private set; }
    public IReadOnlyList<Bingo> bingosClaimed => _bingosClaimed;
    public IReadOnlyDictionary<BingoCard, List<BingoCardItems.CardItem>> cardItemMap => _cardItemMap;
    public BingoCardItems bingoCardItems => Get<BingoCardItems>()!;

    public bool usedCosmicGB { get; set; }
    public int cardsBingoedBeforeLuckyShot { get; set; }
    public int cardsBingoedAfterLuckyShot { get; set; }
    public int luckyShotsUsed { get; set; }
    public int closeToBingoPreLuckyShot { get; set; }

    /// <summary>Cells that were one daub away from a bingo after each shot; -1 when it wasn't taken.</summary>
    public int closeToBingoFirstLuckyShot { get; set; } = -1;
    public int closeToBingoSecondLuckyShot { get; set; } = -1;
    public int closeToBingoThirdLuckyShot { get; set; } = -1;
    /// <summary>
    /// Bingos are measured here in cards: 2 cards before and 3 after give 1. The floor of 0 covers
    /// a round in which the later count was never set.
    /// </summary>
    public int bingosLuckyShots => Math.Max(0, cardsBingoedAfterLuckyShot - cardsBingoedBeforeLuckyShot);

    /// <summary>
    /// These switches are read from the player's data at each access, so a change takes effect
    /// during a round, except where a value was copied from them.
    /// </summary>
    public static bool AutoDaub => Developer("dev_auto_daub");
    public static bool AutoBingo => Developer("dev_auto_bingo");
    public static bool AutoPowerup => Developer("dev_auto_powerup");
    public static bool FastMode => Developer("dev_fast_mode");
    public static bool ShowBingoAvailableFTUE => IsAmongFirst("ftue_bingo_pulse_games");
    public static bool ShowDaubAvailableFTUE => IsAmongFirst("ftue_daub_highlight_games");
    public static bool ShowPowerupAvailableFTUE => IsAmongFirst("ftue_power_up_tapigator_games");

    static int GamesPlayed => Game.Me!.getRowSet("stats").getOrCreate("games_played").getInt("c");

    public int cardCount => _bingoCardDatas.Count;
    /// <summary>
    /// The fast interval replaces the room's outright, without the factor for the number of cards
    /// that initialize applies.
    /// </summary>
    public float ballCallInterval => FastMode ? FastInterval : _ballCallInterval;

    /// <summary>The balls after which the round ends, where balls end it. Developers may choose another number.</summary>
    public int endGameAmount => Game.Me!.personal.getInt("dev_end_game") is > 0 and var chosen ? chosen : _gameEndAmount;

    /// <summary>Balls called or bingos made, as the room's end counts.</summary>
    public int endConditionProgress => endGameCondition == EndGameCondition.BallsRemaining
        ? Get<BingoEnderBallsCalled>()!.ballsCalled : Get<BingoEnderBingosCalled>()!.bingosClaimed;
    /// <summary>
    /// Counts cards, not bingos: a card with three bingos adds 1, the same as a card with one.
    /// </summary>
    public int cardsWithClaimedAndPendingBingos => Get<BingoCards>()!.bingoCards.Count(static card => card.totalBingoCount > 0);

    /// <summary>The place of the card that burns.</summary>
    public int fireCard => Values.IntOrZero(BeginReply.GetValueOrDefault("fire_card"));

    /// <summary>
    /// A reply that couldn't be parsed reads as an empty map, so lookups find missing keys instead
    /// of failing on null.
    /// </summary>
    internal Map BeginReply => bingoGameBeginResult.parsed ?? [];

    /// <summary>The centre has a number like every other cell.</summary>
    internal bool UsesCentre => bingoRoomRules.hasColumn("use_centre_cell") && bingoRoomRules.getBool("use_centre_cell");

    /// <summary>
    /// dev_sim switches on every developer option that is asked for here, whatever its own column
    /// says. The "is var" pattern matches anything and only gives the data a short name.
    /// </summary>
    static bool Developer(string column) => Game.Me!.personal is var me && (me.getInt("dev_sim") != 0 || me.getInt(column) != 0);

    /// <summary>
    /// The limit is included: with a setting of 3, a games_played count of 3 still passes and 4
    /// doesn't.
    /// </summary>
    static bool IsAmongFirst(string setting) => GamesPlayed <= Helpers.settingInt(setting);

    protected override void OnCreate() => Get<BingoState>()!.onSetStateThreads += handleBingoStateChanged;

    public void increaseNumberOfDaubablePowerUpChests() => numOfPlacedDaubableChests++;

    /// <summary>
    /// Call it once per component. A second call would append the cards and items to the lists
    /// again, and Listen would count each daub twice. The order inside matters, because later steps
    /// read what earlier ones have set.
    /// </summary>
    public void initialize(ExchangeNode room, ServerRequest beginResult)
    {
        (bingoRoomExchange, bingoGameBeginResult) = (room, beginResult);
        UnpaidRound.Forget(); // the server has forgotten it, too
        Map reply = BeginReply;
        // Comes before the card items, whose requirements are checked against these rules. A reply
        // without "begun" counts as begun now.
        rules = new(reply.GetValueForKey("begun", ServerTime.Now));
        bingoRoomRules = Row("bingo_room_rules", room.typeRow.getInt("bingo_room_rules"));
        _bingoRoomPayouts = Row("bingo_room_payouts", room.typeRow.getInt("bingo_room_payouts"));
        _firstEventGame = Features.Of<IFirstEventGame>().FirstOrDefault(static game => game.IsReady);
        otherPlayers = (reply.GetValueOrDefault("player_ids") as List<object?> ?? []).ConvertAll(Values.Text);
        // Payout tables without this column leave the list empty. An id without a row throws in
        // Row, while an id whose requirement isn't met is left out.
        if (_bingoRoomPayouts.hasColumn("bingo_card_items"))
            foreach (int id in (_bingoRoomPayouts.getJsonList("bingo_card_items") ?? []).ConvertAll(Values.Int))
                if (Row("bingo_card_items", id).Rule("req_ml", rules).canAfford())
                    _availableCardItems.Add(id);
        // Only rooms below an event group have a theme; elsewhere themeTRow stays null and the
        // looks keep their defaults.
        if (room.parent is { typeRow: not null } group && group.typeTableName == "event_bingo_groups")
            ReadTheme(group);

        endGameCondition = bingoRoomRules.getEnum<EndGameCondition>("end_game_condition");
        bingoTypesAllowed = bingoRoomRules.getEnum<BingoTypesAllowed>("bingos_allowed");
        bingoClaimMethod = bingoRoomRules.getEnum<BingoClaimMethod>("bingo_claim_method");
        maxBingosPerCard = bingoRoomRules.getInt("max_bingos_per_card");
        _gameEndAmount = bingoRoomRules.getInt("ball_call_count");
        lockOnMax = bingoRoomRules.getBool("cards_lock_at_max");
        // The amount of this currency is a point in time, not a number of pieces: the highlighter
        // works until the server's clock reaches it. -1 means without end and needs its own test,
        // since no present time is below it.
        int until = Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.DaubHighlighter).getInt("amount");
        daubHighlightActive = until == -1 || ServerTime.Now < until;
        ReadGrade(reply);
        // "data" holds JSON as text inside the reply, so it is parsed a second time. The cards
        // must be in the list before the ball interval is worked out, as that depends on
        // cardCount.
        foreach (object? card in Json.ParseList(Values.Text(reply.GetValueOrDefault("data"))) ?? [])
            _bingoCardDatas.Add((Map)card!);
        daubTarget = Values.IntOrZero(reply.GetValueOrDefault("daubs"));
        maxNumberOfDaubablePowerUpChests = Values.IntOrZero(reply.GetValueOrDefault("max_daubable_power_up_chests"));
        LogChests([("max_daubable_power_up_chests", "The max number of daubable power up chests is: "), ("chest_rtp_target", "The max number of regular chests is: ")], reply);
        // The factor is looked up by the number of cards: a base of 4 with a factor of 1.5 gives
        // 6.
        _ballCallInterval = bingoRoomRules.getFloat("ball_call_interval") * bingoRoomRules.FactorFor("card_number_interval_multiplier", cardCount);
        // Subscribed before the event below, so that nothing which happens while the round is
        // generated goes uncounted.
        Listen();
        // Must be true before the event is raised, so that a state entered from one of its
        // handlers doesn't wait for an event that has already gone out.
        initialized = true;
        onGameInfoReady?.Invoke();
    }

    /// <summary>
    /// For rows that a round can't do without: it throws with the table and id, where Select gives
    /// null.
    /// </summary>
    internal static TypeRow Row(string table, int id) => TypeSelect.Select(table, id) ?? throw new KeyNotFoundException($"'{table}' has no row {id}.");

    void ReadTheme(ExchangeNode group)
    {
        // A theme of 0 is raised to 1, so a group without a chosen theme uses the first one.
        themeTRow = TypeSelect.Select(group.typeRow.getString("theme_table"), Math.Max(1, group.vexmorRow.getInt("theme")));
        // The override paths stay empty and the colour stays DefaultPuzzleColor.
        if (themeTRow == null)
            return;
        cardItemOverrides = IEventCardItems.LooksIn(group.typeId, themeTRow);
        Map look = Cell("bingo_card_overrides");
        tileOverridePath = Values.Text(look.GetValueOrDefault("tile"));
        backgroundOverridePath = Values.Text(look.GetValueOrDefault("bg"));
        puzzleHolderSpriteOverridePath = Values.Text(look.GetValueOrDefault("puzzle_holder"));
        // The default colour is replaced only if the column exists, has content and can be parsed;
        // text that isn't a colour is ignored.
        if (themeTRow.hasColumn("bingo_card_puzzle_color_override") && themeTRow.getString("bingo_card_puzzle_color_override") is var text &&
            VexmorML.HasVexmorMLContent(text) && Color.TryParse(text, out Color color))
            colorOverride = color;

        // A missing column and a cell without a dictionary both give an empty map, so each look
        // can be absent by itself.
        Map Cell(string column) => themeTRow.hasColumn(column) ? themeTRow.getJsonDictionary(column) ?? [] : [];
    }

    void ReadGrade(Map reply)
    {
        // The server's grade holds unless a rigged game names its own: grade 4 with an override of
        // 7 becomes 7, and an override of 0 leaves 4. The grade row is read after this, so it
        // follows the override.
        _grade = Values.IntOrZero(reply.GetValueOrDefault("grade"));
        if (reply.TryGetValue("rigged_game_type_id", out object? rigged))
        {
            riggedGameRow = Row("bingo_rigged_games", Values.Int(rigged));
            if (riggedGameRow.getInt("game_grade_override") is > 0 and var chosen)
                _grade = chosen;
        }
        bingoGameGrade = Row("bingo_game_grades", _grade);
        const string forced = "instant_bingo_force_chance";
        // The rigged row wins if its cell has any text, which is why the text is tested and not
        // the number: a "0" there gives 0 even when the grade says 0.3.
        forceInstantBingoChance = (riggedGameRow is { } row && row.hasColumn(forced) && row.getString(forced) != "" ? row : bingoGameGrade)
            .getFloat("instant_bingo_force_chance");
        // Group 0 means that the grade has no weights of its own, and powerupOverrides stays
        // empty.
        if (bingoGameGrade.getInt("power_up_group") is > 0 and var weights)
            powerupOverrides = TypeSelect.Select("bingo_game_grade_power_ups")?.where("group", "=", weights).rows ?? [];
    }

    void Listen()
    {
        var cards = Get<BingoCards>()!;
        cards.onDaub += _ => daubsEarned++;
        cards.onBingosClaimed += _bingosClaimed.AddRange;
        // The item is put in the map before the card hears of it, so code that runs from the
        // card's collection already finds it there.
        bingoCardItems.onItemCollected += item =>
        {
            if (!_cardItemMap.TryGetValue(item.cell.card, out List<BingoCardItems.CardItem>? items))
                _cardItemMap[item.cell.card] = items = [];
            items.Add(item);
            if (item is BingoCardItems.CardItemCollectionBingo)
                item.cell.card.collectBingoCollectionCardItem(item.cell);
        };
    }

    void handleBingoStateChanged()
    {
        switch (Get<BingoState>()!.state)
        {
            // After initialize no thread is added: the event has been raised, and nothing would
            // release the state.
            case BingoState.StateWaitingForBingoBegin state when !initialized: onGameInfoReady += state.addThread(); break;
            case BingoState.StateWaitingBingoEnd state:
                // Subscribed before the call, so that an answer which comes at once still releases
                // the thread.
                onGotBingoEnd += state.addThread();
                callBingoGameEnd();
                break;
        }
    }

    /// <summary>
    /// Keys that the reply lacks are skipped, so a reply without chest data logs only the two
    /// separators.
    /// </summary>
    static void LogChests(IEnumerable<(string Key, string Text)> lines, Map reply)
    {
        const string separator = "-----------------------------------------------";
        Helpers.Log(separator, category: Constants.LogCategories.RTP);
        foreach ((string key, string text) in lines)
            if (reply.TryGetValue(key, out object? value))
                Helpers.Log($"[RTP] {text}{(key == "has_jackpot_chest" ? Values.IntOrZero(value) == 1 ? "Yes" : "No" : Values.Text(value))}",
                    category: Constants.LogCategories.RTP);
        Helpers.Log(separator, category: Constants.LogCategories.RTP);
    }
}
