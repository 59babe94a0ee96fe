namespace Ridar;

/// <summary>How offers are sold, in whatever window they stand.</summary>
public static class OfferHelpers
{
    const string Factor = "economy_payout_func_column";

    extension(ExchangeNode offer)
    {
        /// <summary>What the server pays for it now.</summary>
        public VexmorMLNode Payout => offer.exchange.exchangesId == ShopPayout.ShopItems
            ? ShopPayout.Of(RuleWorld.Instance, offer.typeRow)
            : offer.getPayout(offer.exchange.typeRow is { } set && set.hasColumn(Factor) ? Helpers.GetEconomyMultiplier(set.getString(Factor)) : 1);

        /// <summary>
        /// Lets the player pay, and claims it. Gives what was paid out; null when it came to nothing. Money that was paid is never
        /// lost: what can't be claimed any more, because the offer has ended meanwhile, is given all the same.
        /// </summary>
        public async Task<VexmorMLNode?> Buy(Dictionary<string, string> purchaseData)
        {
            if (!await IHelpsToPay.CanPay(offer.getCost(), purchaseData))
                return null;
            ServerRequest reply = await offer.claim();
            VexmorMLNode paid = reply.wasSuccessful ? Helpers.ServerRequestPayout(reply)
                : Helpers.getIAPToken(offer) != null ? await PublishingIAP.Unfinished() : VexmorML.Make("[]");
            if (paid.tokens.Count == 0 && ModalMessage.TellsRefusal(reply))
                return null;
            SoundPlayer.PlaySound("shop/purchase");
            return paid;
        }
    }

    extension(Helpers)
    {
        /// <summary>What a node costs in the store; null when it is paid with something of the game.</summary>
        public static VexmorMLLeafIAP? getIAPToken(ExchangeNode node) => node.getCost().tokens is [VexmorMLLeafIAP iap, ..] ? iap : null;

        /// <summary>What comes up when something was bought for money. In a round nothing does.</summary>
        public static Task AfterPurchase(ExchangeNode bought) => Helpers.getIAPToken(bought) != null && Game.CurrentContext != Constants.Contexts.Bingo
            ? RollCallLocation.Fire(Constants.RollCallLocations.PostIAP)
            : Task.CompletedTask;    }
}
