using System.Numerics;

namespace Ridar;

/// <summary>Light that flies off a card, in the colour of the boost that is played. Where it leaves the screen, the edge glows.</summary>
public sealed class BoostLevelParticleTrailCreator : Component
{
    const float GlowTime = 0.25f;

    [Field] SceneObject _startTransform;

    /// <summary>One for each level, from the first on.</summary>
    [Field] List<Color> _boostColors;
    [Field] Image? _topScreenGlow, _bottomScreenGlow;
    [Field] float _duration = 0.5f;

    Color _trailColor;

    public float duration => _duration;

    public void init(int boostLevel) => _trailColor = _boostColors[Math.Clamp(boostLevel, 1, _boostColors.Count) - 1];

    /// <param name="offset">It bends a little to one side or the other.</param>
    public Sequence animateBingoRoomTrail(SceneObject endTransform, bool offset) =>
        SharedParticleTrailBingoRoom.Make(_startTransform, endTransform, _trailColor, offset, () => screenGlow(endTransform)).animateTrail(_duration);

    public Sequence screenGlow(SceneObject endTransform)
    {
        if (_topScreenGlow == null || _bottomScreenGlow == null)
            return new();
        Rect screen = Scene.Root.Rect;
        float y = endTransform.WorldPosition.Y;
        Image? glow = y < screen.Bottom ? _bottomScreenGlow : y > screen.Top ? _topScreenGlow : null;
        return glow == null ? new() : new Sequence().Owner(this).Append(glow.FadeTo(1, GlowTime)).AppendInterval(GlowTime).Append(glow.FadeTo(0, GlowTime));
    }

    protected override void OnDestroy() => Tweens.Kill(this);
}
