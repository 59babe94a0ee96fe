/*
 * Pays a mission through the exchange tree that the request names, then notes the time and counts
 * the claim; a daily one also goes to MissionBook.
 */
namespace GameServer;

/// <summary>Pays a finished daily or weekly mission.</summary>
sealed class MissionsClaimMission : Command
{
    protected override void Run()
    {
        ExchangeTree missions = Exchange(Int("exchangeId"));
        string table = Text("missionTable");
        // Tree and table come separately in the request and must agree, because the same id is
        // looked up in both.
        if (table is not (MissionBook.Daily or MissionBook.Weekly) || Values.Text(missions.Set.Value("type_table")) != table)
            Refuse("there are no such missions");
        int id = Int("missionType");
        if (Me[table].Find(id) is not { } mine || mine.Int("active") != 1)
            throw new Refusal(ReplyCode.Refused, "the player doesn't have the mission");
        if (Rules.Wrap(mine).Int("pass_only") == 1 && !PassTrack.IsOwned(Rules.Player, Now))
            Refuse("the mission is for players with a pass");
        Reply["paid"] = missions.Claim(id) ?? throw new Refusal(ReplyCode.Refused, "the mission is not finished, or was claimed");
        // MissionsDailyRefresh measures its wait from this time, so it is set only once Claim has
        // paid.
        mine["last_claim_time"] = Now;
        Count("missions");
        if (table == MissionBook.Daily)
            new MissionBook(Call).CountForDay();
    }
}
