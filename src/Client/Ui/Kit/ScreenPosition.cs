using System.Numerics;

namespace Ridar;

/// <summary>
/// A place on the screen, told by whatever is at hand: an object or a component, which it follows, a point, or the name or path of
/// an object, also several of them as a JSON list, of which the first that is there counts. What tells nothing is where rewards
/// land that have no counter.
/// </summary>
public sealed class ScreenPosition
{
    readonly Vector3 _raw;
    readonly bool _useDefault;
    SceneObject? _transform;

    public ScreenPosition(object? o)
    {
        switch (o)
        {
            case Vector3 point: _raw = point; return;
            case SceneObject target: _transform = target; return;
            case Component component: _transform = component.Object; return;
            case string text: _transform = Find(text.StartsWith('[') ? Json.ParseList(text)?.ConvertAll(Values.Text) ?? [] : [text]); break;
        }
        _useDefault = _transform == null;
    }

    /// <summary>The middle of what it follows, wherever that is by now.</summary>
    public Vector3 position
    {
        get
        {
            if (_useDefault && !Exists(_transform))
                _transform = Find(Helpers.settingListString("atob_recevier_default"));
            return _transform is { } o ? new(o.ToWorld(o.Rect.Center), o.WorldPosition.Z) : _raw;
        }
    }

    public static ScreenPosition Create(object? o) => o as ScreenPosition ?? new(o);

    static SceneObject? Find(List<string> names)
    {
        foreach (string name in names)
            if (Helpers.findByPath(name) is { } found)
                return found;
        return null;
    }
}
