namespace GameServer;

/// <summary>Adds what a round has brought to the tournaments that count it.</summary>
sealed class CountTournaments : RoundEffect
{
    public override void Apply(RoundReport report)
    {
        foreach (Tournament tournament in Tournament.Begun(Design, Now, Now))
        {
            if (tournament.Participant(Call)?["tournament_joins"].Find(tournament.Id) is not { } join)
                continue;
            Row mine = Me["tournament_counts"][tournament.Id];
            long counted = tournament.Counted(Me), gained = counted - (mine["seen"] == null ? counted : mine.Long("seen")); // who came to the team later begins here
            mine["seen"] = counted;
            if (gained <= 0)
                continue;
            join.Add("score", gained);
            join["score_time"] = Now;
        }
    }
}
