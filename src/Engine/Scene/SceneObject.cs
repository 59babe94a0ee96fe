using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A named thing in the scene: a place in the tree, a rectangle, and components that give it looks and behaviour.
/// It is live while it hangs below the scene's root and it and all above it are active; only then do its components run.
/// </summary>
public sealed partial class SceneObject : INamed<SceneObject>
{
    readonly List<SceneObject> _children = [];
    readonly List<Component> _components = [];
    bool _active = true, _survives, _sleeps;

    public SceneObject(string name = "", SceneObject? parent = null)
    {
        Name = name;
        if (parent != null)
            SetParent(parent);
    }

    public string Name { get; set; }
    public SceneObject? Parent { get; private set; }
    public IReadOnlyList<SceneObject> Children => _children;
    public IReadOnlyList<Component> Components => _components;

    // For per-frame code, which must neither copy nor box.
    internal ReadOnlySpan<SceneObject> ChildSpan => CollectionsMarshal.AsSpan(_children);
    internal ReadOnlySpan<Component> ComponentSpan => CollectionsMarshal.AsSpan(_components);

    /// <summary>The object's own switch. Off, the object and all below it are gone for the player, but keep their state.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value)
                return;
            _active = value;
            if (Parent is { IsLive: true })
                RefreshLive();
            Parent?.ChildrenChanged();
        }
    }

    /// <summary>Below the scene's root, with everything above it and itself active.</summary>
    public bool IsLive { get; private set; }

    /// <summary>Destroyed: no longer drawn, laid out or tapped. Its components are told at the end of the frame.</summary>
    public bool IsDestroyed { get; private set; }

    /// <summary>Far outside of the scroll window that it would be seen through, so that its components are not updated.</summary>
    internal bool IsAsleep { get; private set; }

    /// <summary>False once the components were told of the destruction. Ask through <see cref="Existence.Exists(SceneObject)"/>.</summary>
    internal bool IsGone { get; private set; }

    /// <summary>Keeps the object when the scene is loaded anew; it moves to the top of the tree for that.</summary>
    public bool Survives
    {
        get => _survives;
        set
        {
            _survives = value;
            if (value && Parent != Scene.Root)
                SetParent(Scene.Root, keepPlace: true);
        }
    }

    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is not { } parent || !parent._children.Remove(this))
                return;
            parent._children.Insert(Math.Clamp(value, 0, parent._children.Count), this);
            parent.ChildrenChanged();
        }
    }

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    public void MoveToBack() => SiblingIndex = 0;

    /// <summary>
    /// Hangs the object below another one, last among its siblings. It keeps its offsets to the new parent, or, with
    /// <paramref name="keepPlace"/>, its place, turn and size on the screen. Nothing brings a destroyed one back.
    /// </summary>
    public void SetParent(SceneObject? parent, bool keepPlace = false)
    {
        if (parent == Parent || IsDestroyed)
            return;
        for (SceneObject? above = parent; above != null; above = above.Parent)
            if (above == this)
                throw new InvalidOperationException($"'{Path}' cannot hang below itself: give it a parent outside its own tree.");

        var place = keepPlace ? WorldPlace.Of(this) : default;
        SceneObject? old = Parent;
        old?._children.Remove(this);
        Parent = parent;
        parent?._children.Add(this);
        _sleeps = false;
        RefreshSleep();
        RefreshSize();
        MarkMoved();
        if (keepPlace)
            place.Restore(this);
        old?.ChildrenChanged();
        parent?.ChildrenChanged();
        RefreshLive();
    }

    /// <summary>Names from the top of the tree, for messages.</summary>
    public string Path => Parent is null || Parent == Scene.Root ? Name : $"{Parent.Path}/{Name}";

    /// <summary>The object at a path of names below this one ("panel/message"), ".." going up; null when there is none.</summary>
    public SceneObject? Find(string path) => INamed<SceneObject>.Find(this, path);

    /// <summary>Whether this object is <paramref name="other"/> or hangs somewhere below it.</summary>
    public bool IsWithin(SceneObject other)
    {
        for (SceneObject? at = this; at != null; at = at.Parent)
            if (at == other)
                return true;
        return false;
    }

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    /// <summary>Adds a component that <paramref name="prepare"/> fills before it is told that it was created.</summary>
    public T Add<T>(Action<T> prepare) where T : Component, new()
    {
        var component = new T();
        prepare(component);
        return (T)Add(component);
    }

    public Component Add(Component component)
    {
        if (component.Object != null)
            throw new InvalidOperationException($"The {component} stays there: a component has one object.");
        component.Object = this;
        _components.Add(component);
        if (IsLive)
        {
            component.Create();
            component.Refresh();
        }
        return component;
    }

    /// <summary>The first component that is a <typeparamref name="T"/> (a class or an interface), or null.</summary>
    public T? Get<T>() where T : class
    {
        foreach (Component component in ComponentSpan)
            if (component is T found)
                return found;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The nearest one on this object or above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (SceneObject? at = this; at != null; at = at.Parent)
            if (at.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>The first one on this object or below it, in drawing order.</summary>
    public T? GetBelow<T>(bool inactiveToo = false) where T : class
    {
        if (Get<T>() is { } own)
            return own;
        foreach (SceneObject child in _children)
            if ((inactiveToo || child._active) && child.GetBelow<T>(inactiveToo) is { } found)
                return found;
        return null;
    }

    /// <summary>All on this object and below it, in drawing order.</summary>
    public List<T> GetAllBelow<T>(bool inactiveToo = false) where T : class
    {
        List<T> found = [];
        Collect(found, inactiveToo);
        return found;
    }

    void Collect<T>(List<T> found, bool inactiveToo) where T : class
    {
        foreach (Component component in _components)
            if (component is T match)
                found.Add(match);
        foreach (SceneObject child in _children)
            if (inactiveToo || child._active)
                child.Collect(found, inactiveToo);
    }

    /// <summary>Removes the object and all below it. It leaves the tree now; its components are told at the end of the frame.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        if (this == Scene.Root)
            throw new InvalidOperationException("The root of the scene stays. Destroy its children, or load another scene.");
        SceneObject? parent = Parent;
        if (parent?._children is [.., var last] siblings && last == this)
            siblings.RemoveAt(siblings.Count - 1); // the usual way to clear a list
        else
            parent?._children.Remove(this);
        MarkDestroyed();
        Scene.Bury(this);
        parent?.ChildrenChanged();
    }

    void MarkDestroyed()
    {
        IsDestroyed = true;
        Input.Forget(this);
        foreach (SceneObject child in _children)
            child.MarkDestroyed();
    }

    /// <summary>The end of a destroyed object: its components are disabled and destroyed, those below it first.</summary>
    internal void Finish()
    {
        if (IsGone)
            return;
        for (int i = _children.Count - 1; i >= 0; i--)
            _children[i].Finish();
        IsLive = false;
        for (int i = _components.Count - 1; i >= 0; i--)
            _components[i].Finish();
        IsGone = true;
        Parent = null;
    }

    internal void Drop(Component component) => _components.Remove(component);

    /// <summary>Keeps the calls of each frame from the whole tree below, or lets them through again.</summary>
    internal void Sleep(bool value)
    {
        _sleeps = value;
        RefreshSleep();
    }

    void RefreshSleep()
    {
        bool now = _sleeps || Parent is { IsAsleep: true };
        if (now == IsAsleep)
            return;
        IsAsleep = now;
        if (!now)
            foreach (Component component in _components)
                if (component.IsRunning)
                    Updates.Add(component);
        foreach (SceneObject child in _children)
            child.RefreshSleep();
    }

    /// <summary>Makes the root live before anything hangs below it.</summary>
    internal void MakeRoot() => IsLive = true;

    /// <summary>
    /// Brings the whole tree below this object in line with whether it is live. All new components are created before
    /// the first of them is enabled, so they can find each other.
    /// </summary>
    void RefreshLive()
    {
        bool live = _active && !IsGone && Parent is { IsLive: true };
        if (live == IsLive)
            return;
        SetLive(live);
        if (live)
            CreateAll();
        RefreshAll();
    }

    void SetLive(bool live)
    {
        IsLive = live;
        if (!live)
            Input.Forget(this);
        foreach (SceneObject child in _children)
            if (child._active)
                child.SetLive(live);
    }

    // Handlers may add, move and destroy things: the loops go on only where they still find what they have just called.
    void CreateAll()
    {
        for (int i = 0; i < _components.Count && IsLive && !IsDestroyed;)
        {
            Component component = _components[i];
            component.Create();
            if (i < _components.Count && _components[i] == component)
                i++;
        }
        for (int i = 0; i < _children.Count && IsLive && !IsDestroyed;)
        {
            SceneObject child = _children[i];
            if (child.IsLive)
                child.CreateAll();
            if (child.Parent != this && child.IsLive)
                child.RefreshAll(); // it has moved to where nobody else would
            if (i < _children.Count && _children[i] == child)
                i++;
        }
    }

    void RefreshAll()
    {
        for (int i = 0; i < _components.Count;)
        {
            Component component = _components[i];
            component.Refresh();
            if (i < _components.Count && _components[i] == component)
                i++;
        }
        for (int i = 0; i < _children.Count;)
        {
            SceneObject child = _children[i];
            if (child._active)
                child.RefreshAll();
            if (i < _children.Count && _children[i] == child)
                i++;
        }
    }

    void ChildrenChanged()
    {
        foreach (Component component in _components)
            if (component.Wants.HasFlag(Calls.Children))
                component.TellChildrenChanged();
    }

    public override string ToString() => Path;

    /// <summary>Where an object stands on the screen, kept while its parent changes.</summary>
    readonly struct WorldPlace(Vector3 position, float angle, Vector2 scale, Vector2 size)
    {
        public static WorldPlace Of(SceneObject o) => new(o.WorldPosition, o.WorldAngle, o.WorldScale, o.Size);

        public void Restore(SceneObject o)
        {
            o.Size = size;
            o.WorldPosition = position;
            o.Angle += angle - o.WorldAngle;
            var now = o.WorldScale;
            o.Scale = new(now.X == 0 ? o.Scale.X : o.Scale.X * scale.X / now.X, now.Y == 0 ? o.Scale.Y : o.Scale.Y * scale.Y / now.Y, o.Scale.Z);
        }
    }
}
