/*
 * Takes two snapshots around the server's handling of a finished round, so that a results screen
 * can show the change. The first reads the league's milestones from the game's own tables, before
 * the reply alters anything. The second takes the old score and the league's state from the reply,
 * and the new score from that state. Values that a step can't find keep what they had.
 */
namespace Ridar;

/// <summary>Where the player stood in the league, and what the round has changed.</summary>
public sealed class TournamentBalances : BalancesBefore
{
    const int LeagueTournament = 1;

    public int tournamentScoreBeforeChange { get; private set; }

    /// <summary>Results that double it say so here.</summary>
    public int tournamentScoreAfterChange { get; set; }

    /// <summary>The league as the server told it after the round; null when the round didn't count for one.</summary>
    public Map? tournamentInfo { get; private set; }
    public float tournamentMilestoneProgress { get; private set; }
    public int tounamentMilestoneIndex { get; private set; }
    public int tournamentMileStoneStartLevel { get; private set; }

    /// <summary>Rewards that wait to be taken.</summary>
    public int tournamentMileStoneClaimableCount { get; private set; }

    public override void cacheEndGameBeforeProcess(ExchangeNode room)
    {
        // A league below 1 is looked up as league 1.
        int league = Math.Max(1, Game.Me!.getInt("tournament_1_league"));
        if (TypeSelect.Select("tournament_leagues")?.rows.FirstOrDefault(row => row.getInt("tournament_id") == LeagueTournament && row.getInt("league_id") == league)
            ?.getJsonDictionary("content") is not { } tracks)
            return;
        if (Track(tracks.GetValueForKey("milestone", 0)) is { } free)
        {
            if (free.nextApproachingMilestone is { } next)
                (tournamentMilestoneProgress, tournamentMileStoneStartLevel) = (next.progressPercent, next.number);
            tournamentMileStoneClaimableCount += Helpers.CountClaimableMilestones(free, requiresPass: false);
        }
        // Comes after the free track, since a pass milestone still ahead replaces the free track's
        // progress. The start level stays the free one's, and the claimable rewards of both add
        // up.
        if (Track(tracks.GetValueForKey("pass_milestone", 0)) is { } pass)
        {
            // With no milestone ahead the index is the last one's: 5 milestones give 4, and an
            // empty track gives 0 rather than -1.
            if (pass.nextApproachingMilestone is { } next)
                (tournamentMilestoneProgress, tounamentMilestoneIndex) = (next.progressPercent, next.index);
            else
                tounamentMilestoneIndex = Math.Max(0, pass.milestones.Count - 1);
            tournamentMileStoneClaimableCount += Helpers.CountClaimableMilestones(pass, requiresPass: true);
        }
    }

    public override void cacheEndGameAfterProcess(ServerRequest result)
    {
        if (result.parsed is not { } reply)
            return;
        if (reply.TryGetValue("vellicorn_score_before", out object? before))
            tournamentScoreBeforeChange = Values.IntOrZero(before);
        if (reply.GetValueOrDefault("vellicorn_info") is Map info)
            updateVellicornTournamentResults(info);
    }

    /// <summary>
    /// Replaces the state and the score together. A map without "me" sets the score to 0.
    /// </summary>
    public void updateVellicornTournamentResults(Map info)
    {
        tournamentInfo = info;
        tournamentScoreAfterChange = (info.GetValueOrDefault("me") as Map)?.GetValueForKey("score", 0) ?? 0;
    }
}
