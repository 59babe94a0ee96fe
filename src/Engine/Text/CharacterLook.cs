using System.Numerics;

namespace Engine;

/// <summary>How one character differs from the rest of its text: what animations of letters change.</summary>
public record struct CharacterLook()
{
    internal static readonly CharacterLook Plain = new();

    /// <summary>Away from its place in the text, with y pointing up.</summary>
    public Vector2 Offset;

    public Vector2 Scale = Vector2.One;

    /// <summary>In degrees, counter-clockwise.</summary>
    public float Angle;

    /// <summary>What it turns and grows around, in parts of its rectangle.</summary>
    public Vector2 Pivot = new(0.5f);

    public float Alpha = 1;

    /// <summary>In place of the colour or gradient that the text has there.</summary>
    public Color? Color;
}
