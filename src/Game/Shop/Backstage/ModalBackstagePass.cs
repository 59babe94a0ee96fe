/*
 * Shows today's payout of a daily pass and claims it. make picks the pass and closes the window
 * again if there is nothing to claim; otherwise refreshDaysRemaining fills it in, and does so
 * again after a visit to the renewal shop. Claiming ends with the window closed, whether or not
 * the server agreed.
 */
namespace Ridar;

/// <summary>What the backstage pass gives today, and how many days it goes on.</summary>
public sealed class ModalBackstagePass : MonoModal
{
    [Field] Text _daysText;
    [Field] MLDisplay _payoutDisplay;

    /// <summary>There when the pass soon ends.</summary>
    [Field] SceneObject _renewButton;
    [Field] Color _daysTextColor, _daysTextColorLow;
    [Field] Image _background;
    [Field] Picture _tierBackground1, _tierBackground2, _tierBackground3;

    ExchangeNode _dailyPassExchange = null!;

    public static Task Make(Action<ModalBackstagePass>? initialization = null, string prefabKey = "modal_backstage_pass") => Make<ModalBackstagePass>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        // The opener may name another pass in the data; without one it is the daily pass.
        _dailyPassExchange = BackstagePass.Node((data ?? []).GetValueForKey("daily_pass_id", Constants.ExchangeNodeIds.BackstagePasses.DailyPass));
        if (_dailyPassExchange.isClaimable())
            refreshDaysRemaining();
        else
            close();
    }

    void refreshDaysRemaining()
    {
        int left = BackstagePass.DaysLeft(_dailyPassExchange), renew = Helpers.settingInt("backstage_pass_renew");
        // With a limit of 3 and 3 days left, the button shows and the low colour is used, but the
        // text says 2, because DaysLeft counts today.
        _renewButton.Active = left <= renew;
        _daysText.Color = left > renew ? _daysTextColor : _daysTextColorLow;
        _daysText.SetTextProperties(Helpers.Number(left - 1));
        _payoutDisplay.fillDisplay(_dailyPassExchange.Payout);
        _background.Picture = BackstagePass.Tier switch { 2 => _tierBackground2, 3 => _tierBackground3, _ => _tierBackground1 };
    }

    public async void tapClaim()
    {
        using Held taps = Hold();
        ServerRequest reply = await _dailyPassExchange.claim();
        if (!ModalMessage.TellsRefusal(reply))
        {
            // Logged after the reply, so that the claim times are read once the claim has gone
            // through.
            Helpers.LogBackStagePass();
            await ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply));
        }
        close();
    }

    protected override void processInput() => tapClaim();

    public async void tapRenew()
    {
        await ModalShopBackstagePassMulti.Make(static offers => offers.isRenew = true);
        // The window may have been closed while the shop was open, so its fields are refreshed
        // only if it still stands.
        if (!IsClosed)
            refreshDaysRemaining();
    }
}
