/*
 * Narrows down what Team.All yields, sorts it by member count and puts the first teams into the
 * reply. A query matches part of a name in any case, but only a whole pass code.
 */
namespace GameServer;

/// <summary>Teams by name or pass code; without one those that the player could join now, the liveliest first.</summary>
sealed class AlliancesSearch : Command
{
    const int Most = 40;

    protected override void Run()
    {
        string query = Text("query").Trim();
        // Without the setting size is 0, and an empty query finds no team.
        int level = Me["payouts_milestones"][1].Int("claims"), size = Team.Setting(Call, "alliance_size");
        List<object?> results = [];
        foreach ((Team team, int members) in Team.All(Call).Where(one => query.Length > 0
            ? one.Team.Data.Main.Text("name").Contains(query, StringComparison.OrdinalIgnoreCase) || one.Team.IsOpenedBy(query)
            : one.Team.JoinRule == Team.OpenToAll && one.Members < size && one.Team.Data.Main.Int("min_level") <= level && one.Team.Id != Me.Main.Text("alliance"))
            .OrderByDescending(static one => one.Members).Take(Most).ToList())
        {
            Resync(team.Data["alliances"]);
            Map result = new() { ["id"] = int.Parse(team.Id), ["name"] = team.Data.Main["name"], ["description"] = team.Data.Main["description"], ["members"] = members };
            // True only for an invite-only team whose full code was typed, so a match by name
            // alone doesn't give the code away.
            if (team.IsOpenedBy(query))
                result["passcode"] = query;
            results.Add(result);
        }
        Reply["results"] = results;
    }
}
