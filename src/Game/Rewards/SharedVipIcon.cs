/*
 * Makes the badge for the player's VIP tier and animates it on and off the screen. CreateInstance
 * builds it from the prefab and picks the picture; animateIn then slides it from the off-screen
 * anchor to the on-screen one, with flash, ray and sparks on the way and glint at the end.
 * animateOut shrinks it and, unless told otherwise, destroys it.
 */
namespace Ridar;

/// <summary>The badge of the player's VIP tier, which takes VIP points in.</summary>
public sealed class SharedVipIcon : MonoStateMachine
{
    const float GlintTime = 0.3f;

    [Field] SceneObject _rectTransform, _onScreenAnchor, _offScreenAnchor;
    [Field] Image _icon;
    [Field] Particles _sparkBurstEnter;
    [Field] Image _godRay;

    /// <summary>Sweeps over the badge from one place to the other.</summary>
    [Field] SceneObject _glintTransform, _glintEndAnchor, _glintStartAnchor;
    [Field] Image _glintSparkle;
    [Field] AtoBReceiverAnimator _atob;
    [Field] AnimationEase _animateInEase = AnimationEase.EaseOutElasticSoft;

    /// <summary>Without a tier, then in the order of the tiers.</summary>
    [Field] List<Picture> _vipImageSprites;

    public AtoBReceiverAnimator atob => _atob;

    public static SharedVipIcon CreateInstance()
    {
        SharedVipIcon made = Helpers.CreatePrefab<SharedVipIcon>("shared_vip_icon", CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy))!;
        // Without a player or a matching tier row this is 0, which picks the first picture.
        int tier = TypeSelect.Select("vip_tiers", Game.Me?.getInt("vip_tier_id"))?.getInt("sort_order") ?? 0;
        // A tier beyond the list gets the last picture: with 6 pictures, tier 9 uses index 5.
        made._icon.Picture = made._vipImageSprites[Math.Min(tier, made._vipImageSprites.Count - 1)];
        return made;
    }

    public void animateIn(float duration)
    {
        _rectTransform.Offset = _offScreenAnchor.Offset;
        _godRay.Object.Scale = default;
        // The effects start after a third of the slide, while the badge still moves: with a
        // duration of 0.9, at 0.3 seconds.
        new Sequence().Owner(this)
            .Append(_rectTransform.OffsetTo(_onScreenAnchor.Offset, duration).Ease(_animateInEase))
            .Insert(duration / 3, _icon.DOFlashWhite(0.4f))
            .Insert(duration / 3, new Sequence().Append(_godRay.Object.ScaleTo(1, 0.3f)).Append(_godRay.FadeTo(0, 0.5f)))
            .Insert(duration / 3, _sparkBurstEnter.Restart)
            .Append(glint);
    }

    public void animateOut(float duration, bool destroyOnExit = true)
    {
        Tween leaving = _rectTransform.ScaleTo(0, duration).Ease(Ease.InElastic);
        if (destroyOnExit)
            leaving.OnComplete(Object.Destroy);
    }

    void glint()
    {
        // Place and alpha are put back first, because the sweep before left the glint at its end
        // and invisible.
        _glintTransform.Offset = _glintStartAnchor.Offset;
        _glintSparkle.Color = _glintSparkle.Color.WithAlpha(1);
        new Sequence().Owner(this).Append(_glintTransform.OffsetTo(_glintEndAnchor.Offset, GlintTime)).Join(_glintSparkle.FadeTo(0, GlintTime));
    }
}
