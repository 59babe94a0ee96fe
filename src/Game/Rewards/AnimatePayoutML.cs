namespace Ridar;

/// <summary>
/// Lets one thing that was paid fly to its counter, which then goes up. Numbers on the screen wait for it. However a flight ends,
/// the counters come to what the player has, and <c>onComplete</c> is called once.
/// </summary>
public static class AnimatePayoutML
{
    const int MostIcons = 5, MostIconsOfDisplay = 10;
    const float SlideTime = 0.5f, Interval = 0.1f, CountForEach = 0.05f, Radius = 90, Offset = 12;

    /// <summary>For a flight that somebody stops before it has begun.</summary>
    const float LongestPause = 30;

    /// <summary>The first thing of a payout.</summary>
    /// <param name="from">Where it comes from; without it, the middle of the screen.</param>
    /// <param name="to">Where it flies to, or the name of a receiver; without it, the thing's own.</param>
    /// <param name="imageOverride">Another picture than the thing's.</param>
    public static Sequence VexmorMLPayout(VexmorML payoutML, object? from = null, object? to = null, object? imageOverride = null, float duration = 0.6f,
        SceneObject? parent = null, InventoryBar? inventories = null, Action? onComplete = null)
    {
        var token = (VexmorMLLeaf)payoutML.tokens[0];
        if (WantsWindow(token))
            return Show(payoutML, onComplete);
        return Fly(payoutML, inventories, (bar, land) =>
        {
            AtoBReceiverAnimator? receiver = to is null or string
                ? AtoBReceiverAnimator.findReceiver(to as string ?? Helpers.GetReceiver(token), bar.inventoryAtoBReceivers) : null;
            int icons = (int)Math.Clamp(Math.Ceiling(token.target()), 1, MostIcons);
            return ABAnimation.BurstArc(new(), imageOverride ?? Helpers.GetSprite(token), from ?? Scene.Root.WorldPosition,
                receiver?.receiverTransform ?? to, icons, duration, Interval, 1,
                Radius, Offset, parent ?? Layer, ABAnimation.Ringing(), () =>
                {
                    land(icons * CountForEach);
                    if (Exists(receiver))
                        receiver.animate();
                });
        }, null, onComplete);
    }

    /// <summary>All that a display shows, from where it stands there.</summary>
    /// <param name="firstIconHit">It begins to land; gets for how long it goes on.</param>
    public static Sequence MLDisplayPayout(MLDisplay mLDisplay, float duration = 0.6f, SceneObject? parent = null, bool disableOrigin = false, InventoryBar? inventories = null,
        Action<float>? firstIconHit = null, Action? onComplete = null) =>
        mLDisplay.totalML.tokens is [VexmorMLLeaf first, ..] && WantsWindow(first) ? Show(mLDisplay.totalML, onComplete)
            : Fly(mLDisplay.totalML, inventories, (bar, land) => mLDisplay.aToB(land, duration, Interval, disableOrigin, MostIconsOfDisplay, Radius, Offset, parent ?? Layer,
                bar.inventoryAtoBReceivers), firstIconHit, onComplete);

    /// <param name="disableOrigin">Whether it is gone from where it stood.</param>
    public static Sequence VuzavoviMLTokenPayout(VuzavoviMLToken chicklet, float duration = 0.6f, SceneObject? parent = null, bool disableOrigin = false,
        InventoryBar? inventories = null, Action? onComplete = null, Sound? tweenSfx = null)
    {
        VexmorMLNode payout = VexmorML.Make("[]");
        payout.merge(chicklet.token);
        if (WantsWindow(chicklet.token))
            return Show(payout, onComplete);
        return Fly(payout, inventories, (bar, land) =>
        {
            SoundPlayer.PlaySoundClip(tweenSfx);
            if (!disableOrigin)
                chicklet.onBurstReaction();
            return chicklet.atob(parent ?? Layer, land, null, false, duration, disableOrigin, MostIcons, Radius, Offset, Interval, "", bar.inventoryAtoBReceivers);
        }, null, onComplete);
    }

    /// <summary>A sequence that opens the window for all of it.</summary>
    internal static Sequence Show(VexmorML payoutML, Action? onComplete)
    {
        Action resume = MonoShared.PauseUpdates(LongestPause);
        return new Sequence().Append(() => ModalItemsReceived.Make(payoutML, resume, modal => modal.onClose += onComplete));
    }

    static SceneObject Layer => CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy);

    static bool WantsWindow(VexmorMLLeaf token) => Helpers.settingListString("payout_rowset_filter").Contains(Values.Text(token.data.GetValueOrDefault("rowSet")));

    static Sequence Fly(VexmorML payout, InventoryBar? bar, Func<InventoryBar, Action<float>, Sequence> flight, Action<float>? firstIconHit, Action? onComplete)
    {
        bar ??= InventoryBar.GetInstance();
        Action resume = MonoShared.PauseUpdates(LongestPause);
        InventoryBarUpdateRequest request = bar.initialize(payout);
        bool hasLanded = false, flies = false;
        return new Sequence().Append(bar.animateOnScreen(SlideTime)).Append(() =>
        {
            flies = true;
            if (Exists(bar))
                flight(bar, Land).OnEnd(() => Land(0));
            else
                Land(0);
        }).OnEnd(() =>
        {
            if (!flies)
                Land(0);
        });

        void Land(float seconds)
        {
            if (hasLanded)
                return;
            hasLanded = true;
            request.updateSlots(seconds, onComplete);
            firstIconHit?.Invoke(seconds);
            resume();
        }
    }
}
