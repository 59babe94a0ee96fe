using System.Numerics;

namespace Ridar;

/// <summary>Things that float where they burst out, and what sends them on.</summary>
public sealed class FloatingAtoBSequence
{
    readonly Sequence _startSequence, _finalSequence;
    readonly List<SceneObject> _floatingImages;
    bool _hasBurst;

    internal FloatingAtoBSequence(Sequence startSequence, List<SceneObject> floatingImages, Vector3 start, ScreenPosition target, float duration)
    {
        (_startSequence, _floatingImages) = (startSequence, floatingImages);
        _finalSequence = new Sequence().Append(() =>
        {
            foreach (SceneObject thing in floatingImages)
                if (Exists(thing))
                    ABAnimation.bezierTweenTransform(thing, duration, start, target).OnEnd(thing.Destroy);
        }).AppendInterval(duration).Pause();
    }

    /// <summary>The flight to the target, which waits to be triggered.</summary>
    public Sequence finalSequence => _finalSequence;

    /// <summary>Sends them on, as soon as all have burst out.</summary>
    public Sequence triggerFinalAnimation()
    {
        Follow();
        return _finalSequence;

        async void Follow()
        {
            await _startSequence;
            playFinalAnimation();
        }
    }

    public void playFinalAnimation()
    {
        if (_hasBurst)
            return;
        _hasBurst = true;
        foreach (SceneObject thing in _floatingImages)
            Tweens.Kill(thing);
        _finalSequence.Play();
    }
}
