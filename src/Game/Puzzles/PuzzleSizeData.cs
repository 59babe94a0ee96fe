namespace Ridar;

/// <summary>The grid that a puzzle is cut by, as a row of the table "puzzle_sizes" has it.</summary>
public sealed class PuzzleSizeData : ISerialized
{
    public string name { get; private set; } = "";
    public int x { get; private set; } = -1;
    public int y { get; private set; } = -1;

    public void Deserialize(Map serializedObject)
    {
        name = serializedObject.GetValueForKey("name", "");
        x = serializedObject.GetValueForKey("x", 0);
        y = serializedObject.GetValueForKey("y", 0);
    }

    public Map Serialize() => new() { ["name"] = name, ["x"] = x, ["y"] = y };
}
