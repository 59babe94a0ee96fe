namespace GameServer;

/// <summary>A command about the road that the player is on.</summary>
abstract class RoadCommand : Command
{
    protected sealed override void Run()
    {
        if (Me[PrizeRoad.RowSet].Find(Int("mirrendoId")) is not { } mine || Rules.Wrap(mine) is var road && (road.Int("end_time") <= Now || PrizeRoad.IsLost(road)))
            throw new Refusal(ReplyCode.Refused, "the player is on no such road");
        Run(road);
    }

    protected abstract void Run(IRuleRow road);
}
