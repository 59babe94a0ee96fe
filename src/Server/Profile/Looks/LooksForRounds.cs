namespace GameServer;

sealed class LooksForRounds : RoundEffect
{
    public override void Apply(RoundReport report) => EarnedLooks.Send(Call);
}
