namespace GameServer;

/// <summary>What everybody may see of a team itself, such as who is in it.</summary>
sealed class AlliancesQuickView : Command
{
    protected override void Run() => Show((Team.Find(Text("allianceId"), Call) ?? throw new Refusal(ReplyCode.Refused, "there is no such team")).Data);
}
