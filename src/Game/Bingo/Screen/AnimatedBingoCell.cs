namespace Ridar;

/// <summary>A cell as the player sees it: its number, what lies on it, and its daub.</summary>
public sealed class AnimatedBingoCell : Component
{
    const int Centre = 2;

    [Field] Text _number, _itemNumber, _daubNumber;
    [Field] Image _item, _mark;

    /// <summary>The ball was called, for players who are shown it; and one daub here makes a bingo.</summary>
    [Field] SceneObject _hint, _chance;
    [Field] SceneObject _daub;

    BingoCardCell _cell = null!;

    public event Action<BingoCardCell>? onTapCell;

    public void initialize(BingoCardCell cell)
    {
        _cell = cell;
        bool given = cell.number <= 0;
        _number.Value = _itemNumber.Value = _daubNumber.Value = given ? "" : Values.Text(cell.number);
        Get<Button>()!.Clicked += () => onTapCell?.Invoke(cell);
        if (!given)
            return;
        _mark.Picture = Assets.Get<Picture>(cell is { column: Centre, row: Centre } ? "bingo/free-space" : "kit/daub-heart");
        _daub.Active = true;
    }

    public void setHint(bool on) => _hint.Active = on && !_cell.daubed;

    public void setChance(bool on)
    {
        if (_chance.Active == on)
            return;
        _chance.Active = on;
        if (on)
            _chance.ScaleTo(1.08f, 0.5f).Ease(Ease.InOutSine).Loops(-1, LoopKind.YoYo);
    }

    public void animateDaub()
    {
        setHint(false);
        setChance(false);
        _daub.Active = true;
        _daub.Scale = new(1.7f);
        _daub.ScaleTo(1, 0.28f).Ease(Ease.OutBack);
        Template.Create("kit/StarBurst", Object).DestroyAfter(1.2f);
    }

    public void animateBadDaub() => Object.Find("face")!.ShakePosition(new(9, 0, 0), 0.35f);

    public void showItem(BingoCardItems.CardItem item)
    {
        _item.Picture = Assets.Get<Picture>(item.picture);
        _item.Object.Active = true;
        _number.Object.Active = false;
    }

    /// <summary>The item jumps out of the cell and is gone. An obstacle leaves a cell that can still be daubed.</summary>
    public void animateItemCollected()
    {
        _itemNumber.Object.Active = false;
        _number.Object.Active = true;
        _item.Object.ScaleTo(1.9f, 0.25f).Ease(Ease.OutBack);
        _item.FadeTo(0, 0.3f).Delay(0.35f).OnComplete(() => _item.Object.Active = false);
    }
}
