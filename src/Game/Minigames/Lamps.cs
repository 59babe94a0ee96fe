namespace Ridar;

/// <summary>Lamps around what can be won. Of so many that follow each other one is on, and after a while it is the next.</summary>
public sealed class Lamps : Component
{
    const float Dim = 0.3f, CheerTime = 1.6f;

    [Field] List<Image> _lamps;
    [Field] int _each = 2;

    /// <summary>Seconds from one to the next; 0 where all stay on.</summary>
    [Field] float _interval = 1, _cheerInterval = 0.2f;

    double _next, _cheersUntil;
    int _shift;

    /// <summary>Lets them run faster for a moment.</summary>
    public void Cheer() => _cheersUntil = Clock.Now + CheerTime;

    /// <summary>They go on one after the other.</summary>
    public Sequence LightUp(float interval)
    {
        Sequence lighting = new Sequence().Owner(this);
        foreach (Image lamp in _lamps)
        {
            lamp.Color = lamp.Color.WithAlpha(Dim);
            _ = lighting.AppendInterval(interval).Append(() => lamp.Color = lamp.Color.WithAlpha(1));
        }
        return lighting;
    }

    protected override void Update()
    {
        if (_interval == 0 || Clock.Now < _next)
            return;
        _next = Clock.Now + (Clock.Now < _cheersUntil ? _cheerInterval : _interval);
        _shift++;
        for (int i = 0; i < _lamps.Count; i++)
            _lamps[i].Color = _lamps[i].Color.WithAlpha((i + _shift) % _each == 0 ? 1 : Dim);
    }
}
