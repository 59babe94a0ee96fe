namespace GameServer;

/// <summary>While the grand prize can be won, each card with a bingo finds something that pays for it. The room may say how rare that can be.</summary>
sealed class FindConsumerItems : RoundEffect
{
    const string Kinds = "pavilo_quorvent_consumer_items";

    public override void Apply(RoundReport report)
    {
        if (!Me["pavilo_quorvents"].Any(running => running.Int("end_time") > report.Round.Begun && running.Int("claims") == 0))
            return;
        int room = Exchange(report.Round.Exchange)[report.Round.Room].Row.Int("bingo_room_payouts");
        int rarest = Rules.Row("bingo_room_payouts", room).Int("consumer_items_max_rarity") is > 0 and var most ? most : Design[Kinds].Max(static kind => kind.Int("rarity"));
        List<object?> found = [];
        foreach (int _ in report.Bingos.Where(static bingos => bingos > 0))
        {
            int upTo = 1 + Random.Next(rarest); // so that rare ones are rare
            DesignRow[] kinds = [.. Design[Kinds].Where(kind => kind.Int("rarity") <= upTo)];
            found.Add(new Map
            {
                ["type"] = "cell", ["rowSet"] = Kinds, ["rowKey"] = Values.Text(kinds[Random.Next(kinds.Length)].Id), ["column"] = "amount",
                ["operator"] = "+=", ["target"] = 1,
            });
        }
        if (found.Count > 0)
            Reply["consumer_items"] = Pay(Rule(found));
    }
}
