namespace GameServer;

/// <summary>Tells what an advertisement has made of the tags of the last round.</summary>
sealed class BingoDoubleEarnedTags : Command
{
    protected override void Run()
    {
        foreach (Tournament tournament in Tournament.Begun(Design, Now, Now).Where(static one => one.CountsPlay))
            if (tournament.Join(Call) is { } join && join.Long(DoubleTags.Doubled) is > 0 and var tags)
            {
                join[DoubleTags.Doubled] = 0;
                Reply["totalEarnedTags"] = 2 * tags;
                return;
            }
        Refuse("no advertisement was watched for it, or the last round has brought none");
    }
}
