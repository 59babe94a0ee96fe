/*
 * Fills a tray once, on start, with the timed boosts that concern the player. Candidates come from
 * the player's event rows and from prefab data, and the latter are filtered by claimed feature
 * unlocks. Each is held as a reference to a cell in the player's rows, not as a time, so its end
 * is looked up there when needed. The joined list is sorted before the tray makes an item for each
 * entry.
 */
namespace Ridar;

/// <summary>The boosts that run for a while, the longest first: those of the design, and the doublers of the events that are on.</summary>
public sealed class BoostInventory : MonoVuzavovi
{
    const string Configuration = "shared_shop_boost_inventories";

    [Field] MonoTray2 _boostInventoryTray;

    readonly List<BoostInventoryData> _boostInventories = [];

    protected override void Start()
    {
        base.Start();
        // A missing unlock row or requirement compares as null with true, which is false, so no
        // event doublers are listed then.
        if (TypeSelect.Select("feature_unlocks", Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms)?.getVXM("req_ml").canAfford() == true)
            _boostInventories.AddRange(EventDoublers());
        _boostInventories.AddRange(Configured().Where(IsOpen));
        // Comparing b with a puts later ends first: 900 comes before 500. A boost without a row
        // counts as 0 and goes behind those with an end.
        _boostInventories.Sort(static (a, b) => b.EndTime.CompareTo(a.EndTime));
        _boostInventoryTray.fillWith<VuzavoviBoostInventory, BoostInventoryData>(_boostInventories, static (item, boost) => item.initialize(boost));
    }

    /// <summary>What the design lists, open to the player or not.</summary>
    public static IEnumerable<BoostInventoryData> Configured()
    {
        // Without the prefab data or its list this yields nothing. It runs lazily, so each
        // enumeration builds new objects.
        foreach (Map entry in (Helpers.GetPrefabData(Configuration)?.GetList<Map>("inventories") ?? []))
        {
            BoostInventoryData boost = new();
            boost.Deserialize(entry);
            yield return boost;
        }
    }

    static IEnumerable<BoostInventoryData> EventDoublers()
    {
        // The time checked is the end of the event, not of the doubler, so a doubler that isn't
        // running is listed too. Columns are tested before they are read, and a theme of 0 is
        // looked up as 1.
        foreach (VexmorRow mine in Game.Me!.getRowSet("event_bingo_groups"))
            if (mine.getInt("end_time") >= ServerTime.Now && TypeSelect.Select("event_bingo_groups", mine.getInt("id")) is { } group &&
                group.hasColumn("doubler_enabled") && group.getBool("doubler_enabled") &&
                TypeSelect.Select(group.getString("theme_table"), Math.Max(1, mine.getInt("theme"))) is { } theme &&
                theme.hasColumn("doubler_sprite") && theme.getString("doubler_sprite") is { Length: > 0 } sprite)
                yield return new("event_bingo_groups", Values.Text(group.id), "doubler_end_time", sprite);
    }

    /// <summary>Boosts of features that the player hasn't got yet are left out.</summary>
    static bool IsOpen(BoostInventoryData boost) => (boost.rowSet, boost.rowKey) switch
    {
        ("currencies", "41") => Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Zobrik),
        ("currencies", "42") => Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Vellicorn),
        ("payouts_milestones", "15") => Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.DuzAdade),
        _ => true,
    };

    /// <summary>A boost that players own as a time: the cell with its end, and its picture.</summary>
    public sealed class BoostInventoryData : ISerialized
    {
        public BoostInventoryData() { }

        public BoostInventoryData(string rowSet, string rowKey, string rowColumn, string sprite) =>
            (this.rowSet, this.rowKey, this.rowColumn, this.sprite) = (rowSet, rowKey, rowColumn, sprite);

        public string rowSet { get; private set; } = "";
        public string rowKey { get; private set; } = "";
        public string rowColumn { get; private set; } = "";
        public string sprite { get; private set; } = "";

        /// <summary>
        /// Read from the player's rows at each access, so it follows changes; 0 when the player has
        /// no such row.
        /// </summary>
        internal int EndTime => Game.Me!.getRowSet(rowSet).get(rowKey)?.getInt(rowColumn) ?? 0;

        public Map Serialize() => new() { ["row_set"] = rowSet, ["row_key"] = rowKey, ["row_column"] = rowColumn, ["sprite"] = sprite };

        public void Deserialize(Map serializedObject) =>
            (rowSet, rowKey, rowColumn, sprite) =
            (Text(serializedObject, "row_set"), Text(serializedObject, "row_key"), Text(serializedObject, "row_column"), Text(serializedObject, "sprite"));

        static string Text(Map map, string key) => Values.Text(map.GetValueOrDefault(key));
    }
}
