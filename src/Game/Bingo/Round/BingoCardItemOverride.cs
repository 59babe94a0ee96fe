/*
 * Holds the asset paths and texts of one card item, each taken from the given data or else from
 * the item's row in bingo_card_items. The constructor fills them through Deserialize, and
 * Serialize writes them under the same keys but without the item id, which has to be kept
 * elsewhere to read them back.
 */
namespace Ridar;

/// <summary>Other looks and texts for a card item, by the theme of an event room or its shop.</summary>
public sealed class BingoCardItemOverride : ISerialized
{
    readonly int _cardItemId;

    public BingoCardItemOverride(int cardItemId, Map data)
    {
        _cardItemId = cardItemId;
        Deserialize(data);
    }

    public int cardItemId => _cardItemId;
    public string? prefabPath { get; private set; }
    public string? pregamePrefabPath { get; private set; }
    public string? pregameName { get; private set; }
    public string? multiplierKey { get; private set; }
    public string? multiplierSpritePath { get; private set; }
    public string? description { get; private set; }
    public string? descriptionMultiplier { get; private set; }

    /// <summary>What the data leaves open comes from the item itself.</summary>
    public void Deserialize(Map data)
    {
        // With id 0 there is no row to fall back on, so nothing is read and a new object's texts
        // stay null.
        if (_cardItemId == 0)
            return;
        TypeRow? item = TypeSelect.Select("bingo_card_items", _cardItemId);
        // A key that is present in data wins, whatever its value; a missing row or column gives an
        // empty string, not null.
        string? Text(string key) => data.TryGetValue(key, out object? given) ? Values.Text(given) : item?.hasColumn(key) == true ? item.getString(key) : "";
        prefabPath = Text("prefab");
        pregamePrefabPath = Text("pregame_prefab");
        pregameName = Text("pregame_name");
        multiplierKey = Text("multiplier_key");
        multiplierSpritePath = Text("multiplier_sprite");
        description = Text("description");
        descriptionMultiplier = Text("description_multiplier");
    }

    public Map Serialize() => new()
    {
        ["prefab"] = prefabPath,
        ["pregame_prefab"] = pregamePrefabPath,
        ["pregame_name"] = pregameName,
        ["multiplier_key"] = multiplierKey,
        ["multiplier_sprite"] = multiplierSpritePath,
        ["description"] = description,
        ["description_multiplier"] = descriptionMultiplier,
    };
}
