using System.Numerics;

namespace Ridar;

public sealed partial class AnimatedBingoCardCell
{
    const float BehindNumbers = 0.6f;

    /// <summary>How the number stands on an item.</summary>
    [Field] Color _colorOnItem;
    [Field] Stroke _outlineOnItem;
    [Field] Curve _itemIntroCurve;
    [Field] Color _superChargeColor;
    [Field] bool _playCellEffects = true;

    AnimatedBingoCardItem? _animatedCardItem;
    AnimatedCellEffect? _cellEffect;

    /// <summary>The prize, obstacle or tool on the cell; letters of a collection are apart.</summary>
    public AnimatedBingoCardItem? animatedCardItem => Exists(_animatedCardItem) ? _animatedCardItem : null;

    public Sequence animateItemIn(BingoCardItems.CardItem item, bool skipAnimateIn = false)
    {
        string? given = _bingoGameInfo.cardItemOverrides.GetValueOrDefault(item.id)?.prefabPath;
        SceneObject made = Helpers.CreateSceneObject(VexmorML.HasVexmorMLContent(given) ? given : item.prefab) ??
            Helpers.CreateSceneObject(Helpers.settingString("base_bingo_card_item_address"))!;
        var view = made.Get<AnimatedBingoCardItem>()!;
        if (item is BingoCardItems.CardItemCollectionBingo)
        {
            PlaceCollectionItem(view, item);
            return new();
        }
        made.SetParent(itemParent);
        made.Scale = default;
        _animatedCardItem = view;
        view.initialize(animatedCard, item);
        return skipAnimateIn ? new() : view.animateIn();
    }

    /// <summary>What lies here comes to light, and the number stands out from it.</summary>
    public void ShowItem()
    {
        itemParent.Active = true;
        (_text.Color, _text.Outline) = (_colorOnItem, _outlineOnItem);
        _daubHighlightColorInitial = _colorOnItem;
    }

    /// <summary>It is collected, and gone. A cell that was blocked can still be daubed.</summary>
    public Sequence animateItemOut()
    {
        bool reveals = IsCollection && !animatedCard.isNavigationCard;
        if (animatedCardItem is not { } view)
            return reveals ? RevealCollection() : new();
        Sequence sequence = view.animateCollected(() =>
        {
            createAndPlayCellEffect();
            _animatedCardItem = null;
        });
        return reveals ? new Sequence().Owner(this).Append(sequence).Join(RevealCollection()) : sequence; // the item's own sequence goes with the item
    }

    /// <summary>A prize pops up in front of the card, before it takes its place behind the number.</summary>
    public Sequence animatePregamePrizeIn(Color tint, float fadeTime)
    {
        if (animatedCardItem is not { } view)
            return new();
        return new Sequence().Owner(this).Append(() =>
        {
            view.Object.SetParent(animatedCard.animationLayer, keepPlace: true);
            view.iconCanvas.Alpha = 1;
            view.Object.Scale = default;
            view.icon?.DOFlashColor(tint, fadeTime);
        }).Append(view.Object.ScaleTo(Object.WorldScale.X / animatedCard.animationLayer.WorldScale.X, 0.75f).Ease(_itemIntroCurve));
    }

    public Sequence animatePrizesBehindNumbers()
    {
        if (animatedCardItem is not { } view)
            return new();
        return new Sequence().Owner(this).Append(view.iconCanvas.FadeTo(BehindNumbers, 0.4f)).Append(() =>
        {
            view.Object.SetParent(itemParent, keepPlace: true);
            (view.Object.Offset, view.Object.Scale) = (default, Vector3.One);
        });
    }

    /// <summary>The prize is worth more in this round.</summary>
    public Sequence animateSuperChargeIntro()
    {
        if (animatedCardItem is not { item.canBeSuperCharged: true } view)
            return new();
        return new Sequence().Owner(this).Append(animatePregamePrizeIn(_superChargeColor, 2.5f))
            .Insert(0.75f, animatePrizesBehindNumbers()).Insert(0, view.animateSuperChargeIntro());
    }

    /// <summary>A burst for what is collected, greater at higher levels of boost.</summary>
    public void createAndPlayCellEffect()
    {
        if (!_playCellEffects)
            return;
        if (!Exists(_cellEffect))
            _cellEffect = Helpers.CreatePrefab<AnimatedCellEffect>(Constants.PrefabKeys.VuzavoviAnimatedBingoCellEffect, Object);
        _cellEffect?.playCellAnimation(_boostSequence);
    }
}
