/*
 * Closes a round: it takes down what the cards won, sends that to the server and reads what was
 * paid. callBingoGameEnd keeps the results and sends them with the claimed doublings, so a claim
 * has to be made before that call to be part of the request. The reply arrives in handleGameEnd,
 * which fills the payout collections on success and tells the listeners either way. The cached
 * balances are static and null until they are taken, which is why the end steps skip them when
 * absent. The remaining methods work out experience, coins, shot prices and multipliers from the
 * room's rules.
 */
namespace Ridar;

public sealed partial class BingoGameInfo
{
    readonly Dictionary<int, VexmorMLNode> _cardItemPayouts = [];
    /// <summary>
    /// Gets an entry only for kinds whose reply is a list of lists; their payouts are merged into
    /// the totals above as well.
    /// </summary>
    readonly Dictionary<int, List<VexmorMLNode>> _cardItemPayoutUnmerged = [];

    /// <summary>
    /// A static value outlives the round's own object, so it has to be cleared on a reset.
    /// </summary>
    static BingoGameInfo() => Statics.OnReset(() => playerBalancesBeforeGameEnd = null);

    /// <summary>The server has paid for the round.</summary>
    public event Action? onGotBingoEnd;

    /// <summary>What the player had around the round, for screens that show the difference.</summary>
    public static PlayerCachedBalances? playerBalancesBeforeGameEnd { get; private set; }

    public IReadOnlyList<BingoCardResults> bingoCardResults { get; private set; } = [];
    public ServerRequest? bingoGameEndResult { get; private set; }
    public IReadOnlyList<BingoPayoutResult> bingoPayouts { get; set; } = [];

    /// <summary>What each kind of item paid in all, by item id.</summary>
    public IReadOnlyDictionary<int, VexmorMLNode> cardItemPayouts => _cardItemPayouts;

    /// <summary>The same one by one, for kinds that pay something else every time.</summary>
    public IReadOnlyDictionary<int, List<VexmorMLNode>> cardItemPayoutUnmerged => _cardItemPayoutUnmerged;

    /// <summary>The coins among them once more, where the streak doubles those too.</summary>
    public VexmorMLNode doubledItems { get => field ??= VexmorML.Make("[]"); private set; }

    /// <summary>The experience that the round paid.</summary>
    public int xpPaid => (int)Math.Round(VexmorML.Make(bingoGameEndResult?.parsed?.GetValueOrDefault("xp") ?? "[]").target());
    public bool doubleXPClaimed { get; private set; }
    public bool doubleCoinPayoutClaimed { get; private set; }
    public bool doubleCardItemsPayoutClaimed { get; private set; }
    /// <summary>
    /// Belongs to the price asked for last; it stays 1 until additionalDaubsCost has run.
    /// </summary>
    public float additionalDaubsCardNumberMultiplier { get; private set; } = 1;

    public void requestDoubleXP() => doubleXPClaimed = true;
    public void requestDoubleCoinPayout() => doubleCoinPayoutClaimed = true;
    public void requestDoubleCardItemsPayout() => doubleCardItemsPayoutClaimed = true;

    public static void cachePlayerBalance()
    {
        playerBalancesBeforeGameEnd = new();
        playerBalancesBeforeGameEnd.cacheStartGame();
    }

    /// <summary>Takes down what the cards have won so far. After the last ball nobody can lose it any more.</summary>
    internal void keepResults()
    {
        // Built anew from the cards, so a second call replaces the earlier results instead of
        // adding to them.
        bingoCardResults = [.. Get<BingoCards>()!.bingoCards.Select(card => new BingoCardResults(card, _cardItemMap))];
        UnpaidRound.Keep(this);
    }

    void callBingoGameEnd()
    {
        // Comes before the request, so that the round is already kept if the reply fails or never
        // arrives, and so that the results include what changed since an earlier call.
        keepResults();
        IReadOnlyList<BingoCard> cards = Get<BingoCards>()!.bingoCards;
        if (Game.Me!.getInt("log_RTP") != 0)
            foreach (BingoCardResults card in bingoCardResults)
                card.printCardItems();
        // Has to be taken before the request goes out, as its counterpart in handleGameEnd is
        // taken from the reply.
        playerBalancesBeforeGameEnd?.cacheEndGameBeforeProcess(bingoRoomExchange);
        _ = new Server.BingoGameEnd(bingoRoomExchange.exchange.exchangesId, bingoRoomExchange.typeId, [.. bingoCardResults.Select(static card => card.Serialize())],
            daubsEarned, cards.Sum(static card => card.getCurrentMissedDaubCount()), doubleXPClaimed, doubleCoinPayoutClaimed, doubleCardItemsPayoutClaimed, usedCosmicGB,
            bingosLuckyShots, luckyShotsUsed, closeToBingoPreLuckyShot, closeToBingoFirstLuckyShot, closeToBingoSecondLuckyShot, closeToBingoThirdLuckyShot, _grade,
            _firstEventGame?.Board ?? 0, after: handleGameEnd);
    }

    void handleGameEnd(ServerRequest request)
    {
        bingoGameEndResult = request;
        playerBalancesBeforeGameEnd?.cacheEndGameAfterProcess(request);
        if (request.wasSuccessful)
        {
            // Only an accepted round is forgotten. After any other reply it stays kept.
            UnpaidRound.Forget();
            ReadPayouts(request.parsed!);
            sendGameCompleteAnalytics();
        }
        else if (request.code != ReplyCode.NoSession) // it is kept, and paid when the game is started again
            Log.Error($"The server did not accept the round: code {request.code}.");
        // Raised after a failure, too, when no payouts have been read; listeners can tell the two
        // apart by bingoGameEndResult.
        onGotBingoEnd?.Invoke();
    }

    void ReadPayouts(Map reply)
    {
        bingoPayouts = [.. (reply.GetValueOrDefault("bingos_per_ball_payout") as List<object?> ?? []).OfType<Map>().Select(static entry =>
        {
            var result = new BingoPayoutResult();
            result.Deserialize(entry);
            return result;
        })];
        foreach ((string key, object? value) in reply.GetValueOrDefault("items") as Map ?? [])
        {
            int id = Values.Int(key);
            if (value is not List<object?> paid)
                continue;
            // The first element decides the shape. A list that starts with a list holds one payout
            // per item, so two inner lists make two single entries and one merged total. Anything
            // else, an empty list included, is a single payout for the whole kind.
            if (paid is not [List<object?>, ..])
            {
                Add(id, paid);
                continue;
            }
            if (!_cardItemPayoutUnmerged.TryGetValue(id, out List<VexmorMLNode>? each))
                _cardItemPayoutUnmerged[id] = each = [];
            foreach (object? one in paid)
            {
                // The node is made separately for the list and for the total, because merging
                // later payouts into a shared node would change the single entry as well.
                each.Add(VexmorML.Make(one));
                Add(id, one);
            }
        }
        doubledItems = VexmorML.Make(reply.GetValueOrDefault("items_doubled") ?? "[]");
        // The payout keys count from 0 but the text from 1: an amount of 2 adds chest_rtp_payout_0
        // and chest_rtp_payout_1, shown as chests 1 and 2.
        LogChests([("chest_rtp_random_weight", "The weight of random chests is: "), ("chest_rtp_rtp_weight", "The weight of rtp chests is: "),
            ("chest_rtp_rigged_chests", "The amount of rigged chests is: "), ("chest_rtp_random_chests", "The amount of random chests is: "),
            ("chest_rtp_amount", "The amount of rtp chests is: "), ("has_jackpot_chest", "Is there a jackpot chest?: "), ("chest_rtp_id", "The chest rtp type id is: "),
            ("chest_rtp_rand", "The chest rtp total value is: "), ("chest_rtp_total_payout", "The chest rtp total payout is: "),
            .. Enumerable.Range(0, Values.IntOrZero(reply.GetValueOrDefault("chest_rtp_amount")))
                .Select(static i => ($"chest_rtp_payout_{i}", $"The chest rtp payout for chest {i + 1} is: "))], reply);

        void Add(int id, object? tokens)
        {
            VexmorMLNode payout = VexmorML.Make(tokens);
            if (_cardItemPayouts.TryGetValue(id, out VexmorMLNode? known))
                known.merge(payout);
            else
                _cardItemPayouts[id] = payout;
        }
    }

    void sendGameCompleteAnalytics()
    {
        AnalyticsManager.LogAttribute("games_played", GamesPlayed);
        RoundRecords.Tell("completed", bingoRoomExchange);
    }

    /// <summary>Everything that the round paid for bingos and items, thing by thing.</summary>
    public IEnumerable<VexmorMLLeafCell> totalPostGamePayout => bingoPayouts.Select(static card => card.payout)
        .Concat(_cardItemPayoutUnmerged.Values.SelectMany(static all => all)).Append(doubledItems).SelectMany(static payout => payout.tokens).OfType<VexmorMLLeafCell>();

    /// <summary>
    /// Covers all daubs of the round, not one: 20 daubs with a card factor of 2 ask for the payout
    /// of 40.
    /// </summary>
    public VexmorMLNode getPayoutXpPerDaub() =>
        _bingoRoomPayouts.getVXM("payout_per_daub", daubsEarned * bingoRoomExchange.typeRow.FactorFor("card_number_xp_multiplier", cardCount));

    /// <summary>
    /// The plain value from the room's payouts, without the factor for the number of cards.
    /// </summary>
    public int getPayoutXpSingleDaub() => (int)Math.Round(_bingoRoomPayouts.getVXM("payout_per_daub").targetHuman());

    /// <summary>What that bingo adds to the coins of its card.</summary>
    public int getCoinsOfBingo(Bingo bingo)
    {
        // The payout is a total for a number of bingos, so one bingo is worth the difference to
        // the total before it. If two bingos pay 100 in all and three pay 250, the third adds 150.
        // The doublings multiply after rounding, so a claimed doubling on a fire card makes that
        // 600.
        double Total(int bingos) => bingos == 0 ? 0 : _bingoRoomPayouts.getVXM("payout_per_bingo", bingos).target();
        return (int)Math.Round(Total(bingo.bingosEarned) - Total(bingo.bingosEarned - 1)) * (doubleCoinPayoutClaimed ? 2 : 1) * (bingo.bingoCard.isFireCard ? 2 : 1);
    }

    /// <summary>The price of a lucky shot; the level is the number of shots taken before.</summary>
    public VexmorMLNode additionalDaubsCost(int funcLevel)
    {
        // Asking for a price also stores its multiplier, so a call for another level changes what
        // additionalDaubsCardNumberMultiplier shows.
        VexmorMLNode cost = RoundCost.OfShot(RuleWorld.Instance, bingoRoomExchange.typeRow, funcLevel, cardCount);
        additionalDaubsCardNumberMultiplier = cost.multiplier;
        return cost;
    }

    /// <summary>
    /// Depends on the room alone, while the two multipliers below also take the number of cards
    /// into account.
    /// </summary>
    public int boostLevel => RoundBoost.Of(bingoRoomExchange.typeRow);

    public int boostMultiplier() => RoundBoost.ForItems(RuleWorld.Instance, bingoRoomExchange.typeRow, cardCount);

    public int raceMultiplier() => RoundBoost.ForRace(RuleWorld.Instance, bingoRoomExchange.typeRow, cardCount);

    /// <summary>
    /// Cards that take no shots are left out, even if they have cells close to a bingo.
    /// </summary>
    public int getCellsCloseToBingoCount() => Get<BingoCards>()!.bingoCards.Where(static card => card.takesShots).Sum(static card => card.cellsCloseToBingo.Count());
}
