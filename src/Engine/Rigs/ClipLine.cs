using System.Numerics;

namespace Engine;

/// <summary>One line of a clip: where something changes, and how.</summary>
sealed class ClipLine
{
    // What objects have of their own, beside the fields of their components.
    static readonly Dictionary<string, (Type Type, Delegate Write)> own = new()
    {
        ["offset"] = (typeof(Vector2), static (object o, Vector2 v) => { ((SceneObject)o).Offset = v; }),
        ["size"] = (typeof(Vector2), static (object o, Vector2 v) => { ((SceneObject)o).Size = v; }),
        ["scale"] = (typeof(Vector2), static (object o, Vector2 v) => { ((SceneObject)o).Scale = new(v, 1); }),
        ["angle"] = (typeof(float), static (object o, float v) => { ((SceneObject)o).Angle = v; }),
        ["angles"] = (typeof(Vector3), static (object o, Vector3 v) => { ((SceneObject)o).Angles = v; }),
        ["active"] = (typeof(bool), static (object o, object? v) => { ((SceneObject)o).Active = (bool)v!; }),
    };

    readonly JsonPart part;
    readonly string path;
    readonly Type? component;
    readonly Type type;
    readonly Delegate write;
    readonly Track? track;
    readonly (float Time, object? Value)[] steps = [];

    ClipLine(JsonPart part, string path, Type? component, Type type, Delegate write)
    {
        (this.part, this.path, this.component, this.type, this.write) = (part, path, component, type, write);
        if (Flows(type))
            track = type == typeof(Color) ? Track.OfColors(part)
                : type == typeof(Vector2) ? Track.OfNumbers(part, 2, alike: true)
                : type == typeof(Vector3) ? Track.OfNumbers(part, 3, alike: true)
                : Track.OfNumbers(part, 1);
        else
            steps = Array.ConvertAll(Track.Moments(part), m => (m.Time, Read(string.Join(' ', m.Words))));
    }

    object? Read(string text) => FieldType.Of(type).Read(new Planner(new()), new Given(text, part.File, part.Line)).Make(default);

    /// <summary>Whether there is anything between two values of a type.</summary>
    static bool Flows(Type type) => type == typeof(float) || type == typeof(double) || type == typeof(int)
        || type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Color);

    public float End => track?.End ?? steps[^1].Time;

    public static ClipLine Read(JsonPart part)
    {
        string[] words = part.Name.Split(' ');
        if (words.Length != 2)
            throw part.Wrong($"'{part.Name}' should be 'length', 'loop', 'events', or an object and what changes, such as 'panel scale' or 'panel/title Text.color'");
        int dot = words[1].IndexOf('.');
        if (dot < 0)
            return own.TryGetValue(words[1], out (Type Type, Delegate Write) known)
                ? new(part, words[0], null, known.Type, known.Write)
                : throw part.Wrong($"an object has no '{words[1]}'{Hint.Closest(words[1], own.Keys)}; expected {string.Join(", ", own.Keys)}, or a component and its field, such as 'Text.color'");

        string name = words[1][..dot], member = words[1][(dot + 1)..];
        Type component = Classes.Find(name, typeof(Component))
            ?? throw part.Wrong($"there is no component '{name}'{Hint.Closest(name, Classes.All(typeof(Component)).Select(static c => c.Name))}");
        Fields fields = Fields.Of(component);
        Field field = fields.Find(member) ?? throw part.Wrong($"{name} has no field '{member}'{Hint.Closest(member, fields.Names)}");
        return new(part, words[0], component, field.Type, Flows(field.Type) ? field.Writer : field.Set);
    }

    public ClipTarget Bind(SceneObject top)
    {
        SceneObject at = top.Find(path) ?? throw part.Wrong($"there is no object '{path}' below '{top.Path}'");
        object owner = component == null ? at
            : at.Components.FirstOrDefault(component.IsInstanceOfType) ?? throw part.Wrong($"'{at.Path}' has no {component.Name}");
        return track != null ? ClipTarget.Follow(type, owner, write, track)
            : new ClipTarget.Stepping(owner, (Action<object, object?>)write, steps);
    }
}
