/*
 * Shows a wild daub on the card: the start flashes the glow, dims what lies below the cells and
 * marks the blocked cells, and the end flashes again and takes both back. Cells that
 * animateWildLocked marks in the meantime join the same list, so the end releases them too.
 */
namespace Ridar;

public sealed partial class AnimatedBingoCard
{
    const float Dimmed = 0.5f;

    /// <summary>Shines while the player may daub any cell, while what lies below the cells steps back.</summary>
    [Field] Image? _wildDaubCardGlow;
    [Field] Group? _bottomArea;

    /// <summary>What lies below the cells.</summary>
    public Group? bottomArea => _bottomArea;

    readonly List<BingoCardCell> _wildDaubLockedCells = [];
    Sequence _wildDaubStartSequence;
    Tween _bottomFade;

    public void animateWildDaub(BingoPowerups.PowerupWildDaub powerup)
    {
        if (_wildDaubCardGlow != null)
            _wildDaubStartSequence = new Sequence().Owner(this).Append(_wildDaubCardGlow.FadeTo(1, 0.2f)).Append(_wildDaubCardGlow.FadeTo(0, 0.6f));
        FadeBottom(Dimmed, 0.6f);
        // Cells of other cards must be left out: getAnimatedCell goes by column and row alone and
        // would mark this card's cell at that spot.
        foreach (BingoCardCell cell in powerup.blockedCellsAtCreation)
            if (cell.card == bingoCard)
                animateWildLocked(cell);
    }

    public void animateWildLocked(BingoCardCell cell)
    {
        if (_wildDaubLockedCells.Contains(cell))
            return;
        _wildDaubLockedCells.Add(cell);
        getAnimatedCell(cell).animateWildDaubBlocked();
    }

    public void animateWildDaubOver()
    {
        // Brings the opening flash to its end first, so that two sequences don't pull at the
        // glow's alpha.
        _wildDaubStartSequence.Complete();
        if (_wildDaubCardGlow != null)
            new Sequence().Owner(this).Append(_wildDaubCardGlow.FadeTo(1, 0.1f)).Append(_wildDaubCardGlow.FadeTo(0, 0.5f));
        FadeBottom(1, 0.5f);
        foreach (BingoCardCell cell in _wildDaubLockedCells)
            getAnimatedCell(cell).animateWildDaubBlockedOut();
        _wildDaubLockedCells.Clear();
    }

    /// <summary>Whoever daubs at once is faster than the way out.</summary>
    void FadeBottom(float alpha, float seconds)
    {
        // The earlier fade may still be running towards another alpha, so it has to stop before
        // the new one starts.
        _bottomFade.Kill();
        _bottomFade = _bottomArea?.FadeTo(alpha, seconds) ?? default;
    }
}
