namespace Ridar;

/// <summary>The track of prizes for lucky shots, which also opens the choice between the balls.</summary>
public static class LuckyShotTrack
{
    const int Id = 30;

    public static PayoutsMilestones? Milestones => TypeSelect.Select("payouts_milestones", Id) == null ? null : PayoutsMilestones.Get(Id);

    public static bool IsLuckyShotMetaUnlocked() => Milestones?.reqML.canAfford() == true;
}
