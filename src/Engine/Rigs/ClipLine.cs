/*
 * Turns one member of a clip's JSON into a path, a setter and keyed values, and later ties them to
 * a live object. Read splits the member's name and picks the setter; the constructor then parses
 * the values, so a faulty value shows while the clip loads. Bind searches the scene and hands back
 * a ClipTarget, while the line itself keeps no scene object and can be bound again.
 */
using System.Numerics;

namespace Engine;

/// <summary>One line of a clip: where something changes, and how.</summary>
sealed class ClipLine
{
    // What objects have of their own, beside the fields of their components.
    static readonly Dictionary<string, (Type Type, Delegate Write)> _own = new()
    {
        ["offset"] = (typeof(Vector2), static (object o, Vector2 v) => { ((SceneObject)o).Offset = v; }),
        ["size"] = (typeof(Vector2), static (object o, Vector2 v) => { ((SceneObject)o).Size = v; }),
        ["scale"] = (typeof(Vector2), static (object o, Vector2 v) => { ((SceneObject)o).Scale = new(v, 1); }),
        ["angle"] = (typeof(float), static (object o, float v) => { ((SceneObject)o).Angle = v; }),
        ["angles"] = (typeof(Vector3), static (object o, Vector3 v) => { ((SceneObject)o).Angles = v; }),
        ["active"] = (typeof(bool), static (object o, object? v) => { ((SceneObject)o).Active = (bool)v!; }),
    };

    readonly JsonPart _part;
    readonly string _path;
    readonly Type? _component;
    readonly Type _type;
    /// <summary>
    /// Takes the value in its own type where Flows holds for _type, such as Action&lt;object,
    /// float&gt;, and as a plain object otherwise. The casts in Bind and in ClipTarget rely on
    /// this.
    /// </summary>
    readonly Delegate _write;
    readonly Track? _track;
    readonly (float Time, object? Value)[] _steps = [];

    ClipLine(JsonPart part, string path, Type? component, Type type, Delegate write)
    {
        (this._part, this._path, this._component, this._type, this._write) = (part, path, component, type, write);
        if (Flows(type))
            _track = type == typeof(Color) ? Track.OfColors(part)
                : type == typeof(Vector2) ? Track.OfNumbers(part, 2, alike: true)
                : type == typeof(Vector3) ? Track.OfNumbers(part, 3, alike: true)
                : Track.OfNumbers(part, 1);
        else
            _steps = Array.ConvertAll(Track.Moments(part), m => (m.Time, Read(string.Join(' ', m.Words))));
    }

    /// <summary>
    /// Uses _type and _part, so the constructor has to assign them before it converts the steps.
    /// </summary>
    object? Read(string text) => FieldType.Of(_type).Read(new Planner(new()), new Given(text, _part.File, _part.Line)).Make(default);

    /// <summary>Whether there is anything between two values of a type.</summary>
    static bool Flows(Type type) => type == typeof(float) || type == typeof(double) || type == typeof(int)
        || type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Color);

    /// <summary>
    /// A line has either a track or steps. Steps need at least one moment, and the latest has to
    /// stand last.
    /// </summary>
    public float End => _track?.End ?? _steps[^1].Time;

    public static ClipLine Read(JsonPart part)
    {
        // 'panel/title Text.color' gives the path 'panel/title' and the target 'Text.color'. A
        // second space makes three words and is refused, so a path can't contain spaces.
        string[] words = part.Name.Split(' ');
        if (words.Length != 2)
            throw part.Wrong($"'{part.Name}' should be 'length', 'loop', 'events', or an object and what changes, such as 'panel scale' or 'panel/title Text.color'");
        int dot = words[1].IndexOf('.');
        if (dot < 0)
            return _own.TryGetValue(words[1], out (Type Type, Delegate Write) known)
                ? new(part, words[0], null, known.Type, known.Write)
                : throw part.Wrong($"an object has no '{words[1]}'{Hint.Closest(words[1], _own.Keys)}; " +
                    $"expected {string.Join(", ", _own.Keys)}, or a component and its field, such as 'Text.color'");

        string name = words[1][..dot], member = words[1][(dot + 1)..];
        Type component = Classes.Find(name, typeof(Component))
            ?? throw part.Wrong($"there is no component '{name}'{Hint.Closest(name, Classes.All(typeof(Component)).Select(static c => c.Name))}");
        Fields fields = Fields.Of(component);
        Field field = fields.Find(member) ?? throw part.Wrong($"{name} has no field '{member}'{Hint.Closest(member, fields.Names)}");
        return new(part, words[0], component, field.Type, Flows(field.Type) ? field.Writer : field.Set);
    }

    public ClipTarget Bind(SceneObject top)
    {
        SceneObject at = top.Find(_path) ?? throw _part.Wrong($"there is no object '{_path}' below '{top.Path}'");
        // Takes the first component that is of the type or derives from it.
        object owner = _component == null ? at
            : at.Components.FirstOrDefault(_component.IsInstanceOfType) ?? throw _part.Wrong($"'{at.Path}' has no {_component.Name}");
        return _track != null ? ClipTarget.Follow(_type, owner, _write, _track)
            : new ClipTarget.Stepping(owner, (Action<object, object?>)_write, _steps);
    }
}
