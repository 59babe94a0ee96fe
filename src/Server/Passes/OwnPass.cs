namespace GameServer;

/// <summary>Points count for the pass that runs. Those of one that is over are settled with it.</summary>
sealed class OwnPass : MilestoneCondition
{
    public override bool Allows(int track)
    {
        if (!PassTrack.Pairs.Any(pair => pair.Premium == track || pair.Basic == track))
            return true;
        new BingoPasses(Call).EndAllThatAreOver();
        (int premium, int basic) = PassTrack.Running(Rules);
        return track == premium || track == basic;
    }
}
