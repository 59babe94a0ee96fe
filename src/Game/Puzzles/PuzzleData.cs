namespace Ridar;

/// <summary>A puzzle's picture and the pieces that it is cut into, as a row of the table "puzzles" has them.</summary>
public sealed class PuzzleData : ISerialized
{
    string _puzzleSprite = "", _puzzleSpriteOverride = "";

    public string name { get; private set; } = "";
    public PuzzleSizeData puzzleSizeData { get; private set; } = new();
    public string puzzleSpriteAddress => _puzzleSpriteOverride.Length > 0 ? _puzzleSpriteOverride : _puzzleSprite;
    public int sizeX => puzzleSizeData.x;
    public int sizeY => puzzleSizeData.y;

    /// <summary>The puzzle of an episode, or of an event; null when the node has none.</summary>
    public static PuzzleData? Of(ExchangeNode node)
    {
        if (!node.typeRow.hasColumn("puzzle") || TypeSelect.Select("puzzles", node.typeRow.getInt("puzzle")) is not { } row)
            return null;
        PuzzleData data = new();
        data.Deserialize(row.columns);
        data.setPuzzleSpriteOverride(OverrideFor(node));
        return data;
    }

    /// <summary>Empty for all but events whose theme has a picture of its own.</summary>
    static string OverrideFor(ExchangeNode node)
    {
        if (node.typeTableName != "event_puzzles" || node.parent is not { } group ||
            TypeSelect.Select("event_bingo_groups")?.firstWith("puzzle_group_id", Values.Text(group.typeId)) is not { } room)
            return "";
        int theme = Math.Max(1, Game.Me!.getRowSet("event_bingo_groups").getOrCreate(room.id).getInt("theme"));
        return TypeSelect.Select(room.getString("theme_table"), theme) is { } look && look.hasColumn("puzzle_sprite_override") ? look.getString("puzzle_sprite_override") : "";
    }

    /// <summary>The picture that rounds in the rooms of a place bring pieces of; null when there is none, or all of it was won.</summary>
    public static ExchangeNode? Sought(ExchangeNode place) =>
        place.typeTableName == "event_bingo_groups" ? EventPuzzles.Current(place) : place.claimed && place.maxClaims != -1 ? null : place;

    /// <summary>How many pieces of it a round with so many cards brings.</summary>
    public static int PiecesIn(ExchangeNode room, int cards) => Sought(room.parent!) != null &&
        TypeSelect.Select("bingo_room_payouts", room.typeRow.getInt("bingo_room_payouts")) is { } payouts && payouts.hasColumn("puzzle_pieces_available")
            ? (int)payouts.runFunction("puzzle_pieces_available", cards) : 0;

    public void Deserialize(Map serializedObject)
    {
        name = serializedObject.GetValueForKey("name", "");
        _puzzleSprite = serializedObject.GetValueForKey("puzzle_sprite", "");
        puzzleSizeData = new();
        if (TypeSelect.Select("puzzle_sizes", serializedObject.GetValueForKey("size", 0)) is { } size)
            puzzleSizeData.Deserialize(size.columns);
    }

    public Map Serialize() => new() { ["name"] = name, ["puzzle_sprite"] = _puzzleSprite, ["size"] = puzzleSizeData.Serialize() };

    /// <summary>Another picture on the same pieces.</summary>
    public void setPuzzleSpriteOverride(string address) => _puzzleSpriteOverride = address;

    /// <summary>The number of a piece, counted down the first column and on in the next.</summary>
    public int mapPuzzleIndex(int x, int y) => x * sizeY + y;

    /// <summary>A single piece of the picture, with its knobs.</summary>
    public Picture? pieceSprite(int index) => Helpers.Create<Picture>(puzzleSpriteAddress)?.Cut(PuzzleOutlines.Of(sizeX, sizeY).Pieces[index]);
}
