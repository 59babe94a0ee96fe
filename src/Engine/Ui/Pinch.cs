using System.Numerics;

namespace Engine;

/// <summary>How two fingers moved since the last frame: their middle, and their distance then and now.</summary>
public readonly record struct Pinch(Vector2 Center, float Before, float Distance)
{
    /// <summary>Above 1 when the fingers spread.</summary>
    public float Scale => Before > 0 ? Distance / Before : 1;
}
