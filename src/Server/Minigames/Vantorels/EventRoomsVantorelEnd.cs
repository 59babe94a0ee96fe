namespace GameServer;

/// <summary>Takes the price of a throw, and brings the player as far as it goes.</summary>
sealed class EventRoomsVantorelEnd() : EventGameCommand(OpenClimb.Event)
{
    protected override void Run()
    {
        if (Mine.Int("last_rolled") is not (> 0 and var die))
            throw new Refusal(ReplyCode.Refused, "nothing is thrown yet");
        Charge(Rule(Rules.Row("event_bingo_groups", OpenClimb.Event).Value("cost_ml")));
        SummitRound round = SummitRound.Of(Rules, Mine.Int("current_round"));
        int from = Mine.Int("last_position"), to = from + die;
        List<object?> paid = [];
        if (round.isBust(from, die))
        {
            Reply["got_bust"] = 1;
            Give("base_complete_ml", round.row);
            to = round.checkpoint; // it lies on the way that the player has just come
        }
        else
        {
            Give("payout_ml", round.positions[to - 1]);
            if (round.isSummit(to))
                to = Win(round);
        }
        (Mine["last_position"], Mine["last_rolled"]) = (to, Random.Next(1, 7));
        Reply["paid"] = paid;

        void Give(string column, IDesignRow from) => paid.AddRange(Pay(from.Rule(column, Rules, Factor)));

        // After the last round the first one begins again.
        int Win(SummitRound round)
        {
            Reply["got_jackpot"] = 1;
            if (Mine.Add("current_round_summit", 1) < round.summits)
                return round.checkpoint;
            Give("round_complete_ml", round.row);
            Reply["round_updated"] = 1;
            (Mine["current_round"], Mine["current_round_summit"]) = (SummitRound.Of(Rules, round.sequence + 1).sequence, 0);
            return 0;
        }
    }
}
