/*
 * Counts a conversion of the player, up to the design's maximum, where -1 means no limit.
 */
namespace GameServer;

sealed class PlayerConversionClaim : MeasuringCommand
{
    protected override void Measure()
    {
        DesignRow conversion = Find("player_conversions", Int("conversionId"));
        Row mine = Me["player_conversions"][conversion.Id];
        int count = mine.Int("conversion_count");
        if (conversion.Int("max_conversions") is not -1 and var most && count >= most)
            Refuse("it was counted already");
        // The count so far is the level of the requirement: the first conversion is checked at 0,
        // the third at 2.
        Check(conversion["req_ml"], count);
        mine["conversion_count"] = count + 1;
    }
}
