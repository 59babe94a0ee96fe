namespace GameServer;

/// <summary>In event seasons there is a pack of cards in the gift of the day.</summary>
sealed class DailyCards : TimedReward
{
    public override int Id => 4;

    public override void Prepare(VexmorMLNode payout)
    {
        if (!RunningSeason.IsNewStyle(Rules) && Exchange(20)[1].IsOpen)
            payout.merge(Rule(new List<object?>
            {
                new Map { ["type"] = "cell", ["rowSet"] = CardAlbum.EventSeason.Packs, ["rowKey"] = "1", ["column"] = "amount", ["operator"] = "+=", ["target"] = 1 },
            }));
    }
}
