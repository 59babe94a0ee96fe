namespace Ridar;

public static partial class Helpers
{
    /// <summary>
    /// The row of a tutorial. Several may share a key: then it is the first whose requirement is met, or else the first of all.
    /// Without a key it is found by its asset.
    /// </summary>
    public static TypeRow? TutorialRow(string keyName, string assetName = "")
    {
        if (TypeSelect.Select("tutorials") is not { } tutorials)
            return null;
        if (keyName.Length == 0)
            return assetName.Length == 0 ? null : tutorials.firstWith("asset_name", assetName);
        return tutorials.where("key_name", "=", keyName).where("active", "=", 1).sort("id", false).Find(static row => row.getVXM("req_ml").canAfford())
            ?? tutorials.firstWith("key_name", keyName);
    }

    /// <summary>Whether the player should see that tutorial: it is in use, new to them, not begun too often, and its time has come.</summary>
    public static bool TutorialAvailable(string keyName, string assetName = "") =>
        TutorialRow(keyName, assetName) is { } tutorial && tutorial.getInt("active") == 1 &&
        Game.Me!.getRowSet("tutorials").getOrCreate(tutorial.getString("key_name")) is var mine && mine.getInt("seen") == 0 &&
        tutorial.getInt("max_starts") is var most && (most == -1 || mine.getInt("starts") < most) && tutorial.getVXM("req_ml").canAfford();
}
