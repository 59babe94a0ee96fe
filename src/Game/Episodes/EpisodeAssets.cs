/*
 * Names the asset groups of the current episode and of those just ahead, passing over milestones
 * along the chain of siblings. It names none while the episodes table is missing or no plain
 * episode is found.
 */
namespace Ridar;

sealed class EpisodeAssets : AssetNeeds
{
    public override IEnumerable<string> Groups() => determineLoadedEpisodes().SelectMany(static id => Labels("bingo_episodes", id, "addressable_group"));

    /// <summary>The episode that the player is in and the next, and one more when the first could be claimed.</summary>
    static IEnumerable<int> determineLoadedEpisodes()
    {
        if (!TypeSelect.Exists("bingo_episodes") || NotMilestone(Helpers.GetCurrentEpisode()) is not { } current)
            yield break;
        yield return current.typeId;
        ExchangeNode? next = NotMilestone(current.siblingNext);
        // A claim moves the player on by one, so the window grows beforehand: of A, B and C in a
        // row, A and B are named, and C too once A can be claimed.
        if (next != null && current.isExchangeable())
        {
            yield return next.typeId;
            next = NotMilestone(next.siblingNext);
        }
        if (next != null)
            yield return next.typeId;
    }

    static ExchangeNode? NotMilestone(ExchangeNode? episode)
    {
        while (episode != null && episode.typeRow.hasColumn("milestone") && episode.typeRow.getBool("milestone"))
            episode = episode.siblingNext;
        return episode;
    }
}
