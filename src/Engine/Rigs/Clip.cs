namespace Engine;

/// <summary>
/// Changes of objects and their components over time, for a <see cref="ClipPlayer"/> above them. How the files are written
/// stands in the README beside this class.
/// </summary>
public sealed class Clip : IAsset<Clip>
{
    readonly ClipLine[] _lines;

    Clip(string name, ClipLine[] lines)
    {
        Name = name;
        this._lines = lines;
    }

    public string Name { get; }

    /// <summary>In seconds.</summary>
    public float Length { get; private init; }

    public bool Loops { get; private init; }

    internal (float Time, string Name)[] Events { get; private init; } = [];

    static string IAsset<Clip>.Folder => "clips";
    static string[] IAsset<Clip>.Endings => [".json"];

    public static Clip Placeholder { get; } = new("placeholder", []);

    public static Clip Load(string name, Stream file)
    {
        JsonPart whole = JsonPart.Read(name, file);
        float end = 0;
        List<ClipLine> lines = [];
        (float Time, string)[] events = [];
        foreach (JsonPart part in whole.Members)
            if (part.Name is "events")
                end = Math.Max(end, (events = Track.Events(part))[^1].Time);
            else if (part.Name is not ("length" or "loop"))
            {
                ClipLine line = ClipLine.Read(part);
                lines.Add(line);
                end = Math.Max(end, line.End);
            }
        return new(name, [.. lines]) { Length = Track.Length(whole, end), Loops = whole.Get("loop")?.Truth ?? false, Events = events };
    }

    /// <summary>Finds everything that the clip changes below an object. What is missing there is reported and left out.</summary>
    internal ClipTarget[] Bind(SceneObject top)
    {
        List<ClipTarget> targets = new(_lines.Length);
        foreach (ClipLine line in _lines)
            try { targets.Add(line.Bind(top)); }
            catch (AssetException error) { Log.Error(error.Message); }
        return [.. targets];
    }

    public override string ToString() => Name;
}
