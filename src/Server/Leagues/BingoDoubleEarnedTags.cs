namespace GameServer;

/// <summary>Tells what an advertisement has made of the tags of the last round.</summary>
sealed class BingoDoubleEarnedTags : Command
{
    protected override void Run()
    {
        if (League.Last(Call) is not { } last || last.Long(DoubleTags.Doubled) is not (> 0 and var tags))
            throw new Refusal(ReplyCode.Refused, "no advertisement was watched for it, or the last round has brought none");
        last[DoubleTags.Doubled] = 0;
        Reply["totalEarnedTags"] = 2 * tags;
    }
}
