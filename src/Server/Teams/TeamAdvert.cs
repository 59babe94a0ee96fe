namespace GameServer;

/// <summary>Whoever may recruit for an open team with room looks for members where all players read it, now and then.</summary>
sealed class TeamAdvert : LineOfPlayer
{
    const int Everybody = 1;

    public override int Kind => 4;

    public override Map? About(int room)
    {
        if (room != Everybody || Team.Find(Me.Main.Text("alliance"), Call) is not { } team ||
            team.Right(Me.Id, "can_recruit") < 1 || team.JoinRule != Team.OpenToAll || team.IsFull)
            return null;
        Row life = team.Data["life"][""], about = team.Data.Main;
        if (Now < life.Int("advertised") + Team.Setting(Call, "team_recruitment_cooldown"))
            return null;
        life["advertised"] = Now;
        return new()
        {
            ["id"] = team.Id, ["name"] = about.Text("name"), ["min_level"] = Values.Text(Math.Max(1, about.Int("min_level"))), ["avatar"] = about.Text("image"),
            ["league"] = Math.Max(1, about.Int("tournament_5_league")),
        };
    }
}
