using System.Numerics;

namespace Ridar;

/// <summary>A window that slides in when it opens and out again before it is gone.</summary>
public class MonoModalAnimated : MonoModal
{
    /// <summary>Lights that start together.</summary>
    public sealed class LightSetList
    {
        [Field] List<SceneObject> _lightList = [];

        public IReadOnlyList<SceneObject> lightList => _lightList;
    }

    /// <summary>The panel that slides.</summary>
    [Field] protected SceneObject? _modal;
    [Field] bool _animateOnMake = true;
    [Field] bool _animateOnClose = true;

    /// <summary>From above, or else from below.</summary>
    [Field] bool _animateFromTop = true;
    [Field] protected float _animationInDuration = 0.75f;
    [Field] protected float _animationOutDuration = 0.4f;
    [Field] protected AnimationEase _introEase = AnimationEase.EaseOutElasticSoft;
    [Field] protected AnimationEase _outroEase = AnimationEase.EaseIn1;

    /// <summary>In place of the sound that all windows have.</summary>
    [Field] protected Sound? _introSFX;

    /// <summary>Seconds after which the lights start.</summary>
    [Field] float _lightInsertPosition = 1;
    [Field] List<LightSetList> _lightSetList = [];

    Vector2 _targetPos, _enterPos;
    protected Sequence _lightSequence;

    /// <summary>The entry begins, and has ended.</summary>
    public Action? onIntro, afterIntro;

    public override void make()
    {
        base.make();
        if (_animateOnMake)
            playIntro();
    }

    public void playIntro() => intro();

    /// <summary>The entry, which runs from now on. Overrides add to what they get from here.</summary>
    protected virtual Sequence intro()
    {
        var sequence = new Sequence().Owner(this);
        if (_modal == null)
        {
            Log.Warning("No Modal Linked To Script");
            return sequence;
        }
        float height = CanvasManager.SizeDelta.Y * 1.25f;
        _targetPos = _modal.Offset;
        _enterPos = _targetPos with { Y = _targetPos.Y + (_animateFromTop ? height : -height) - 100 };
        _modal.Offset = _enterPos;
        return sequence
            .AppendSound(_introSFX ?? Assets.Get<Sound>("kit/window-in"))
            .Append(_modal.OffsetTo(_targetPos, _animationInDuration).Ease(_introEase))
            .Insert(_lightInsertPosition, animateLightSets)
            .Insert(0, () => onIntro?.Invoke())
            .Append(afterIntroAnimation);
    }

    /// <summary>The way out, at whose end the window is gone.</summary>
    protected virtual Sequence outro()
    {
        _lightSequence.Kill();
        var sequence = new Sequence().Owner(this);
        if (_modal == null)
        {
            closeNoAnimation();
            return sequence;
        }
        sequence.AppendSound("kit/window-out").Append(_modal.OffsetTo(_enterPos, _animationOutDuration).Ease(_outroEase));
        if (blocker != null)
            sequence.Join(blocker.fadeBlocker(_animationOutDuration));
        return sequence.Append(closeNoAnimation);
    }

    public override void close()
    {
        if (IsClosed)
            return;
        if (!_animateOnClose || !Object.Active)
        {
            closeNoAnimation();
            return;
        }
        interactabilityPause(0); // what is leaving can't be tapped once more
        if (!OpenModals.Contains(this))
        {
            outro();
            return;
        }
        LeaveFullscreen();
        Game.WaitOneFrame(() =>
        {
            if (!IsClosed)
                outro();
        });
    }

    /// <summary>Closes at once.</summary>
    public virtual void forceClose() => closeNoAnimation();

    public void closeNoAnimation() => base.close();

    /// <summary>What the lights of a set do. Overrides return a sequence of their own.</summary>
    protected virtual Sequence animateLightList(IReadOnlyList<SceneObject> lights) => _lightSequence = new Sequence().Owner(this);

    public void animateLightSets()
    {
        foreach (LightSetList set in _lightSetList)
            animateLightList(set.lightList);
    }

    public void resetLightsSets()
    {
        foreach (LightSetList set in _lightSetList)
            resetLights(set.lightList);
    }

    public void resetLights(IReadOnlyList<SceneObject> lights)
    {
        foreach (SceneObject light in lights)
            light.Active = false;
    }

    /// <summary>Overrides call this too.</summary>
    protected virtual void afterIntroAnimation() => afterIntro?.Invoke();

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }
}
