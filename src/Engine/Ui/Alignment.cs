using System.Numerics;

namespace Engine;

/// <summary>Where contents gather when there is more room than they need.</summary>
public enum Alignment { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }

static class AlignmentParts
{
    /// <summary>How much of the spare room goes to the left of and above the contents: 0, a half or 1.</summary>
    public static Vector2 Before(this Alignment align) => new((int)align % 3 / 2f, (int)align / 3 / 2f);

    public static Alignment Mirrored(this Alignment align) => align + 2 - (int)align % 3 * 2;
}
