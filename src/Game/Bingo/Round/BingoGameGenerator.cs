/*
 * Builds a complete round as soon as the game info reports that it is ready. The handler reads the
 * card data, reserves the forced numbers, plans the other players and the length, and then draws
 * balls and lays out cards until an attempt fits. Listeners hear of the result before the items
 * are placed on the cards. Choices of a planned round count only when they are set before all
 * this, because the steps read them from shared fields. Each attempt replaces the balls and the
 * layouts but starts from the same forced types and daub target.
 */
using static Ridar.BingoGameInfo;

namespace Ridar;

/// <summary>
/// Builds the round that the server decided on. The server says how many bingos each card gets; the generator draws the balls,
/// decides after how many of them the round ends, and lays out the cards so that exactly those bingos are possible by then.
/// </summary>
public sealed partial class BingoGameGenerator : Component
{
    const int Balls = 75;

    readonly List<BingoCardData> _bingoCardData = [];
    readonly List<int> _ballsWillBeCalled = [], _ballsWontBeCalled = [];
    /// <summary>
    /// Goes by card index; cards beyond the end of the list take the server's number.
    /// </summary>
    List<int> _forcedDesiredBingos = [];
    Queue<int> _forcedBingoTypes = [], _forcedPowerups = [];
    Dictionary<int, int> _bingosPerBall = [];
    List<int> _ballNumbers = [];
    BingoGameInfo _bingoGameInfo = null!;
    int _daubTarget;

    /// <summary>Every card's data is complete.</summary>
    public event Action? onGameGenerated;

    /// <summary>All balls in the order in which they are called.</summary>
    public IReadOnlyList<int> ballNumbers => _ballNumbers;
    public IReadOnlyList<int> ballsWillBeCalled => _ballsWillBeCalled;
    public IReadOnlyList<int> ballsWontBeCalled => _ballsWontBeCalled;
    public IReadOnlyList<BingoCardData> bingoCardData => _bingoCardData;
    public IReadOnlyCollection<int> forcedPowerups => _forcedPowerups;
    public int otherPlayers { get; private set; }
    public int otherCards { get; private set; }

    /// <summary>Bingos of the whole room, the player's among them.</summary>
    public int bingosMax { get; private set; }

    /// <summary>How many bingos the other players get, by the number of balls called.</summary>
    public IReadOnlyDictionary<int, int> bingosPerBall => _bingosPerBall;
    public int ballsCalledBeforeGameEnd { get; private set; }
    public int daubTargetTotal { get; private set; }

    bool EndsByBalls => _bingoGameInfo.endGameCondition == EndGameCondition.BallsRemaining;

    protected override void OnCreate()
    {
        _bingoGameInfo = Get<BingoGameInfo>()!;
        _bingoGameInfo.onGameInfoReady += handleGameInfoReady;
    }

    /// <summary>Takes the choices of a planned round. Each 0 leaves the choice open.</summary>
    public void overrideRiggedGameData(TypeRow row)
    {
        // The zeros are replaced later: PlanOtherPlayers fills in the players, the bingos and the
        // length, and handleGameInfoReady the daub target.
        bingosMax = row.getInt("game_bingos_allowed");
        otherPlayers = row.getInt("other_player_count");
        ballsCalledBeforeGameEnd = row.getInt("game_balls_called");
        _daubTarget = row.getInt("game_daub_target");
        _forcedDesiredBingos = Numbers("game_bingos_per_card");
        _forcedPowerups = new(Numbers("game_forced_powerup_order"));
        _forcedBingoTypes = new(Numbers("game_bingo_types"));

        List<int> Numbers(string column) => (row.getJsonList(column) ?? []).ConvertAll(Values.Int);
    }

    void handleGameInfoReady()
    {
        foreach (Map entry in _bingoGameInfo.bingoCardDatas)
            _bingoCardData.Add(CardData(entry, _bingoCardData.Count));
        if (_daubTarget == 0)
            _daubTarget = _bingoGameInfo.daubTarget;
        daubTargetTotal = _daubTarget;

        // The room's own pattern has to be in the queue because ForcedNumbers reserves balls by
        // it. Other rooms give 0 and add nothing, and neither does a round in which no card wins.
        int ownType = _bingoGameInfo.bingoTypesAllowed switch { BingoTypesAllowed.Blackout => BingoPatterns.Blackout, BingoTypesAllowed.Wendrake => BingoPatterns.Path, _ => 0 };
        if (ownType != 0 && _bingoCardData.Exists(static card => card.bingosTotal > 0) && !_forcedBingoTypes.Contains(ownType))
            _forcedBingoTypes.Enqueue(ownType);

        List<int> forced = ForcedNumbers();
        PlanOtherPlayers();
        // Must follow PlanOtherPlayers, which sets the end. All forced numbers have to be called
        // by then: with 24 of them and an end after 20 balls, the round is stretched to 24, as
        // DrawBalls would otherwise have places for only 20 and drop the rest from the order.
        ballsCalledBeforeGameEnd = Math.Max(ballsCalledBeforeGameEnd, forced.Count);
        LayOut(forced);
        onGameGenerated?.Invoke();
        PlaceItems();
    }

    BingoCardData CardData(Map entry, int index)
    {
        // Only these rooms have start cells, two opposite corners on a diagonal picked at random,
        // and a goal in the centre. Elsewhere the starts are empty and the goal is null.
        bool path = _bingoGameInfo.bingoTypesAllowed == BingoTypesAllowed.Wendrake;
        (int, int)[] starts = !path ? [] : Rng.Int(0, 2) == 0 ? [(0, 0), (4, 4)] : [(0, 4), (4, 0)];
        // A planned number wins even when it is 0. With the list 2, 0 the second card gets no
        // bingo, and a third card takes the server's number.
        int bingos = index < _forcedDesiredBingos.Count ? _forcedDesiredBingos[index] : Values.IntOrZero(entry.GetValueOrDefault("bingos"));
        return new(this, bingos, PuzzlePieces(entry), entry.GetValueOrDefault("items") as Map ?? [], entry.ContainsKey("has_preview"), starts, path ? (2, 2) : null)
        {
            BingosOfMoreBalls = Values.IntOrZero(entry.GetValueOrDefault("more_bingos")),
        };
    }

    List<TypeRow> PuzzlePieces(Map entry)
    {
        List<TypeRow> pieces = [];
        Map reply = _bingoGameInfo.BeginReply;
        // When any link of this chain is missing, the puzzle pieces are left out, but the episode
        // items are still read.
        if (reply.TryGetValue("puzzle_exchange", out object? exchange) &&
            Exchanges.Get(Values.Int(exchange)).getNode(Values.Int(reply.GetValueOrDefault("puzzle_id"))) is { parent: { } group } &&
            EventPuzzles.PiecesOf(group) is { } table)
            Add("puzzle_pieces", table);
        Add("episode_items", "bingo_episode_items");
        return pieces;

        void Add(string key, string table)
        {
            foreach (object? id in entry.GetValueOrDefault(key) as List<object?> ?? [])
                if (TypeSelect.Select(table, id) is { } piece)
                    pieces.Add(piece);
        }
    }

    /// <summary>The numbers that have to be called, for patterns that need more of a column than chance gives.</summary>
    List<int> ForcedNumbers()
    {
        // As a set, it counts a cell that several patterns share only once. A negative type
        // reserves the same cells as its positive one.
        HashSet<(int Column, int Row)> cells = [];
        foreach (int type in _forcedBingoTypes.Select(Math.Abs).Distinct())
            if (type < BingoPatterns.Blackout)
                cells.UnionWith(BingoPatterns.Lines[type]);
            else if (type == BingoPatterns.Blackout)
                cells.UnionWith(BingoPatterns.All);
            else if (type == BingoPatterns.Path)
                foreach (BingoCardData card in _bingoCardData)
                    if (card.bingosTotal > 0)
                        foreach ((int Column, int Row) start in card.startCells)
                            if (generateRandomPath(start, card.goalCell!.Value, card.startCells) is { } path)
                            {
                                // The path begins with its start cell, for which no number is
                                // reserved.
                                cells.UnionWith(path.Skip(1));
                                card.setGeneratedPath(path);
                            }
        // The centre needs no ball, so no number is reserved for it either.
        cells.Remove((2, 2));

        List<int> numbers = [];
        for (int column = 0; column < 5; column++)
        {
            // Column 2, for example, draws from 31 to 45. Only the count per column matters: three
            // cells in column 0 reserve three random numbers from 1 to 15, without tying them to
            // rows.
            int[] inColumn = [.. Enumerable.Range(15 * column + 1, 15)];
            Rng.Shuffle(inColumn);
            numbers.AddRange(inColumn.Take(cells.Count(cell => cell.Column == column)));
        }
        return numbers;
    }

    /// <summary>Lays out all cards, again and with more or fewer balls if need be, until each gets what it should.</summary>
    void LayOut(List<int> forced)
    {
        const int tries = 25, rounds = 40, crowded = 60;
        for (int round = 0; round < rounds; round++)
        {
            // Every round draws new balls and tries up to 25 layouts with them, so there are at
            // most 1000 attempts. The checks below run in this order because the extra balls are
            // planned against finished cards.
            DrawBalls(forced);
            for (int i = 0; i < tries; i++)
                if (TryCards() && PlanMoreBalls() && _bingoCardData.TrueForAll(static card => card.KeepRestOpen()))
                    return;
            // A room that counts balls and starts at 62 goes down to 61 and 60 and then stays
            // there, with only the order drawn anew. The other rooms grow by one ball per failed
            // round, up to all 75.
            if (EndsByBalls && ballsCalledBeforeGameEnd > crowded)
                ballsCalledBeforeGameEnd--; // with all balls called, every card would have all lines
            else if (!EndsByBalls && ballsCalledBeforeGameEnd < Balls)
                CallOneMore();
        }
        // Reaching this does not stop the round: the last attempt stays in place and the caller
        // goes on with it.
        Log.Error($"No cards could be made for room {_bingoGameInfo.bingoRoomExchange.typeId} " +
            $"that get {string.Join(", ", _bingoCardData.Select(static card => card.bingosTotal))} bingos.");
    }

    /// <summary>The order of the balls, with the forced numbers among those that are called; the last of them is one, too.</summary>
    void DrawBalls(List<int> forced)
    {
        int called = ballsCalledBeforeGameEnd;
        List<int> order = [.. Enumerable.Range(1, Balls).Except(forced)];
        Rng.Shuffle(order);
        if (forced.Count > 0)
        {
            // The last called position is left out here and added below, so a forced number always
            // ends the round. With 10 balls and 3 forced numbers, two go to positions from 0 to 8
            // and one to position 9.
            int[] places = [.. Enumerable.Range(0, called - 1)], numbers = [.. forced];
            Rng.Shuffle(places);
            Rng.Shuffle(numbers);
            // Inserting in ascending order keeps each number at its place, since a later insertion
            // never shifts an earlier one.
            foreach ((int place, int number) in places.Take(forced.Count - 1).Append(called - 1).Order().Zip(numbers))
                order.Insert(place, number);
        }
        _ballNumbers = order;
        _ballsWillBeCalled.Clear();
        _ballsWontBeCalled.Clear();
        _ballsWillBeCalled.AddRange(order.Take(called));
        _ballsWontBeCalled.AddRange(order.Skip(called));
    }

    bool TryCards()
    {
        // A copy, so that every try starts with the full queue, whatever the cards take from it.
        Queue<int> types = new(_forcedBingoTypes);
        HashSet<BingoCardData> lucky = LuckyCards();
        foreach (BingoCardData card in _bingoCardData)
            card.setupBingos(types, lucky.Contains(card));

        // The daubs that the bingos need already count towards the target, except in blackout
        // rooms, where the whole target is handed out on top.
        int daubs = _daubTarget;
        if (_bingoGameInfo.bingoTypesAllowed != BingoTypesAllowed.Blackout)
            daubs -= _bingoCardData.Sum(static card => card.daubsSet);
        var extra = _bingoCardData.ToDictionary(static card => card, static _ => 0);
        List<BingoCardData> open = [.. _bingoCardData];
        while (daubs-- > 0 && open.Count > 0)
        {
            BingoCardData card = Rng.Pick(open);
            // 24 is every cell but the centre. A card with 20 numbers set can get four more daubs
            // and then leaves the draw.
            if (extra[card] + card.numsSet >= 24)
                open.Remove(card);
            else
                extra[card]++;
        }
        bool isFree = _bingoGameInfo.riggedGameRow != null || _bingoGameInfo.bingoTypesAllowed == BingoTypesAllowed.Blackout;
        // The cap never lies below what the bingos need: with a target of 30 and bingos that take
        // 34 daubs, 34 are allowed. It has to be read before setupRemainingCells adds further
        // cells.
        int most = isFree ? int.MaxValue : Math.Max(_daubTarget, _bingoCardData.Sum(static card => card.daubsSet)); // the server pays for no more
        foreach (BingoCardData card in _bingoCardData)
            card.setupRemainingCells(extra[card]);
        return _bingoCardData.TrueForAll(static card => card.IsAsPlanned()) && _bingoCardData.Sum(static card => card.daubsPlanned) <= most;
    }

    /// <summary>Cards that are left one cell short of a bingo, for the shot after the round.</summary>
    HashSet<BingoCardData> LuckyCards()
    {
        TypeRow grade = _bingoGameInfo.bingoGameGrade;
        switch (_bingoGameInfo.bingoTypesAllowed)
        {
            case BingoTypesAllowed.Blackout:
                // Only cards without a bingo qualify. The 1 added to the upper bound makes it
                // reachable, so a range of 1 to 3 can take three cards, or fewer if there are not
                // enough.
                BingoCardData[] without = [.. _bingoCardData.Where(static card => card.bingosTotal == 0)];
                Rng.Shuffle(without);
                return grade.getJsonList("blackout_lucky_shot") is [var least, var most] ? [.. without.Take(Rng.Int(Values.Int(least), Values.Int(most) + 1))] : [];
            case BingoTypesAllowed.CardItem: return ByChance("c5_lucky_shot");
            case BingoTypesAllowed.Wendrake: return ByChance("path_lucky_shot");
            default: return [];
        }

        // Each card is drawn for on its own, so all or none can be lucky; a chance of 0 gives
        // none.
        HashSet<BingoCardData> ByChance(string column) => grade.getFloat(column) is > 0 and var chance ? [.. _bingoCardData.Where(_ => Rng.Float() < chance)] : [];
    }

    /// <summary>A way over the card from a start cell to a cell beside the goal; null when there is none short enough.</summary>
    public List<(int Column, int Row)>? generateRandomPath((int Column, int Row) startCell, (int Column, int Row) goalCell, IReadOnlyList<(int Column, int Row)> startCells)
    {
        int longest = Helpers.settingInt("wendrake_max_path_length", 8);
        if (longest is 2)
            Log.Error("Wendrake max path length is set to less than 3. This will cause no path to be found. Please set it to 3 or higher.");
        // The newest path is extended first and the neighbours are shuffled, which makes the way
        // random rather than shortest. Dead ends fall back to older paths, and each branch is its
        // own list, so none disturbs another.
        Stack<List<(int Column, int Row)>> paths = new([[startCell]]);
        while (paths.TryPop(out List<(int Column, int Row)>? path))
        {
            (int column, int row) = path[^1];
            // The count includes the start but not the goal, and a setting below 2 lifts the
            // limit. With 8, a path from (0, 0) to the goal (2, 2) has four, six or eight cells.
            if (longest >= 2 && path.Count > longest)
                continue;
            if (Math.Abs(column - goalCell.Column) + Math.Abs(row - goalCell.Row) == 1)
            {
                if (Helpers.IsVerbose)
                    Helpers.Log($"Generated Path: {string.Join(" -> ", path.Append(goalCell))}", Constants.LogCategories.Wendrake);
                return path;
            }
            (int Column, int Row)[] near = [(column - 1, row), (column + 1, row), (column, row - 1), (column, row + 1)];
            Rng.Shuffle(near);
            foreach ((int Column, int Row) next in near)
                if (next is { Column: >= 0 and < 5, Row: >= 0 and < 5 } && !path.Contains(next) && !startCells.Contains(next))
                    paths.Push([.. path, next]);
        }
        return null;
    }
}
