namespace Ridar;

/// <summary>Which piñata hangs for the player.</summary>
public static class PinataHelpers
{
    extension(Helpers)
    {
        /// <summary>The daily piñata that still has time left for the player, if there is one.</summary>
        public static TypeRow? findPinata()
        {
            int grace = Helpers.settingInt("daily_pinata_grace_period");
            foreach (TypeRow pinata in TypeSelect.Select("pinatas")?.sort("id", false) ?? [])
                if (pinata.getBool("is_daily_pinata") && Game.Me!.getRowSet("pinatas").getOrCreate(pinata.id) is var mine &&
                    ServerTime.Now < mine.getInt("expire_time") - grace && mine.getInt("claims") < 1)
                    return pinata;
            return null;
        }
    }
}
