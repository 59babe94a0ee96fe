namespace Ridar;

/// <summary>Shows pictures one after another on the image beside it, over and over.</summary>
public sealed class SimpleSpriteAnimatorUI : Component
{
    /// <summary>Seconds for each picture.</summary>
    [Field] float _time = 1;
    [Field] List<Picture> _sprites = [];

    /// <summary>Seconds for which the last one stays longer.</summary>
    [Field] float _delayBetweenCycles;

    int _spriteIndex;
    double _next;
    bool _running;

    /// <summary>Goes on with the picture after the one that was shown last.</summary>
    public void startAnimation()
    {
        if (_running)
            return;
        _running = true;
        _next = Clock.Now;
        Update();
    }

    public void stopAnimation() => _running = false;

    protected override void OnEnable() => startAnimation();

    protected override void OnDisable() => stopAnimation();

    protected override void Update()
    {
        if (!_running || _sprites.Count == 0 || Clock.Now < _next - 1e-4)
            return;
        Get<Image>()?.Picture = _sprites[_spriteIndex];
        _spriteIndex = (_spriteIndex + 1) % _sprites.Count;
        _next += _time + (_spriteIndex == 0 ? _delayBetweenCycles : 0);
    }
}
