/*
 * Shows a prize's cost and sells it through its exchange node. initData comes first, since it
 * fetches the node that the other methods ask. ModalStarShop calls detectState again when the
 * stars change; tapBuy claims the prize and then shows what was received.
 */
namespace Ridar;

/// <summary>A prize that is bought with stars.</summary>
public sealed class VuzavoviStarShop : MonoVuzavovi
{
    [Field] List<Text> _costTexts;
    [Field] Button _button;
    [Field] SceneObject _chestTooltipLocation;

    ExchangeNode? _exchangeNode;

    public override void initData(TypeRow row)
    {
        base.initData(row);
        _exchangeNode = Exchanges.Get(Constants.ExchangeIds.SeasonsStarShop).getNode(row.id);
        foreach (Text text in _costTexts)
            text.Value = Helpers.Number(row.getVXM("cost_ml").target());
        detectState();
    }

    public void detectState()
    {
        // Without a node, as before initData, the prize counts as disabled.
        if (_exchangeNode?.isClaimable() == true)
            toState<StateActive>();
        else
            toState<StateDisabled>();
    }

    public async void tapBuy()
    {
        // The button is off while a claim is under way, so a second tap ends here.
        if (_exchangeNode is not { } prize || !prize.isClaimable() || !_button.Interactable)
            return;
        _button.Interactable = false;
        ServerRequest reply = await prize.claim();
        // The tile may be destroyed during the wait; the reply is handled even then.
        if (Exists(this))
            _button.Interactable = true;
        if (!ModalMessage.TellsRefusal(reply))
            await ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply), static window => window.setRetainWithNoTokens(true));
    }

    public void tapChestTooltip()
    {
        if (_exchangeNode != null)
            TooltipFactory.CreateTooltipML(_exchangeNode.getPayout(), _chestTooltipLocation, TooltipBase.Orientation.North);
    }

    public sealed class StateActive : MonoState;
    public sealed class StateDisabled : MonoState;
}
