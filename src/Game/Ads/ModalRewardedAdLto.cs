/*
 * Gives the payout of one exchange node for a watched advertisement. make() chooses the node and
 * the ad placement and displays the payout; tapPlayAd() then plays the ad, claims the node on the
 * server and shows what came back. setRollCallData() has to run before make(), because the node is
 * chosen there.
 */
namespace Ridar;

/// <summary>Offers something for one advertisement. A roll call opens it while there is one.</summary>
public sealed class ModalRewardedAdLto : MonoModalAnimated, IRollCallModal
{
    const string Node = "ad_watch_payouts";

    [Field] MLDisplay _mlDisplay;

    AdPlacement? _adPlacement;
    ExchangeNode? _node;
    Map _rollCallData = [];

    public static Task Make(Action<ModalRewardedAdLto>? initialization = null, string prefabKey = "modal_shop_item_rewarded_ad") =>
        Make<ModalRewardedAdLto>(initialization, prefabKey);

    public void setRollCallData(int rollCallId, Map rollCallData, int triggerLocation) => _rollCallData = rollCallData;

    public override void make()
    {
        base.make();
        // The roll call's map is asked first, then the modal's own data, and 1 is the node when
        // neither has the key.
        int node = _rollCallData.GetValueForKey(Node, (data ?? []).GetValueForKey(Node, 1));
        _adPlacement = AdPlayer.GetPlacement(Constants.AdPlacements.RewardedAdLto);
        Exchanges offers = Exchanges.Get(Constants.ExchangeIds.AdWatchReward);
        _node = offers.getNode(node);
        const string factor = "economy_payout_func_column";
        if (_node != null)
            _mlDisplay.fillDisplay(_node.getPayout(Helpers.GetEconomyMultiplier(offers.typeRow!.hasColumn(factor) ? offers.typeRow.getString(factor) : null)));
    }

    public async void tapPlayAd()
    {
        if (_adPlacement is not { } placement)
            return;
        // Stays Watched when the placement has credit, so the claim then goes ahead without an ad.
        AdPlayer.ViewResult result = AdPlayer.ViewResult.Watched;
        if (!placement.hasCredit)
            using (Hold())
                await Await.Callback(done => placement.play(outcome =>
                {
                    result = outcome;
                    done();
                }));
        // A skip closes the window; other outcomes short of Watched leave it open for another tap.
        if (result == AdPlayer.ViewResult.Skipped)
            close();
        if (result != AdPlayer.ViewResult.Watched || _node == null)
            return;
        ServerRequest reply = await _node.claim();
        if (ModalMessage.TellsRefusal(reply))
            return;
        await ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply));
        close();
    }
}
