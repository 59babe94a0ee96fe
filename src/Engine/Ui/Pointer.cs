using System.Numerics;

namespace Engine;

/// <summary>
/// The mouse or a finger, as handlers get it. There is one for each, kept and reused, so read it while you are called.
/// All places are in world units.
/// </summary>
public sealed class Pointer
{
    internal Pointer(int id) => Id = id;

    /// <summary>0 for the mouse, fingers count from 1.</summary>
    public int Id { get; }

    public Vector2 Position { get; internal set; }

    /// <summary>How far it moved since the last event.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Where it was pressed.</summary>
    public Vector2 PressedAt { get; internal set; }

    public bool IsDown { get; internal set; }

    /// <summary>What lies under it now.</summary>
    public SceneObject? Over { get; internal set; }
}
