/*
 * Turns the content map of a league into typed values and back. MakeWithLeagueRow takes the map
 * from a type row and passes it through Make to Deserialize, which reads each value with a default
 * for a missing key. The two reward tracks are stored as ids and looked up among the
 * payouts_milestones types.
 */
namespace Ridar;

/// <summary>What a league looks like, what it adds to harvests, and the rewards on the way through its week.</summary>
public sealed class VellicornLeagueContentData : ISerialized
{
    string _displayNameKey = "";

    public Color color { get; private set; } = Color.White;
    public PayoutsMilestones? standardMilestones { get; private set; }

    /// <summary>For players with a bingo pass.</summary>
    public PayoutsMilestones? passMilestones { get; private set; }

    /// <summary>0.25 is a quarter more.</summary>
    public float farmingBoost { get; private set; } = 1;
    public string iconPath { get; private set; } = "";

    /// <summary>How many of a hundred players come there.</summary>
    public float promotionPercentage { get; private set; } = 1;
    /// <summary>
    /// Built on first use and then kept. While the key is empty this stays null and is worked out
    /// again on the next call.
    /// </summary>
    public StringLocalized? displayName => field ??= _displayNameKey.Length > 0 ? new(_displayNameKey) : null;

    public static VellicornLeagueContentData Make(Map content)
    {
        var data = new VellicornLeagueContentData();
        data.Deserialize(content);
        return data;
    }

    /// <summary>
    /// A row without content is read as an empty map, which gives an empty icon path and a boost of
    /// 0.
    /// </summary>
    public static VellicornLeagueContentData MakeWithLeagueRow(TypeRow league) => Make(league.getJsonDictionary("content") ?? []);

    public void Deserialize(Map content)
    {
        color = Helpers.stringToColor(content.GetValueForKey("color", ""));
        _displayNameKey = content.GetValueForKey("display_name", "");
        (standardMilestones, passMilestones) = (Track(content, "milestone"), Track(content, "pass_milestone"));
        (farmingBoost, iconPath) = (content.GetValueForKey("farming_boost", 0f), content.GetValueForKey("icon", ""));
        promotionPercentage = content.GetValueForKey("promotion_percentage", 1f);
    }

    /// <summary>
    /// Uses the keys that Deserialize reads; a track that is null is written as id 0.
    /// </summary>
    public Map Serialize() => new()
    {
        ["color"] = Helpers.colorToString(color), ["display_name"] = _displayNameKey,
        ["milestone"] = standardMilestones?.typeRow.id ?? 0, ["pass_milestone"] = passMilestones?.typeRow.id ?? 0,
        ["farming_boost"] = farmingBoost, ["icon"] = iconPath, ["promotion_percentage"] = promotionPercentage,
    };

    /// <summary>
    /// A missing key reads as 0. Get is called only for an id that has a type row; otherwise the
    /// league has no such track.
    /// </summary>
    static PayoutsMilestones? Track(Map content, string key) =>
        content.GetValueForKey(key, 0) is var id && TypeSelect.Select("payouts_milestones", id) != null ? PayoutsMilestones.Get(id) : null;
}
