namespace Ridar;

/// <summary>
/// Shows what was paid: a single thing flies to where it is counted, several come in a window of their own. The last action runs
/// when the player has seen it all; for an empty payout at once.
/// </summary>
public static class PayoutHelpers
{
    extension(Helpers)
    {
        /// <param name="from">Where it comes from; without it, the middle of the screen.</param>
        /// <param name="to">Where it flies to; without it, to the counter for it.</param>
        public static Sequence AnimatePayout(VexmorML payoutML, object? from = null, object? to = null, object? imageOverride = null, float duration = 0.6f,
            SceneObject? parent = null, InventoryBar? inventories = null, Action? onComplete = null) => payoutML.tokens.Count switch
        {
            0 => new Sequence().Append(onComplete),
            1 => AnimatePayoutML.VexmorMLPayout(payoutML, from, to, imageOverride, duration, parent, inventories, onComplete),
            _ => AnimatePayoutML.Show(payoutML, onComplete),
        };

        /// <param name="onFirstIconHit">It begins to land; gets for how long it goes on.</param>
        public static Sequence AnimatePayout(MLDisplay mLDisplay, float duration = 0.6f, SceneObject? parent = null, bool disableOrigin = false,
            InventoryBar? inventories = null, Action<float>? onFirstIconHit = null, Action? onComplete = null) => mLDisplay.chicklets.Count switch
        {
            0 => new Sequence().Append(onComplete),
            1 => AnimatePayoutML.MLDisplayPayout(mLDisplay, duration, parent, disableOrigin, inventories, onFirstIconHit, onComplete),
            _ => AnimatePayoutML.Show(mLDisplay.totalML, onComplete),
        };

        public static Sequence AnimatePayout(VuzavoviMLToken chicklet, float duration = 0.6f, SceneObject? parent = null, bool disableOrigin = false,
            InventoryBar? inventories = null, Action? onComplete = null, Sound? tweenSfx = null) =>
            AnimatePayoutML.VuzavoviMLTokenPayout(chicklet, duration, parent, disableOrigin, inventories, onComplete, tweenSfx);
    }
}
