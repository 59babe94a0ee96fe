/*
 * Lists the prizes of a season's ranking, one tray item for each of the first reward tiers, under
 * the logo of the current season.
 */
namespace Ridar;

/// <summary>What the best players of a season win.</summary>
public sealed class ModalEventSeasonsRewards : MonoModalAnimated
{
    const int Group = 19, Most = 5;

    [Field] Image _seasonLogo;
    [Field] MonoTray2 _prizes;

    public static Task Make(string prefabKey = "modal_event_seasons_rewards") => Make<ModalEventSeasonsRewards>(null, prefabKey);

    public override void make()
    {
        base.make();
        Helpers.SetContent(_seasonLogo, Seasons.SeasonsTheme?.getString("logo"));
        // Keeps the tiers of one group, lowest cohort_min first; a missing table gives an empty
        // tray instead of an error.
        IEnumerable<TypeRow> tiers = (TypeSelect.Select("tiered_rewards")?.rows ?? [])
            .Where(static tier => tier.getInt("group_id") == Group).OrderBy(static tier => tier.getInt("cohort_min"));
        _prizes.fillWith<VuzavoviSeasonLeaderboardRewards, TypeRow>(tiers.Take(Most), static (item, tier) => item.initialize(tier));
    }
}
