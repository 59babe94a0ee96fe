namespace GameServer;

/// <summary>Pays for a round, once. The game reports what happened; what it can't have won is not paid.</summary>
sealed class BingoGameEnd : RoundCommand
{
    const int PlayerLevel = 1, FullRound = 3;

    protected override void Run()
    {
        Round round = Round.Of(Me);
        if (round.Exchange != Int("bingoRoomsExchange")) // an update may have given the room another number since
            Refuse("the player is in another room");
        ExchangeNode node = Exchange(round.Exchange)[round.Room];
        IDesignRow rules = Of(node.Row, "bingo_room_rules");
        int took = Now - round.Begun;
        if (took >= 0 && took < Shortest(rules, round) && !IsDeveloper) // a clock may be set back, and developers have fast rounds
            Refuse("no round is over so soon");

        List<Map> cards = [.. List("card_results").OfType<Map>().Take(round.Cards)];
        IEnumerable<int> reported = cards.Select(static card => Values.IntOrZero(card.GetValueOrDefault("bingos")));
        if (Int("luckyShotsUsed") < round.Shots)
            reported = round.WithShots(reported);
        List<int> bingos = round.Believed(reported, rules.Int("max_bingos_per_card"));
        int daubs = Math.Clamp(Int("daubs"), 0, round.MostDaubs(IsDeveloper || took < 0 ? Round.Cells : Called(rules, took), Rules, IsDeveloper));
        RoundReport report = new(round, bingos, daubs);
        List<RoundEffect> features = [.. World.Features.Each<RoundEffect>(Call)];
        LetAll(feature => feature.Before(report));
        RoundPay pay = new(Rules, new(Call, round.Begun), round, node.Row, Pay, item => PieceIn(item, node, round));
        Reply["bingos_per_ball_payout"] = pay.Bingos(bingos, round.FireCard);
        Map items = pay.Items(cards);
        Reply["items"] = items;
        Reply["items_doubled"] = pay.Doubled(items);
        bool boosted = Me["payouts_milestones"][PlayerLevel].Int("doubler_end_time") > round.Begun;
        Reply["xp"] = pay.Experience(daubs, Flag("doubleXP"), boosted);
        Reply["xp_doubler"] = boosted ? 1 : 0;

        Count("games_played");
        Count("games_completed");
        Count("bingos", bingos.Sum());
        Count("daubs", daubs);
        Count("cards", round.Cards);
        if (bingos.Sum() >= FullRound)
            Count("full_rounds");
        if (node.Row.Int("max_exchanges") != -1)
            node.Player.Add("claims", 1);
        LetAll(feature => feature.Apply(report));
        LetAll(feature => feature.After(report));
        round.End();

        void LetAll(Action<RoundEffect> part) => features.RemoveAll(feature => !Call.Let(feature, () => part(feature))); // one that fails has no more to do with this round
    }

    /// <summary>The better chests may have a piece of the puzzle in them.</summary>
    VexmorMLNode? PieceIn(IDesignRow item, ExchangeNode room, Round round)
    {
        if (Random.NextDouble() >= Values.Double(item.Value("piece_chance") ?? 0) || RoomPuzzle.Of(room, Call) is not { } puzzle || puzzle.Hidden(round.Pieces) is not { } piece)
            return null;
        Count("pieces");
        return Rule(new List<object?>
        {
            new Map { ["type"] = "cell", ["rowSet"] = puzzle.Table, ["rowKey"] = piece.Key, ["column"] = "amount", ["operator"] = "+=", ["target"] = 1 },
        });
    }

    /// <summary>Seconds in which the balls of a single bingo can be called.</summary>
    static int Shortest(IDesignRow rules, Round round) => (int)(round.FewestBalls * Values.Double(rules.Value("ball_call_interval") ?? 0));

    /// <summary>Balls that can have been called in so many seconds, the first one at once. Cards have no use for more.</summary>
    static int Called(IDesignRow rules, int seconds) => 2 + (int)Math.Min(Round.Cells, seconds / Values.Double(rules.Value("ball_call_interval") ?? 0));
}
