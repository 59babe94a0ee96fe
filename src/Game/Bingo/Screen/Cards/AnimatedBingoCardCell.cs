namespace Ridar;

/// <summary>
/// A cell as the player sees it: its number, its daub and what lies on it. Nearly everything gives back a sequence, which plays
/// by itself or as part of a longer one. What few cells need is made when it is needed.
/// </summary>
public sealed partial class AnimatedBingoCardCell : Component
{
    const int Centre = 2;

    /// <summary>The number, as it stands on the cell, on an item, on a daub and on a daub that is part of a bingo.</summary>
    [Field] List<Text> _numbers;
    [Field] SceneObject _face, _number, _itemNumber;

    /// <summary>The ball was called, for players who are shown it; and one daub here makes a bingo.</summary>
    [Field] SceneObject _hint, _chance;

    /// <summary>What lies on it once it is daubed, once it is part of a bingo, and from the start.</summary>
    [Field] SceneObject _daub, _bingo, _free, _given;
    [Field] Template _item, _burst;

    bool _highlightActive;
    SceneObject? _shownItem;

    public AnimatedBingoCard animatedCard { get; private set; } = null!;
    public BingoCardCell cell { get; private set; } = null!;

    /// <summary>What lies on the cell hangs here.</summary>
    public SceneObject itemParent => _face;

    /// <summary>The player has seen the daub; the round may know of it earlier.</summary>
    public bool isDaubShown { get; private set; }

    public event Action<BingoCardCell>? onTapped;

    public void initialize(AnimatedBingoCard card, BingoCardCell cell, bool highlightActive, float highlightDelay)
    {
        (animatedCard, this.cell, _highlightActive) = (card, cell, highlightActive);
        Get<Button>()!.Clicked += tapCell;
        if (cell.number <= 0)
            (cell is { column: Centre, row: Centre } ? _free : _given).Active = true;
        else
            foreach (Text number in _numbers)
                number.Value = Values.Text(cell.number);
    }

    public void tapCell() => onTapped?.Invoke(cell);

    public void animateDaubHighlight() => _hint.Active = _highlightActive && !cell.daubed;

    public void stopHighlight() => _hint.Active = false;

    public void stopHighlightIfNotDaubbed()
    {
        if (!cell.daubed)
            stopHighlight();
    }

    public void animatePreBingoHighlight() => _chance.Active = !cell.daubed;

    public void stopPreBingoHighlight() => _chance.Active = false;

    public Sequence handleDaub(Daub daub, bool skipItemOut)
    {
        Sequence sequence = animateDaubber(daub);
        return skipItemOut ? sequence : sequence.Insert(0, animateItemOut());
    }

    public Sequence animateDaubber(Daub daub)
    {
        stopHighlight();
        stopPreBingoHighlight();
        _daub.Active = isDaubShown = true;
        _burst.Create(Object);
        return new Sequence().Owner(this).Append(_daub.ScaleTo(1.7f, 0.25f).From().Ease(Ease.OutBack));
    }

    public Sequence animateDaubedFailed() => new Sequence().Owner(this).Append(_face.ShakePosition(new(9, 0, 0), 0.35f));

    public Sequence animateBingoLevel(int level) => new Sequence().Owner(this).Append(() =>
    {
        if (cell.number > 0)
            (_daub.Active, _bingo.Active) = (false, true);
        Object.PunchScale(new(0.3f), 0.4f, 3);
        _burst.Create(Object);
    });

    public Sequence animateItemIn(BingoCardItems.CardItem item)
    {
        _shownItem = _item.Create(_face);
        _shownItem.Get<Image>()!.Picture = Assets.Get<Picture>(item.picture);
        (_number.Active, _itemNumber.Active) = (false, true);
        _itemNumber.MoveToFront();
        return new();
    }

    /// <summary>The item jumps off the card and is gone. An obstacle leaves a cell that can still be daubed.</summary>
    public Sequence animateItemOut()
    {
        (_number.Active, _itemNumber.Active) = (true, false);
        if (_shownItem is { } item)
        {
            _shownItem = null;
            item.SetParent(CanvasManager.GetLayerOf(Object), keepPlace: true);
            item.Get<ClipPlayer>()!.Play("out", item.Destroy);
        }
        return new();
    }
}
