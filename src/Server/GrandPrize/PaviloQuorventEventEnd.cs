namespace GameServer;

/// <summary>Ends the event. Whoever had found enough for a prize and not taken it gets it now, and so what there is for whole rooms, doors and the event.</summary>
sealed class PaviloQuorventEventEnd() : OccasionEnd("pavilo_quorvent")
{
    const int Event = 6;

    protected override void Settle(Occasion occasion)
    {
        ExchangeNode all = Exchange(Event)[occasion.Int("pavilo_quorvent")];
        if (!all.Row.Rule("req_ml", Rules).canAfford())
            return; // the player hasn't come to it yet, and has heard of nothing that was found
        object? end = all.Player["end_time"];
        all.Player["end_time"] = Now + 1; // prizes are given only while it runs
        List<object?> paid = [];
        Take(all, paid);
        all.Player["end_time"] = end;
        Tell(occasion, paid);
    }

    /// <summary>What is whole opens what comes next, so it is taken before that.</summary>
    void Take(ExchangeNode node, List<object?> paid)
    {
        foreach (ExchangeNode child in node.children)
            Take(child, paid);
        paid.AddRange(Exchange(node.Set).Claim(node.Row.Id) ?? []);
    }
}
