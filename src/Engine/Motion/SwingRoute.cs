using System.Numerics;

namespace Engine;

/// <summary>Away from the start and back to it in ever smaller swings. The easing shapes each swing, not the whole.</summary>
abstract class SwingRoute(float seconds, int vibrations) : Route<Vector3>
{
    readonly int swings = Math.Max(2, (int)(vibrations * seconds));
    Vector3 start;

    protected int Swings => swings;

    public override bool IsRound => true;

    public override void Begin(Vector3 start, Vector3 end) => this.start = start;

    /// <summary>How far away the swing of that number ends; the last one, at <see cref="Swings"/>, ends at the start.</summary>
    protected abstract Vector3 Turn(int swing);

    public override Vector3 At(float t, in Easer easer)
    {
        // Each swing takes a little longer than the one before: swing n ends at n (n + 1) parts of the whole.
        float parts = Math.Clamp(t, 0, 1) * swings * (swings + 1);
        int swing = Math.Min(swings, 1 + (int)((MathF.Sqrt(1 + 4 * parts) - 1) / 2));
        float from = swing * (swing - 1), share = (parts - from) / (2 * swing);
        Vector3 a = swing == 1 ? default : Turn(swing - 1), b = swing == swings ? default : Turn(swing);
        return start + Vector3.Lerp(a, b, easer.At(share));
    }

    protected override Vector3 At(float share) => throw new NotSupportedException();
}
