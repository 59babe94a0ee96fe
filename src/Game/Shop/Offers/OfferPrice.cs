using System.Numerics;

namespace Ridar;

/// <summary>What an offer costs, what it is worth, and the points that the purchase brings.</summary>
public sealed class OfferPrice : Component, ILocalized
{
    const float LargeWorth = 1.4f;

    /// <summary>On the button.</summary>
    [Field] Text _priceText;

    /// <summary>Struck through; there when the product is worth more than it costs.</summary>
    [Field] Text? _ogValueText;

    /// <summary>The line through it.</summary>
    [Field] SceneObject? _lineFill;

    /// <summary>A price that is paid with things of the game.</summary>
    [Field] MLDisplay? _costMLDisplay;
    [Field] StringLocalized _freeText = new("Free!");
    [Field] SceneObject? _vipArea;
    [Field] Text? _vipAmountText;

    ExchangeNode? _node;
    Vector2? _place;

    /// <summary>The product that it shows; null when it isn't sold for money.</summary>
    public TypeRow? Product { get; private set; }

    public void Show(ExchangeNode node)
    {
        _node = node;
        VexmorMLNode cost = node.getCost();
        Product = cost.tokens is [VexmorMLLeafIAP iap, ..] ? TypeSelect.Select("iaps", iap.typeId) : null;
        float value = Product?.getFloat("value_usd") ?? 0;
        _ogValueText?.Object.Active = value > 0;
        _vipArea?.Active = false;
        _costMLDisplay?.clear();
        if (Product is not { } product)
        {
            _priceText.Value = cost.tokens.Count == 0 ? _freeText.value : "";
            if (cost.tokens.Count > 0)
                _costMLDisplay?.fillDisplay(cost);
            return;
        }
        _priceText.Value = PublishingIAP.FormattedPrice(product.id);
        _ogValueText?.Value = PublishingIAP.LocalizedValue(product.id, value);
        double points = ShopPayout.VipPoints(RuleWorld.Instance, product).target();
        _vipArea?.Active = points > 0;
        _vipAmountText?.Value = $"+{Helpers.Number(points)}";
    }

    /// <summary>It can't be bought any more.</summary>
    public void Dim()
    {
        Button buy = _priceText.Object.GetAbove<Button>()!;
        buy.Interactable = false;
        buy.Get<QuickAnimation>()?.Enabled = false;
    }

    bool Strikes => _lineFill != null && _ogValueText is { Object.Active: true };

    /// <summary>The worth stands where the price will be.</summary>
    public void PrepareStrike()
    {
        if (!Strikes)
            return;
        SceneObject worth = _ogValueText!.Object;
        (_place, worth.Scale, _lineFill!.Scale) = (worth.Offset, new(LargeWorth), new(0, 1, 1));
        worth.WorldPosition += new Vector3(_priceText.Object.WorldRect.Center - worth.WorldRect.Center, 0);
        _priceText.Object.Scale = default;
    }

    public void Strike()
    {
        if (!Strikes || _place is not { } place)
            return;
        SceneObject worth = _ogValueText!.Object;
        _ = new Sequence().Owner(this)
            .Append(_lineFill!.ScaleTo(Vector3.One, 0.3f))
            .Append(worth.OffsetTo(place, 0.5f).Ease(Ease.InOutQuad)).Join(worth.ScaleTo(Vector3.One, 0.5f))
            .Join(_priceText.Object.ScaleTo(Vector3.One, 0.5f).Ease(AnimationEase.EaseOutElasticSoft).Delay(0.3f)); // when that has made room
    }

    protected override void OnDestroy() => Tweens.Kill(this);

    public void updateLanguage()
    {
        if (_node != null)
            Show(_node);
    }
}
