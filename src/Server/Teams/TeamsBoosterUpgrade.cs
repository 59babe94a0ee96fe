namespace GameServer;

/// <summary>The team's next booster, once enough members have done their share for it.</summary>
sealed class TeamsBoosterUpgrade : Command
{
    protected override void Run()
    {
        Team team = Team.Mine(Call);
        int next = team.Data.Main.Int("booster") + 1;
        if (Design["teams_boosters"][next] is not { } booster ||
            team.Members.Count(member => member.Int(booster.Text("boost_action")) >= booster.Int("action_count")) < booster.Int("member_count"))
            Refuse("there is none, or the team has not earned it yet");
        team.Data.Main["booster"] = next;
        Me.Personal["last_teams_booster_seen"] = next;
    }
}
