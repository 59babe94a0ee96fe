/*
 * Fills a tray with the season's shelves and claims the payouts of those bought empty, then that
 * of the season root. Start fills the tray and runs checkSections, which each purchase in a shelf
 * runs again. That claims what is due one by one, then either rebuilds the tray, if the root is
 * claimed, or updates the shelves in place. Both ways work on _all, which Fill replaces.
 */
namespace Ridar;

/// <summary>The shop of an event season: shelves that open one after the other, and a grand prize for who has bought them empty.</summary>
public sealed class SharedEventSeasonShop : Component
{
    const float ScrollTime = 1;

    [Field] MonoTray2 _sectionTray;
    [Field] Template _goldenShopTemplate;
    [Field] MLDisplay _grandPrize;

    /// <summary>How many shelves are empty.</summary>
    [Field] Text _sections;

    List<VuzavoviSeasonShopSection> _all = [];
    ExchangeNode _seasonRoot = null!;

    protected override void Start()
    {
        _seasonRoot = Node(Constants.ExchangeNodeIds.SeasonShop.SeasonRoot);
        _grandPrize.fillDisplay(_seasonRoot.Payout);
        Fill();
        checkSections();
    }

    static ExchangeNode Node(int id) => Exchanges.Get(Constants.ExchangeIds.SeasonsShop).getNode(id)!;

    /// <summary>Whoever has bought everything finds a golden shelf in front of the others.</summary>
    void Fill()
    {
        ExchangeNode golden = Node(Constants.ExchangeNodeIds.SeasonShop.GoldenShop);
        IEnumerable<ExchangeNode> sections = golden.getReq().canAfford() ? [golden, .. _seasonRoot.children] : _seasonRoot.children;
        _all = _sectionTray.refillWith<VuzavoviSeasonShopSection, ExchangeNode>(sections, (section, node) =>
        {
            section.initialize(node);
            section.onItemPurchaseDone += checkSections;
        }, node => node == golden ? _goldenShopTemplate.Create(_sectionTray.Object).Get<VuzavoviSeasonShopSection>() : null);
        Count();
        ScrollToActive();
    }

    /// <summary>Claims what is due for empty shelves, and then for all of them.</summary>
    async void checkSections()
    {
        // Shelves without a payout are left out, and the root stands last, so that the grand prize
        // comes after the shelves' own.
        ExchangeNode[] due = [.. _all.Select(static section => section.node).Where(static node => node.Payout.tokens.Count > 0), _seasonRoot];
        // With nothing due, the window isn't held and no shelf is updated or unlocked.
        if (!Array.Exists(due, static node => node.isClaimable()))
            return;
        using (Object.GetAbove<MonoModal>()?.Hold())
            foreach (ExchangeNode node in due)
            {
                // Asked anew for each node, since the window may have gone, or the node changed,
                // during the awaits before.
                if (!Exists(this) || !node.isClaimable())
                    continue;
                ServerRequest reply = await node.claim();
                // A failed claim ends the loop only; what was claimed before it is still shown
                // below.
                if (!reply.wasSuccessful)
                    break;
                await ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply), modal =>
                {
                    modal.isSeasonReward = node == _seasonRoot;
                    modal.setIntroSfx(Seasons.SeasonsTheme!.getString("mir_audio"));
                    modal.setTitleText(node == _seasonRoot ? new("You bought everything!") : new("{0} is sold out!", new StringLocalized(node.name)));
                });
            }
        if (!Exists(this))
            return;
        if (_seasonRoot.claimed)
        {
            // The golden shelf may now be affordable, so the tray is rebuilt; Fill also counts and
            // scrolls.
            Fill();
            return;
        }
        Count();
        foreach (VuzavoviSeasonShopSection section in _all)
            if (section.node.claimed)
                section.detectState();
        ScrollToActive();
        foreach (VuzavoviSeasonShopSection section in _all)
            await section.doUnlockAnimation();
    }

    void Count() => _sections.Value = $"{_seasonRoot.childrenComplete()}/{_seasonRoot.children.Count}";

    /// <summary>
    /// With no active shelf it goes to the first, so _all must not be empty.
    /// </summary>
    void ScrollToActive() => _sectionTray.scrollToVuzavovi((_all.Find(static section => section.isSectionActive) ?? _all[0]).Object, ScrollPlace.Center, null, ScrollTime);
}
