using System.Numerics;

namespace Ridar;

/// <summary>What the last shot needs of a card.</summary>
public sealed partial class AnimatedBingoCard
{
    const int PickAxe = 23;

    /// <summary>Where the card's summary begins after the round.</summary>
    [Field] SceneObject? _bingoPlacementStartAnchor;
    [Field] float _luckyShotAnimItemDuration = 0.3f, _luckyShotAnimItemScale = 1.5f, _luckyShotAnimItemRotation = 15, _luckyShotAnimItemRotationDuration = 0.15f;

    public Vector3 bingoPlacementStartPosition => (_bingoPlacementStartAnchor ?? Object).WorldPosition;

    /// <summary>Cells that would make a bingo shine in front of the room.</summary>
    public void turnOnAllBlockingCells()
    {
        if (!bingoCard.canClaimBingos)
            return;
        foreach (BingoCardCell cell in bingoCard.cells.Where(bingoCard.bingoCardItems.hasInstantBingo).Union(bingoCard.cellsCloseToBingo))
            if (!cell.daubed && !bingoCard.bingoCardItems.isBlockingCell(cell))
                getAnimatedCell(cell).animateBingoReady(CanvasManager.Layer.Modal);
    }

    public void turnOffAllBlockingCells()
    {
        foreach (AnimatedBingoCardCell view in _cellViews)
            view.killBingoReadyAnimation();
    }

    /// <summary>What the card looks like once nothing more can be daubed on it.</summary>
    public void animateOutBottom()
    {
        claim.ShowClaimButton(false);
        claim.EndAvailable();
        if (bingoCard.isFireCard)
            showFireCardBorderSmall();
        puzzle.showNew();
    }

    /// <summary>Puts something on the card, in its middle.</summary>
    public void setUnderMask(SceneObject o, bool keepPlace)
    {
        o.SetParent(animationLayer, keepPlace);
        o.Offset = default;
    }

    /// <summary>The card gives way by that much, and springs back.</summary>
    public Sequence animateScale(float step)
    {
        float size = Object.Scale.X;
        return new Sequence().Owner(this).Append(Object.ScaleTo(size + step, 0.1f)).Append(Object.ScaleTo(size, 0.1f).Ease(Ease.OutElastic));
    }

    /// <summary>Items that the shot could still win jump up.</summary>
    public void playLuckyShotPostgameItemAnim(ICollection<int> itemIds)
    {
        foreach (AnimatedBingoCardCell view in _cellViews)
            if (!view.cell.daubed && view.animatedCardItem is { item.id: not PickAxe } item && itemIds.Contains(item.item.id))
                Wiggle(view, item);
    }

    void Wiggle(AnimatedBingoCardCell cell, AnimatedBingoCardItem item)
    {
        SceneObject icon = item.iconCanvas.Object;
        Sequence sequence = new Sequence().Owner(this).Append(() => item.Object.SetParent(animationLayer, keepPlace: true))
            .Append(item.iconCanvas.FadeTo(1, _luckyShotAnimItemDuration)).Join(icon.ScaleTo(_luckyShotAnimItemScale, _luckyShotAnimItemDuration));
        for (int i = 0; i < 6; i++)
            sequence.Append(icon.TurnTo(i % 2 == 0 ? _luckyShotAnimItemRotation : -_luckyShotAnimItemRotation, _luckyShotAnimItemRotationDuration));
        sequence.Append(icon.TurnTo(0, 0.1f)).Append(icon.ScaleTo(1, _luckyShotAnimItemDuration)).Append(() => item.Object.SetParent(cell.itemParent, keepPlace: true));
    }
}
