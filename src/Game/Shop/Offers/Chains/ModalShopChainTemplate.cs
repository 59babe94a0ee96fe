/*
 * Splits a chain of offers into panels and keeps the tray moved past the finished ones at its
 * start. The base's make calls ShowTheme, if there is a theme, and then Fill, which builds the
 * panels, skips those already done and lets the rest slide in. After a purchase the panels refresh
 * and Slide moves on, unless it was the last link, which closes the window. _hidden counts the
 * panels gone from the left and only grows.
 */
namespace Ridar;

/// <summary>A long chain of offers in panels, which slide away when the player has all of them.</summary>
public sealed class ModalShopChainTemplate : ModalOfferGroup
{
    /// <summary>So many always stay.</summary>
    const int MaxPanels = 3;
    const float SlideTime = 0.37f, EntryDelay = 0.3f, PanelDelay = 0.07f;

    [Field] MonoTray2 _tray;
    [Field] RowLayout _trayLayoutGroup;

    readonly List<VuzavoviModalShopChainPanel> _panels = [];
    TypeRow? _theme;
    float _start;
    int _hidden;

    protected override int Set => Constants.ExchangeIds.ShopChainCategories;

    public static bool IsAvailable(int categoryId) => IsAvailable(Constants.ExchangeIds.ShopChainCategories, categoryId);

    protected override void Fill(IReadOnlyList<ExchangeNode> offers)
    {
        _tray.fillWith<VuzavoviModalShopChainPanel, List<ExchangeNode>>(InPanels(offers), (panel, links) =>
        {
            // The count is read before the panel is added, so panel 0 goes down, panel 1 up and
            // panel 2 down again.
            panel.setUpPanel(links, isTravelingUp: _panels.Count % 2 == 1, _theme, Add);
            _panels.Add(panel);
        });
        // Must be kept before the first Slide, which reckons the tray's place from it.
        _start = _tray.Object.Offset.X;
        Slide(0);
        for (int i = _hidden; i < _panels.Count; i++)
            _panels[i].introSlide(MaxPanels * PanelStep, EntryDelay + (i - _hidden) * PanelDelay);
    }

    protected override void ShowTheme(TypeRow theme) => _theme = theme;

    /// <summary>A tall link alone, small ones in pairs.</summary>
    internal static List<List<ExchangeNode>> InPanels(IEnumerable<ExchangeNode> offers)
    {
        List<List<ExchangeNode>> panels = [];
        List<ExchangeNode> small = [];
        foreach (ExchangeNode offer in offers)
            switch (offer.typeRow.getString("size"))
            {
                case VuzavoviModalShopChainPanel.SizeTall when small.Count == 0: panels.Add([offer]); break;
                case VuzavoviModalShopChainPanel.SizeTall: Log.Error("Invalid layout please check the node sequence order of Shop Chain Items"); break;
                case VuzavoviModalShopChainPanel.SizeSmall:
                    small.Add(offer);
                    if (small.Count < 2)
                        break;
                    panels.Add(small);
                    // A new list, since panels still holds the old one, and clearing that would
                    // empty the panel just made.
                    small = [];
                    break;
                case var other: Log.Error($"Invalid size for shop chain item: {other}"); break;
            }
        return panels;
    }

    protected override void Purchased(VuzavoviShopItem item, bool success)
    {
        if (success && item.shopItemExchange.siblingNext == null)
        {
            close();
            return;
        }
        foreach (VuzavoviModalShopChainPanel panel in _panels)
            panel.determineVuzavoviStates();
        Slide(SlideTime);
    }

    protected override void Ended() => close();

    /// <summary>Panels that are done leave to the left.</summary>
    void Slide(float seconds)
    {
        // Stops at the first unfinished panel and leaves the last three: of five panels at most
        // two go, even when all are done.
        while (_hidden < _panels.Count - MaxPanels && _panels[_hidden].IsComplete)
            _panels[_hidden++].canvasGroup.FadeTo(0, seconds);
        // Measured from _start and not from the present place, so a call during a slide still ends
        // right: with _hidden at 2, two steps left of _start.
        _tray.Object.OffsetXTo(_start - _hidden * PanelStep, seconds).Ease(Ease.InOutSine).Owner(this);
    }

    float PanelStep => _panels.Count == 0 ? 0 : _trayLayoutGroup.Spacing + _panels[0].Object.Size.X;
}
