using System.Numerics;

namespace Ridar;

/// <summary>
/// The last balls: each new one comes in large, the others move on, the oldest leaves. Ridar says what it is. They lie in a row or
/// in a column, as the rectangle has room.
/// </summary>
public sealed class AnimatedBingoBallsCalled : Component
{
    const int ColumnSize = 15;
    const float LargestShare = 0.7f, LargestPart = 0.42f, Spacing = 0.1f;

    [Field] MonoTray2 _ballAnchorsTray, _ballsCalledTray;

    /// <summary>Where balls come in, and where they leave.</summary>
    [Field] SceneObject _ballCallAnchorTop, _ballCallAnchorBottom;
    [Field] int _ballsOnScreenMax = 6;

    /// <summary>How balls of the race look that bring more.</summary>
    [Field] Picture? _skelpinSpriteOverride;

    readonly List<SceneObject> _ballCallAnchors = [];
    readonly List<VuzavoviBingoBallCalled> _ballVuzavovis = [];
    int _sequence;

    protected override void OnCreate()
    {
        _ballAnchorsTray.clear();
        _ballsCalledTray.clear();
        _ballCallAnchors.Add(_ballCallAnchorTop);
        for (int i = 0; i < _ballsOnScreenMax; i++)
            _ballCallAnchors.Add(_ballAnchorsTray.addDefaultVuzavovi());
        _ballCallAnchors.Add(_ballCallAnchorBottom);
        for (int i = 0; i <= _ballsOnScreenMax; i++)
            _ballVuzavovis.Add(_ballsCalledTray.addDefaultVuzavovi<VuzavoviBingoBallCalled>());
        OnResize();
    }

    public static string LetterOf(int number) => number is >= 1 and <= 5 * ColumnSize ? "BINGO".Substring((number - 1) / ColumnSize, 1) : "";

    public void animateBallCallEvent(int number)
    {
        _sequence++;
        VuzavoviBingoBallCalled ball = _ballVuzavovis[^1];
        _ballVuzavovis.RemoveAt(_ballVuzavovis.Count - 1);
        _ballVuzavovis.Insert(0, ball);
        ball.Object.MoveToFront();
        ball.setupCalledBall(number, Skelpin.countsRound && Skelpin.checkBonusBalls(number) ? _skelpinSpriteOverride : null);
        ball.animateIn(_ballCallAnchors[0]);
        for (int i = 0; i < _ballVuzavovis.Count && i < _sequence; i++)
        {
            _ballVuzavovis[i].animateToNewPosition(_ballCallAnchors[i + 1]);
            if (i == _ballVuzavovis.Count - 1)
                _ballVuzavovis[i].animateOut();
            else if (i == _ballVuzavovis.Count - 2)
                _ballVuzavovis[i].animateLastBall();
        }
        SoundPlayer.PlaySound("bingo/ball", 0.4f);
        RidarVoice.Say(LetterOf(number), $"{number}-1");
    }

    /// <summary>The last ball is as large as it can be, while the others still have room beside it, in as many lines as let them be largest.</summary>
    protected override void OnResize()
    {
        if (_ballCallAnchors.Count == 0)
            return;
        Vector2 room = Object.Size;
        bool row = room.X > room.Y;
        float along = MathF.Max(room.X, room.Y), across = MathF.Min(room.X, room.Y);
        float large = MathF.Min(across, along * LargestPart), rest = along - large;
        int others = _ballsOnScreenMax - 1, lines = 1;
        float step = 0;
        for (int i = 1; i <= 3; i++)
            if (MathF.Min(MathF.Min(across / i, rest / ((others + i - 1) / i)), large * LargestShare) is var fits && fits > step * 1.05f)
                (lines, step) = (i, fits);
        int each = (others + lines - 1) / lines;
        float at = (along - large - each * step) / 2 + large / 2;
        Place(0, at, 0, large);
        Place(1, at, 0, large);
        at += large / 2 + step / 2;
        for (int i = 0; i <= others; i++)
            Place(i + 2, at + i / lines * step, (i % lines - (lines - 1) / 2f) * step, step * (1 - Spacing));
        for (int i = 0; i < _ballVuzavovis.Count && i < _sequence; i++)
            _ballVuzavovis[i].stay(_ballCallAnchors[i + 1]);

        void Place(int index, float at, float aside, float size)
        {
            SceneObject anchor = _ballCallAnchors[index];
            anchor.Size = new(size);
            anchor.Offset = row ? new(at - room.X / 2, -aside) : new(aside, room.Y / 2 - at);
        }
    }
}
