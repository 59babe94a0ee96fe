/*
 * Decides whether a round's boost is high enough to move the player on along the running road.
 */
namespace Ridar;

public static partial class Mirrendo
{
    public static bool DoesGameContributeToMirrendo(int boostLevel)
    {
        const int conditions = 4, highest = 4;
        if (GetActiveMirrendo(skipCompleted: true) is not { } road || road.type?.getVXM("req_ml").canAfford() != true || road.getInt("current_streak") < road.getInt("previous_streak"))
            return false;
        int met = conditions;
        // Looks from the top for the highest condition met: with 2 met a boost of 3 is needed,
        // with 4 met still 4, because of the cap.
        while (met > 0 && TypeSelect.Select("naming_service", met)?.getVXM("value").canAfford() != true)
            met--;
        return boostLevel >= Math.Min(met + 1, highest);
    }
}
