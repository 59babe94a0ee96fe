/*
 * One thing for sale, with its payout, its price and how often it has been bought. initialize
 * fills it from its node, and updateData picks StateReady or StateComplete from the claims. tapBuy
 * passes through StateLoading while it claims, shows the payout, and raises onPurchaseComplete for
 * the shop after a success.
 */
namespace Ridar;

/// <summary>Something in the event shop, or in that of a season, which can be bought so many times.</summary>
public sealed class VuzavoviEventShopItem : MonoVuzavovi
{
    const int Width = 20;
    const float ReadingTime = 3;

    [Field] MLDisplay _payoutDisplay, _costDisplay;
    [Field] Text _claimsText;
    [Field] SceneObject _claimsArea;
    [Field] Sound _soldOutSfx;

    /// <summary>Says where more of its price comes from.</summary>
    [Field] string _cantAfford = "Event rounds earn more tokens!";

    ExchangeNode _itemNode = null!;

    public event Action? onPurchaseComplete;

    public void initialize(ExchangeNode node)
    {
        _itemNode = node;
        _payoutDisplay.fillDisplay(node.Payout);
        _costDisplay.fillDisplay(node.getCost());
        // Hidden for a single purchase, and also for -1, which has no limit to show.
        _claimsArea.Active = node.maxClaims > 1;
        updateData();
    }

    void updateData(bool playSoldOutSfx = false)
    {
        _claimsText.Value = $"{_itemNode.claims}/{_itemNode.maxClaims}";
        // -1 means no limit. Otherwise 2 of 3 is still ready, and 3 of 3 is complete.
        if (_itemNode.maxClaims == -1 || _itemNode.claims < _itemNode.maxClaims)
        {
            toState<StateReady>();
            return;
        }
        _claimsArea.Active = false;
        toState<StateComplete>();
        if (playSoldOutSfx)
            SoundPlayer.PlaySoundClip(_soldOutSfx);
    }

    public async void tapBuy()
    {
        // Also stops a second tap while the first claim is under way.
        if (state is not StateReady)
            return;
        if (!_itemNode.isClaimable())
        {
            TooltipFactory.CreateTooltipText(new StringLocalized(_cantAfford).value, _costDisplay.Object, TooltipBase.Orientation.North, Width, duration: ReadingTime);
            return;
        }
        toState<StateLoading>();
        ServerRequest reply;
        using (Held.By(this, MonoShared.PauseUpdates()))
            reply = await _itemNode.claim();
        if (!ModalMessage.TellsRefusal(reply))
            await Helpers.AnimatePayout(Helpers.ServerRequestPayout(reply), Exists(this) ? _payoutDisplay.Object : null);
        // The shop can close during the claim; the payout is still shown, but this object must not
        // be touched any more.
        if (!Exists(this))
            return;
        // Needed after a refusal too, as it leads out of StateLoading.
        updateData(playSoldOutSfx: true);
        if (reply.wasSuccessful)
            onPurchaseComplete?.Invoke();
    }

    sealed class StateLoading : MonoState;

    sealed class StateReady : MonoState;

    sealed class StateComplete : MonoState;
}
