namespace GameServer;

/// <summary>Removes members who have been away for too long. The game says who might have; the server looks.</summary>
sealed class AlliancesKickAuto : Command
{
    protected override void Run()
    {
        Team team = Team.Mine(Call);
        foreach (object? who in List("userIds"))
            if (team.Members.Find(Values.Text(who)) is { } member && team.IsIdle(member, "idle_kick"))
                team.Leave(Get("user", member.Key));
    }
}
