using System.Numerics;

namespace Engine;

/// <summary>One of many. Places are in the object's space, or in the world's.</summary>
struct Particle
{
    public Vector2 Position, Speed;
    public float Age, Life, Size, Angle, Spin, Tumble, TumbleSpeed;
    public Color Color;
    public int Picture;
}
