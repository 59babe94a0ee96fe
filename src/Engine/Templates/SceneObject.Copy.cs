namespace Engine;

public sealed partial class SceneObject
{
    /// <summary>The copy of this object, while it is being made.</summary>
    internal SceneObject? Twin { get; private set; }

    /// <summary>
    /// A copy of this object and all below it, with the present values of their template fields. References inside the
    /// tree point into the copy; whatever else the components keep starts afresh, and nobody listens to their events.
    /// </summary>
    public SceneObject Copy(SceneObject? parent = null)
    {
        SceneObject copy = CopyTree(null);
        CopyFields();
        ForgetTwins();
        if (parent != null)
            copy.SetParent(parent);
        return copy;
    }

    SceneObject CopyTree(SceneObject? parent)
    {
        var copy = new SceneObject(Name, parent)
        {
            AnchorMin = _anchorMin, AnchorMax = _anchorMax, Pivot = _pivot, Offset = _offset, SizeDelta = _sizeDelta,
            Angles = _angles, Scale = _scale, Active = _active,
        };
        copy._z = _z;
        Twin = copy;
        foreach (Component component in _components)
            component.Twin = copy.Add((Component)Fields.Of(component.GetType()).New(component.GetType()));
        foreach (SceneObject child in _children)
            child.CopyTree(copy);
        return copy;
    }

    void CopyFields()
    {
        foreach (Component component in _components)
        {
            foreach (Field field in Fields.Of(component.GetType()).All)
                field.Copy(component, component.Twin!);
            component.Twin!.Enabled = component.Enabled;
        }
        foreach (SceneObject child in _children)
            child.CopyFields();
    }

    void ForgetTwins()
    {
        Twin = null;
        foreach (Component component in _components)
            component.Twin = null;
        foreach (SceneObject child in _children)
            child.ForgetTwins();
    }
}
