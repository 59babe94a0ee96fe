namespace GameServer;

/// <summary>The first missions are done: those of the day and the week begin.</summary>
sealed class FtueMissionsEnd : Command
{
    protected override void Run()
    {
        if ((Rules.Table(FirstMissions.Table) ?? []).Any(mission => Me[FirstMissions.Table].Find(mission.Id) is not { } mine || mine.Int("claims") < 1))
            Refuse("there are missions left");
        Count("first_missions");
        if (Exchange(OpenMissions.FeatureSet).Claim(MissionBook.Feature) == null)
            Refuse("the daily missions are open already");
    }
}
