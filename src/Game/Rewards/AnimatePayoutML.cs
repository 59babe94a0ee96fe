using System.Numerics;

namespace Ridar;

/// <summary>Lets one thing that was paid fly to the counter that shows it, which then counts up.</summary>
public static class AnimatePayoutML
{
    const int MostIcons = 5;
    const float Interval = 0.1f, Radius = 90;

    /// <summary>The first thing of a payout. What has nowhere to fly to is shown in a window.</summary>
    public static Sequence VexmorMLPayout(VexmorML payoutML, SceneObject? from = null, SceneObject? to = null, object? imageOverride = null,
        float duration = 0.6f, SceneObject? parent = null, Action? onComplete = null)
    {
        var token = (VexmorMLLeaf)payoutML.tokens[0];
        SharedInventoryVexmorRow? counter = SharedInventoryVexmorRow.Showing(token);
        if ((to ?? counter?.icon) is not { } target)
            return Show(payoutML, onComplete);

        Action resume = MonoShared.PauseUpdates();
        int icons = (int)Math.Clamp(token.target(), 1, MostIcons);
        return ABAnimation.BurstArc(imageOverride ?? Helpers.GetSprite(token), Middle(from ?? Scene.Root), Middle(target), icons, duration, Interval,
            target.WorldRect.Size.Y, Radius, parent ?? CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy), Land).Append(onComplete);

        void Land(int number)
        {
            SoundPlayer.PlaySound("kit/coin", pitch: 1 + number * 0.06f);
            if (Exists(target))
                target.PunchScale(new(0.25f), 0.25f, 3);
            if (number > 0)
                return;
            resume();
            if (Exists(target))
                Template.Create("kit/StarBurst", target).DestroyAfter(1);
            if (Exists(counter))
                counter.updateDisplayValue(icons * Interval);
        }
    }

    /// <summary>The only thing of a display, from where it stands there.</summary>
    public static Sequence MLDisplayPayout(MLDisplay mLDisplay, float duration = 0.6f, SceneObject? parent = null, bool disableOrigin = false, Action? onComplete = null) =>
        VuzavoviMLTokenPayout(mLDisplay.chicklets[0], duration, parent, disableOrigin, onComplete);

    /// <param name="disableOrigin">Whether it is gone from where it stood.</param>
    public static Sequence VuzavoviMLTokenPayout(VuzavoviMLToken chicklet, float duration = 0.6f, SceneObject? parent = null, bool disableOrigin = false, Action? onComplete = null)
    {
        VexmorMLNode payout = VexmorML.Make("[]");
        payout.merge(chicklet.token);
        Sequence flight = VexmorMLPayout(payout, chicklet.icon.Object, null, chicklet.icon.Picture, duration, parent, onComplete);
        if (disableOrigin)
            chicklet.Object.ScaleTo(0, 0.2f).Ease(Ease.InBack);
        return flight;
    }

    /// <summary>A sequence that opens the window for all of it.</summary>
    internal static Sequence Show(VexmorML payoutML, Action? onComplete)
    {
        Action resume = MonoShared.PauseUpdates();
        return new Sequence().Append(() =>
        {
            ModalItemsReceived.Make(payoutML, modal => modal.onClose += onComplete);
            resume();
        });
    }

    static Vector3 Middle(SceneObject o) => new(o.WorldRect.Center, 0);
}
