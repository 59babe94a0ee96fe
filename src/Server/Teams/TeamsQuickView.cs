namespace GameServer;

/// <summary>What everybody may see of a team and its members.</summary>
sealed class TeamsQuickView : Command
{
    protected override void Run() => (Team.Find(Text("allianceId"), Call) ?? throw new Refusal(ReplyCode.Refused, "there is no such team")).Show();
}
