namespace Ridar;

/// <summary>
/// A part of a chain: one large offer, or two small ones. The way through the chain goes down in one panel and up in the next, and arrows
/// show it.
/// </summary>
public sealed class VuzavoviModalShopChainPanel : MonoVuzavovi
{
    internal const string SizeTall = "Tall", SizeSmall = "Small";

    const float Slide = 0.5f, SlideDelay = 0.07f, ArrowFade = 0.2f;

    [Field] VuzavoviShopItem _tallVuzavovi;

    /// <summary>The upper one first.</summary>
    [Field] List<VuzavoviShopItem> _smallVuzavovis;
    [Field] Group _canvasGroup, _canvasGroupOfArrowParent;

    /// <summary>To the next panel, and between the small offers.</summary>
    [Field] SceneObject _upperRightArrow, _lowerRightArrow, _upArrow, _downArrow;

    /// <summary>Behind the offers, where the chain has a look of its own.</summary>
    [Field] Image _tallBackground;
    [Field] List<Image> _smallBackgrounds;

    readonly List<(VuzavoviShopItem Item, Image Background)> _links = [];
    TypeRow? _theme;

    public Group canvasGroup => _canvasGroup;

    /// <summary>The player has all that is in it.</summary>
    public bool IsComplete => _links.TrueForAll(static link => link.Item.shopItemExchange.claimed);

    public void setUpPanel(IReadOnlyList<ExchangeNode> shopItems, bool isTravelingUp, TypeRow? theme, Action<VuzavoviShopItem, ExchangeNode> add)
    {
        _theme = theme;
        bool isTall = shopItems.Count == 1, isLast = shopItems[^1].siblingNext == null;
        _upperRightArrow.Active = isTravelingUp && !isLast;
        _lowerRightArrow.Active = !isTravelingUp && !isLast;
        _upArrow.Active = isTravelingUp && !isTall;
        _downArrow.Active = !isTravelingUp && !isTall;
        if (isTall)
        {
            toState<StateTall>();
            _links.Add((_tallVuzavovi, _tallBackground));
        }
        else
        {
            toState<StateSmall>();
            _links.AddRange(_smallVuzavovis.Zip(_smallBackgrounds));
            if (isTravelingUp)
                _links.Reverse();
        }
        for (int i = 0; i < _links.Count; i++)
            add(_links[i].Item, shopItems[i]);
        ShowTheme();
    }

    public void determineVuzavoviStates()
    {
        foreach ((VuzavoviShopItem item, _) in _links)
            item.determineState();
        ShowTheme();
    }

    void ShowTheme()
    {
        foreach ((VuzavoviShopItem item, Image background) in _links)
        {
            string look = $"vuzavovi_{(state is StateTall ? "tall" : "small")}_{(item.state is VuzavoviShopItem.StateIdle ? "active" : "inactive")}";
            if (_theme?.hasColumn(look) == true)
                Helpers.SetContent(background, _theme.getRaw(look));
        }
    }

    /// <summary>Its offers come in from so far to the right, the arrows when all are there.</summary>
    public void introSlide(float distance, float delay)
    {
        _canvasGroupOfArrowParent.Alpha = 0;
        Sequence entry = new Sequence().Owner(this);
        foreach ((VuzavoviShopItem item, _) in _links)
        {
            float place = item.Object.Offset.X;
            item.Object.Offset = item.Object.Offset with { X = place + distance };
            entry.Insert(delay, item.Object.OffsetXTo(place, Slide).Ease(Ease.OutCubic));
            delay += SlideDelay;
        }
        entry.Append(_canvasGroupOfArrowParent.FadeTo(1, ArrowFade));
    }

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }

    public sealed class StateTall : MonoState;
    public sealed class StateSmall : MonoState;
}
