using System.Numerics;

namespace Ridar;

/// <summary>What rewards do on their way: they rise, and they hop into what takes them in.</summary>
public static class ABAnimationZEMB
{
    const string HoppingToken = "vuzavovi/VuzavoviMLTokenCurrencyHop";

    /// <summary>A picture, a gained amount or both rise and fade.</summary>
    /// <param name="text">An object with a text, which is copied, in white.</param>
    public static Sequence oneUp(object? sprite = null, SceneObject? text = null, float xOffset = 0, float yOffset = 50, float duration = 1, SceneObject? parent = null,
        bool whiteOutImage = true, Action? onComplete = null)
    {
        Sequence rising = new();
        if (text?.GetBelow<Text>(inactiveToo: true) == null)
            return ABAnimation.oneUp(rising, sprite, null, xOffset, yOffset, duration, parent, whiteOutImage).Append(onComplete);
        Color own = text.GetBelow<Text>(inactiveToo: true)!.Color;
        text.GetBelow<Text>(inactiveToo: true)!.Color = Color.White;
        ABAnimation.oneUp(rising, sprite, text, xOffset, yOffset, duration, parent, whiteOutImage);
        text.GetBelow<Text>(inactiveToo: true)!.Color = own;
        return rising.Append(onComplete);
    }

    /// <summary>It jumps into the target, which gives way for a moment.</summary>
    /// <param name="scale">How small the target gets.</param>
    public static Sequence hopInto(SceneObject t, SceneObject target, float tweenDuration = 0.8f, float scale = 0.8f, float scaleDownDuration = 0.2f, float scaleUpDuration = 0.2f,
        float height = 0.5f, Curve? scaleUpCurve = null, Sound? tweenSoundEffect = null, bool forceDown = false) => new Sequence()
        .AppendSound(tweenSoundEffect)
        .Append(ABAnimation.bezierTweenTransformParabola(t, tweenDuration, target, height, forceDown: forceDown).Ease(Ease.InOutSine))
        .Append(t.Destroy)
        .Append(() => Squash.Of(target).Run(scale, scaleDownDuration, scaleUpDuration, scaleUpCurve))
        .AppendInterval(scaleDownDuration + scaleUpDuration);

    /// <summary>A thing appears near the target and hops into it.</summary>
    public static Sequence currencyHop(VexmorMLLeaf token, SceneObject target, float xOffset, float yOffset, SceneObject? parent = null,
        float tweenDuration = 0.8f, float scale = 0.8f,
        float scaleDuration = 0.2f)
    {
        VuzavoviMLToken chicklet = Near(target, xOffset, yOffset, parent, null);
        chicklet.setToken(token);
        return chicklet.animateHopIn(0.5f, AnimationEase.EaseOut).Append(hopInto(chicklet.Object, target, tweenDuration, scale, scaleDuration));
    }

    /// <summary>The same with any picture and text.</summary>
    /// <param name="vuzavoviOverride">The template of what hops.</param>
    public static Sequence currencyHop(object? sprite, string? text, SceneObject target, float xOffset, float yOffset, SceneObject? parent = null, float tweenDuration = 0.8f,
        float scale = 0.8f, float scaleDownDuration = 0.2f, float scaleUpDuration = 0.2f, float height = 0.5f, object? vuzavoviOverride = null, Curve? scaleUpCurve = null,
        float popDuration = 0.4f, Sound? tweenSoundEffect = null)
    {
        VuzavoviMLToken chicklet = Near(target, xOffset, yOffset, parent, vuzavoviOverride);
        Helpers.SetContent(chicklet.icon, sprite);
        if (text != null)
            chicklet.overrideAmountText(text);
        else
            chicklet.disableAmountText();
        return chicklet.animateHopIn(0.5f, AnimationEase.EaseOut)
            .Append(hopInto(chicklet.Object, target, tweenDuration, scale, scaleDownDuration, scaleUpDuration, height, scaleUpCurve, tweenSoundEffect, forceDown: true))
            .Join(chicklet.Object.ScaleTo(0.65f, popDuration).Ease(AnimationEase.EaseInOut1));
    }

    static VuzavoviMLToken Near(SceneObject target, float xOffset, float yOffset, SceneObject? parent, object? template) =>
        Helpers.CreateSceneObject(template ?? HoppingToken, parent ?? CanvasManager.GetLayer(CanvasManager.Layer.TopMost),
            ScreenPosition.Create(target).position + new Vector3(xOffset, yOffset, 0))!.Get<VuzavoviMLToken>()!;

    /// <summary>Remembers how large a target is when nothing has just hopped into it.</summary>
    sealed class Squash : Component
    {
        Vector3 _rest;
        Sequence _running;

        public static Squash Of(SceneObject target) => target.GetOrAdd<Squash>();

        public void Run(float scale, float down, float up, Curve? curve)
        {
            if (!_running.IsAlive)
                _rest = Object.Scale;
            _running.Kill();
            Tween rising = Object.ScaleTo(_rest, up);
            _running = new Sequence().Owner(this).Append(Object.ScaleTo(_rest * scale, down)).Append(curve == null ? rising : rising.Ease(curve));
        }
    }
}
