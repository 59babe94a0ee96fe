/*
 * Sends a bonus code to the server and answers with one of two windows: the rewards it paid, or a
 * refusal worded by the reply's code. The caller's callback hangs on onClose of whichever opens,
 * so it gets the request either way, but only once that window closes.
 */
namespace Ridar;

public static class BonusCodeHelpers
{
    extension(Helpers)
    {
        /// <summary>Redeems a code and tells the player what came of it; the callback comes when they have seen it.</summary>
        public static void ApplyBonusCode(string code, Reply? callback = null) => _ = new ServerBase.BonusCode(code, request =>
        {
            if (request.wasSuccessful)
            {
                AnalyticsManager.LogEvent("bonusCodeRedeemed", new Map { ["code"] = code }.AnalyticsDeltas(Helpers.ServerRequestPayout(request, "payout")));
                ModalItemsReceived.Make(Helpers.ServerRequestPayout(request, "payout"), modal => modal.onClose += () => callback?.Invoke(request));
                return;
            }
            // For example, -4 reads as expired, and a code other than -3, -4 and -5 as invalid.
            ModalMessage.Refuse(new(request.code switch
            {
                -3 or -4 => "bonus_code_error_expired",
                -5 => "bonus_code_error_already_claimed",
                _ => "bonus_code_error_invalid",
            }), modal => modal.onClose += () => callback?.Invoke(request));
        });
    }
}
