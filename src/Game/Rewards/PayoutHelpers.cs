namespace Ridar;

/// <summary>
/// Shows what was paid: a single thing flies to where the screen counts it, several come in a window of their own. The last
/// action runs when the player has seen it all; for an empty payout at once.
/// </summary>
public static class PayoutHelpers
{
    extension(Helpers)
    {
        /// <param name="from">Where it comes from; without it, the middle of the screen.</param>
        /// <param name="to">Where it flies to; without it, to the counter for it.</param>
        public static Sequence AnimatePayout(VexmorML payoutML, SceneObject? from = null, SceneObject? to = null, object? imageOverride = null,
            float duration = 0.6f, SceneObject? parent = null, Action? onComplete = null) => payoutML.tokens.Count switch
        {
            0 => new Sequence().Append(onComplete),
            1 => AnimatePayoutML.VexmorMLPayout(payoutML, from, to, imageOverride, duration, parent, onComplete),
            _ => AnimatePayoutML.Show(payoutML, onComplete),
        };

        public static Sequence AnimatePayout(MLDisplay mLDisplay, float duration = 0.6f, SceneObject? parent = null, bool disableOrigin = false,
            Action? onComplete = null) => mLDisplay.chicklets.Count switch
        {
            0 => new Sequence().Append(onComplete),
            1 => AnimatePayoutML.MLDisplayPayout(mLDisplay, duration, parent, disableOrigin, onComplete),
            _ => AnimatePayoutML.Show(mLDisplay.totalML, onComplete),
        };

        public static Sequence AnimatePayout(VuzavoviMLToken chicklet, float duration = 0.6f, SceneObject? parent = null, bool disableOrigin = false,
            Action? onComplete = null) => AnimatePayoutML.VuzavoviMLTokenPayout(chicklet, duration, parent, disableOrigin, onComplete);
    }
}
