namespace Ridar;

/// <summary>
/// How fast all tweens run, for players in a hurry and for windows that must not be hurried. Of several wishes the latest counts
/// that was not taken back: <c>Action release = TweenSpeed.Set(2);</c>
/// </summary>
public static class TweenSpeed
{
    sealed record Wish(float Speed);

    static readonly List<Wish> _wishes = [];

    static TweenSpeed() => Statics.OnReset(_wishes.Clear);

    public static Action Set(float speed)
    {
        var wish = new Wish(speed);
        _wishes.Add(wish);
        Apply();
        return () =>
        {
            _wishes.RemoveAll(other => ReferenceEquals(other, wish));
            Apply();
        };
    }

    static void Apply() => Tweens.Speed = _wishes.Count > 0 ? _wishes[^1].Speed : 1;
}
