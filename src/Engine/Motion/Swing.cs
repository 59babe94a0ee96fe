using System.Numerics;

namespace Engine;

/// <summary>Sways an object in ever smaller swings, and leaves it as it was. The easing shapes each swing, not the whole.</summary>
/// <param name="way">What of the object sways.</param>
abstract class Swing : RunningTween
{
    readonly SceneObject _of;
    readonly Func<Vector3, Sway> _way;
    Sway _added;

    protected Swing(SceneObject of, Func<Vector3, Sway> way, float seconds, int vibrations)
    {
        Target = this._of = of;
        this._way = way;
        Duration = Time(seconds);
        Easer = Usual;
        Swings = Math.Max(2, (int)(vibrations * seconds));
    }

    protected int Swings { get; }

    /// <summary>How far away the swing of that number ends; the last one, at <see cref="Swings"/>, ends where it all began.</summary>
    protected abstract Vector3 Turn(int swing);

    Vector3 After(float t)
    {
        // Each swing takes a little longer than the one before: swing n ends at n (n + 1) parts of the whole.
        float parts = t * Swings * (Swings + 1);
        int swing = Math.Min(Swings, 1 + (int)((MathF.Sqrt(1 + 4 * parts) - 1) / 2));
        float from = swing * (swing - 1), share = (parts - from) / (2 * swing);
        Vector3 a = swing == 1 ? default : Turn(swing - 1), b = swing == Swings ? default : Turn(swing);
        return Vector3.Lerp(a, b, Easer.At(share));
    }

    void Add(Sway sway)
    {
        _of.Sway += sway - _added;
        _added = sway;
    }

    protected override void Begin() { }

    protected override long NextInside(bool forward) => forward ? Duration : 0;

    protected override bool MoveInside(long to, bool fire)
    {
        if (!IsDead)
            Add(to > 0 && to < Duration ? _way(After((float)((double)to / Duration))) : default);
        return true;
    }

    protected override void Leave(bool beforeStart) { }

    public override void SetRelative() { } // it is

    public override void Kill()
    {
        Add(default);
        base.Kill();
    }

    public override void Recycle() { }
}
