namespace GameServer;

/// <summary>Begins the next of three passes in a row, or the one after it for who has been away.</summary>
sealed class PassRollover : Command
{
    protected override void Run()
    {
        if (PassTrack.NextInARow(Rules) is not (> 0 and var next))
            throw new Refusal(ReplyCode.Refused, "it is not time for another pass");
        new BingoPasses(Call).GoOn(next);
    }
}
