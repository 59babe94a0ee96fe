namespace GameServer;

/// <summary>Counts the tags of the last round once more, for an advertisement that was watched.</summary>
sealed class BingoDoubleEarnedTags : Command
{
    const int AfterRound = 14;

    protected override void Run()
    {
        Row credit = Me["ad_placements"][AfterRound];
        if (credit.Int("amount") < 1)
            Refuse("no advertisement was watched for it");
        foreach (Tournament tournament in Tournament.Begun(Design, Now, Now).Where(static one => one.CountsPlay))
            if (tournament.Join(Call) is { } join && join.Long(CountTournaments.LastTags) is > 0 and var tags)
            {
                credit.Add("amount", -1);
                join.Add("score", tags);
                join[CountTournaments.LastTags] = 0;
                tournament.SetCounted(Me, tournament.Counted(Me) + tags);
                Me["tournament_counts"][tournament.Id]["seen"] = tournament.Counted(Me);
                Reply["totalEarnedTags"] = 2 * tags;
                return;
            }
        Refuse("the last round has brought none");
    }
}
