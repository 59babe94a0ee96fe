/*
 * Shows the progress towards the next reward for stars and lets the player collect it. Reward
 * picks between the pack and the final prize, and picture, bar, readiness and claim all go by it,
 * so they can't disagree. handleDirtyUpdate redraws from it, and tapCollect claims it in event
 * seasons or opens the star shop in the others.
 */
namespace Ridar;

/// <summary>
/// Another pack for the stars of cards that the player had already. In event seasons it is taken here, and once all collections are
/// complete their great prize takes its place; otherwise the star shop has it.
/// </summary>
public sealed class SharedDuplicatePackIcon : MonoShared
{
    /// <summary>
    /// Used as the id of the final prize's node in the event shop.
    /// </summary>
    public const int AllCollections = 7;

    [Field] SharedProgressBar _progressBar;
    [Field] Image _duplicateCardImage;
    [Field] SceneObject _ready;

    static VexmorRow Stars => Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.DuplicatePackCurrency);

    static ExchangeNode Final => Exchanges.Get(Constants.ExchangeIds.EventHyperShopItems).getNode(AllCollections)!;

    /// <summary>
    /// A missing setting counts as not complete.
    /// </summary>
    static bool IsComplete => !Seasons.IsNewStyleSeason && Helpers.settingVXM("collection_complete")?.canAfford() == true;

    /// <summary>
    /// Once the final prize is claimed, the pack takes its place again.
    /// </summary>
    static ExchangeNode Reward => IsComplete && !Final.claimed ? Final : StarPack.Node;

    public static bool IsReady => Reward.isClaimable();

    protected override IEnumerable<VexmorRowSet> Followed => [Stars.rowSet, Game.Me!.getRowSet(CardAlbum.EventSeason.Sets)];

    protected override void handleDirtyUpdate()
    {
        bool final = Reward == Final;
        Helpers.SetContent(_duplicateCardImage, final ? "kit/trophy" : StarPack.Picture);
        int stars = Stars.getInt("amount");
        // Stars beyond the price leave the bar full while the text shows them: 150 stars at a
        // price of 100 give 1 and "150/100". Price is at least 1, so the division holds.
        _progressBar.fillAmount = final ? 1 : Math.Min(1, (float)stars / StarPack.Price);
        _progressBar.setText(final ? "" : $"{Helpers.Number(stars)}/{StarPack.Price}");
        _ready.Active = IsReady;
    }

    public async void tapCollect()
    {
        if (Seasons.IsNewStyleSeason)
        {
            await ModalStarShop.Make();
            return;
        }
        if (!IsReady)
        {
            TooltipFactory.CreateTooltipText(new StringLocalized("Duplicate cards earn you stars. Trade them for another pack!").value, Object);
            return;
        }
        using Held taps = Object.GetAbove<MonoModal>()!.Hold();
        // The hold lasts to the end of the method, so taps stay held while the received items are
        // awaited, too.
        ServerRequest reply = await Reward.claim();
        if (!ModalMessage.TellsRefusal(reply))
            await ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply), static modal => modal.setRetainWithNoTokens(true));
    }
}
