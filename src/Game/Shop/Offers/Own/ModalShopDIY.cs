/*
 * Lets the player fill the places of a bundle with children of one parent node, then buys the
 * parent together with the chosen ids. make() creates a choice for each child, and places that
 * start out filled with the first children. Tapping a place leads from StateBuy to StateSelect and
 * marks the choices; picking one, or close(), leads back. tapBuy() works only in StateBuy, so
 * nothing is ordered while a place is being changed.
 */
namespace Ridar;

/// <summary>
/// A bundle that players put together: it has some places, and a choice of things for each. Its row in the table "prefabs" says which
/// ("shop_diy_parent"), and until when ("roll_call").
/// </summary>
public sealed class ModalShopDIY : AbstractModalLTO
{
    [Field] Text _titleText;
    [Field] MonoTray2 _selectedTray, _selectionTray;

    /// <summary>Stands between two places.</summary>
    [Field] Template _divider;
    [Field] OfferPrice _price;

    /// <summary>What the bundle brings whatever is chosen.</summary>
    [Field] MLDisplay _always;

    /// <summary>
    /// Kept in the order of the places, which is the order in which Order() sends the ids.
    /// </summary>
    readonly List<VuzavoviShopDIYSelected> _selectedList = [];
    readonly List<VuzavoviShopDIYSelection> _selectionList = [];
    ExchangeNode _parentNode = null!;
    /// <summary>
    /// The place that the next choice fills. It keeps its value when close() ends the choosing, so
    /// it counts only together with StateSelect.
    /// </summary>
    VuzavoviShopDIYSelected? _currentSelected;

    public static Task Make(Action<ModalShopDIY>? initialization, string prefabKey) => Make<ModalShopDIY>(initialization, prefabKey);

    /// <summary>
    /// A missing prefab or key asks for parent 0.
    /// </summary>
    public static bool IsAvailable(string prefabKey) => IsAvailable(Helpers.GetPrefabData(prefabKey)?.GetValueForKey("shop_diy_parent", 0) ?? 0);

    public static bool IsAvailable(int parent) => Exchanges.Get(Constants.ExchangeIds.ShopDIYItems).getNode(parent)?.isExchangeable() == true;

    public override void make()
    {
        base.make();
        // The parent must exist, since the next line already reads its row; IsAvailable tells that
        // before the window is made.
        _parentNode = Exchanges.Get(Constants.ExchangeIds.ShopDIYItems).getNode(data!.GetValueForKey("shop_diy_parent", 0))!;
        _titleText.Value = _parentNode.typeRow.getStringLocalized("name");
        SetCloseButtonInactive();
        int call = data!.GetValueForKey("roll_call", 0);
        // A roll call without a duration gives 0 here, whatever end time the player's row holds.
        setEndTime(TypeSelect.Select("roll_calls", call)?.getInt("duration") > 0 ? Game.Me!.getRowSet("roll_calls").getOrCreate(call).getInt("end_time") : 0);
        _price.Show(_parentNode);
        // Tokens that stand for a place are left out, as the chosen things appear there instead.
        // The display isn't cleared between things, or only the last would remain.
        foreach (VexmorML thing in _parentNode.getPayout().tokens)
            if (!OwnBundle.IsPlace(thing))
                _always.show(thing, clearChildren: false);
        toState<StateBuy>();
        _selectionTray.fillWith<VuzavoviShopDIYSelection, ExchangeNode>(_parentNode.children, (choice, node) =>
        {
            choice.setItem(node);
            choice.onSelected += handleItemSelected;
            _selectionList.Add(choice);
        });
        // With three places and eight children, the first three children fill them, so the bundle
        // can be bought without choosing anything. Fewer children than places make fewer places.
        foreach (ExchangeNode node in _parentNode.children.Take(OwnBundle.Places(_parentNode.getPayout())))
        {
            // Skipped before the first place, so three places get two dividers.
            if (_selectedList.Count > 0)
                _divider.Create(_selectedTray.Object);
            VuzavoviShopDIYSelected place = _selectedTray.addDefaultVuzavovi<VuzavoviShopDIYSelected>();
            place.setItem(node);
            place.onSwapItem += handleSwapSelected;
            _selectedList.Add(place);
        }
        ShopDelayX();
    }

    void handleSwapSelected(VuzavoviShopDIYSelected place)
    {
        _currentSelected = place;
        toState<StateSelect>();
        // The place's own thing has to be tested first, because it is in _selectedList as well and
        // would otherwise be marked as standing elsewhere.
        foreach (VuzavoviShopDIYSelection choice in _selectionList)
            if (choice.item == place.item)
                choice.setActive();
            else if (_selectedList.Exists(other => other.item == choice.item))
                choice.setSelected();
            else
                choice.setSelectable();
    }

    void handleItemSelected(VuzavoviShopDIYSelection choice)
    {
        // The choices report taps in either state, and those outside StateSelect must not change a
        // place.
        if (state is not StateSelect || _currentSelected == null)
            return;
        _currentSelected.setItem(choice.item);
        _currentSelected = null;
        toState<StateBuy>();
    }

    /// <summary>While the player chooses, this only ends the choice.</summary>
    public override void close()
    {
        if (state is StateSelect)
            toState<StateBuy>();
        else
            base.close();
    }

    public async void tapBuy()
    {
        if (state is not StateBuy || !isInteractable)
            return;
        ServerRequest? reply;
        // The hold covers payment and claim, and ends before the received items are shown, even if
        // the order throws.
        using (Hold())
            reply = await Order();
        if (reply == null || ModalMessage.TellsRefusal(reply))
            return;
        // The server reports what was paid for each child and for the parent separately; merging
        // them shows the player one list. A missing list of children counts as empty, but the
        // parent's entry has to be there.
        VexmorMLNode paid = VexmorML.Make("[]");
        foreach (object? child in reply.parsed!.GetValueOrDefault("children_exchanges") as List<object?> ?? [])
            paid.merge(VexmorML.Make(((Map)child!)["paid"]));
        paid.merge(VexmorML.Make(((Map)reply.parsed!["parent_exchange"]!)["paid"]));
        await ModalItemsReceived.Make(paid, MonoShared.PauseUpdates());
        await Helpers.AfterPurchase(_parentNode);
        close();
    }

    /// <summary>Null when the player hasn't paid.</summary>
    async Task<ServerRequest?> Order()
    {
        // The same list goes into the purchase record and the claim, so the two agree on what was
        // chosen.
        List<int> chosen = _selectedList.ConvertAll(static place => place.item.typeId);
        Dictionary<string, string> order = Helpers.CreatePurchaseLogData(type!.getString("key"), _parentNode);
        order["choices"] = Json.Write(chosen.ConvertAll(static id => (object?)id));
        // The claim is sent only after CanPay agrees, so giving up the payment sends none.
        return await IHelpsToPay.CanPay(_parentNode.getCost(), order) ? await new Server.ShopDIYClaim(_parentNode.typeId, chosen) : null;
    }

    public sealed class StateBuy : MonoState;
    public sealed class StateSelect : MonoState;
}
