namespace Ridar;

/// <summary>Themed ground that lies on the cells until they are daubed, as in rooms with paths.</summary>
public sealed partial class AnimatedBingoCardCell
{
    [Field] Template? _tile;

    /// <summary>What paths are made of.</summary>
    [Field] Color _pathGround;

    /// <summary>None where cells are daubed.</summary>
    public AnimationSequenceSkeleton? backGroundSkeleton { get; private set; }

    /// <summary>A path over the card is complete.</summary>
    public event Action<IReadOnlyList<BingoCardCell>>? OnPathComplete;

    bool HasPaths => _bingoGameInfo.bingoTypesAllowed == BingoGameInfo.BingoTypesAllowed.Wendrake;

    void InitializeTile()
    {
        SceneObject? tile = _bingoGameInfo.tileOverridePath is { Length: > 0 } own ? Helpers.CreateSceneObject(own) : HasPaths ? _tile?.Create() : null;
        if (tile == null)
            return;
        tile.SetParent(Object);
        tile.MoveToBack();
        backGroundSkeleton = tile.Get<AnimationSequenceSkeleton>()!;
        if (animatedCard.isNavigationCard)
            tile.Scale = new(_daubNavCardScale);
        if (HasPaths)
            _ground.Blend = _pathGround;
        if (HasPaths && cell.daubed)
            backGroundSkeleton.play("outro");
    }

    /// <summary>The ground turns over; then the paths go on that the cell has completed.</summary>
    Sequence TurnTile()
    {
        Sequence sequence = new Sequence().Owner(this).Append(() =>
        {
            stopHighlight();
            stopPreBingoHighlight();
        }).Append(backGroundSkeleton!.play("outro")).Join(_text.Object.ScaleTo(0, 0.35f));
        return HasPaths && !animatedCard.isNavigationCard ? sequence.Append(() => Game.WaitOneFrame(TellPaths)) : sequence;
    }

    void TellPaths()
    {
        foreach (IReadOnlyList<BingoCardCell> path in cell.card.pathsPending.ToArray())
            OnPathComplete?.Invoke(path);
        cell.card.pathsPending.Clear();
    }
}
