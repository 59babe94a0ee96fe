/*
 * Payout settles what the player gets, and Apply credits the team and announces the reveal in its
 * chat. Both leave exchanges of other tables alone.
 */
namespace GameServer;

/// <summary>A revealed item of the day: the first time of a day also pays the player, and every time brings the team points.</summary>
sealed class RevealItem : ClaimEffect
{
    const string Items = "teams_collection_items", Factor = "teams_zobrik_payout_multiplier";

    public override VexmorMLNode? Payout(ExchangeTree tree, ExchangeNode node, Map said)
    {
        if (Values.Text(tree.Set.Value("type_table")) != Items)
            return null;
        // The start belongs to the item's day, the end no longer does.
        if (Now < node.Player.Int("start_time") || Now >= node.Player.Int("end_time"))
            Refuse("that is the item of another day");
        return node.Player.Int("claims") > 0 ? Rule(null) : node.Row.Rule("first_claim_payout_ml", Rules, EconomyLevel.Factor(Rules, Factor));
    }

    public override void Apply(ExchangeTree tree, ExchangeNode node, int times)
    {
        // Without a team nothing is counted, scored or announced.
        if (Values.Text(tree.Set.Value("type_table")) != Items || Team.Find(Me.Main.Text("alliance"), Call) is not { } team)
            return;
        Count("team_reveals", times);
        int claims = node.Player.Int("claims");
        // claims already includes these reveals, so the difference is what came before: with 5
        // claims and 2 times, Reveal gets 3 and adds up the points of levels 3 and 4.
        long points = new TeamCollection(team, Call).Reveal(Me.Id, Design[Items][node.Row.Id]!, claims - times, times);
        // A week whose theme is still 0 takes theme 1, which names the item by its Id.
        DesignRow? theme = Design["teams_collection_themes"][Math.Max(1, Me["teams_collection_weekly"][1].Int("theme"))];
        string name = Values.Text(((theme?["data"] as Map)?.GetValueOrDefault(Values.Text(node.Row.Id)) as Map)?.GetValueOrDefault("name"));
        team.Announce(claims > 1 ? "teams_chat_symbol_revealed_plural" : "teams_chat_symbol_revealed", Me.Id,
            words: [Me.Main.Text("name"), ChatRooms.Translated(name), Values.Text(claims), Values.Text(points)]);
    }
}
