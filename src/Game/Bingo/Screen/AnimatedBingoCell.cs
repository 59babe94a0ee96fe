namespace Ridar;

/// <summary>A cell as the player sees it: its number, what lies on it, and its daub.</summary>
public sealed class AnimatedBingoCell : Component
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

    BingoCardCell _cell = null!;
    SceneObject? _shownItem;

    public bool isDaubShown { get; private set; }
    public event Action<BingoCardCell>? onTapCell;

    public void initialize(BingoCardCell cell)
    {
        _cell = cell;
        Get<Button>()!.Clicked += () => onTapCell?.Invoke(cell);
        if (cell.number <= 0)
            (cell is { column: Centre, row: Centre } ? _free : _given).Active = true;
        else
            foreach (Text number in _numbers)
                number.Value = Values.Text(cell.number);
    }

    public void setHint(bool on) => _hint.Active = on && !_cell.daubed;

    public void setChance(bool on) => _chance.Active = on && !_cell.daubed;

    public void animateDaub()
    {
        setHint(false);
        setChance(false);
        _daub.Active = isDaubShown = true;
        _daub.ScaleTo(1.7f, 0.25f).From().Ease(Ease.OutBack);
        _burst.Create(Object);
    }

    public void animateBadDaub() => _face.ShakePosition(new(9, 0, 0), 0.35f);

    public void animateBingo()
    {
        if (_cell.number > 0)
            (_daub.Active, _bingo.Active) = (false, true);
        Object.PunchScale(new(0.3f), 0.4f, 3);
        _burst.Create(Object);
    }

    public void animateItemIn(BingoCardItems.CardItem item)
    {
        _shownItem = _item.Create(_face);
        _shownItem.Get<Image>()!.Picture = Assets.Get<Picture>(item.picture);
        (_number.Active, _itemNumber.Active) = (false, true);
        _itemNumber.MoveToFront();
    }

    /// <summary>The item jumps off the card and is gone. An obstacle leaves a cell that can still be daubed.</summary>
    public void animateItemOut()
    {
        (_number.Active, _itemNumber.Active) = (true, false);
        if (_shownItem is not { } item)
            return;
        _shownItem = null;
        item.SetParent(CanvasManager.GetLayerOf(Object), keepPlace: true);
        item.Get<ClipPlayer>()!.Play("out", item.Destroy);
    }
}
