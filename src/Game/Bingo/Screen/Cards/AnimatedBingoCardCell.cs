using static Ridar.BingoGameInfo;

namespace Ridar;

/// <summary>
/// A cell as the player sees it: its number, its daub and what lies on it. It holds no rules. Nearly everything gives back a
/// sequence, which plays by itself or as part of a longer one. What few cells need is made when it is needed.
/// </summary>
public sealed partial class AnimatedBingoCardCell : Component
{
    const int Centre = 2;

    [Field] Shape _ground;
    [Field] Text _text;

    /// <summary>What developers may see of the round before it is played. Small copies of a card have none.</summary>
    [Field] Template? _marks;

    /// <summary>On a small copy of a card, how large a daubed cell is.</summary>
    [Field] float _daubNavCardScale = 0.8f;

    BingoGameInfo _bingoGameInfo = null!;
    int _boostSequence = 1;

    public AnimatedBingoCard animatedCard { get; private set; } = null!;
    public BingoCardCell cell { get; private set; } = null!;
    public Text text => _text;

    /// <summary>What lies on the cell hangs here, behind the number.</summary>
    public SceneObject itemParent => field ??= Layer("item", behindNumber: true);

    /// <summary>The player has seen the daub; the round may know of it earlier.</summary>
    public bool isDaubShown { get; private set; }

    bool IsCollection => _bingoGameInfo.bingoTypesAllowed == BingoTypesAllowed.CardItem;

    public event Action<BingoCardCell>? onTapped;

    public void initialize(AnimatedBingoCard card, BingoCardCell cell, bool highlightActive, float highlightDelay)
    {
        (animatedCard, this.cell, _daubHighlightActive, _daubHighlightDelayTime) = (card, cell, highlightActive, highlightDelay);
        _bingoGameInfo = card.bingoGameInfo;
        _boostSequence = Math.Max(1, _bingoGameInfo.boostLevel);
        _daubHighlightColorInitial = _text.Color;
        Get<Button>()!.Clicked += tapCell;
        if (cell.number > 0)
            _text.Value = Values.Text(cell.number);
        else
            _text.Object.Active = false;
        InitializeTile();
        if (cell.daubed)
            ShowGiven();
        if (Game.Me?.personal.getInt("dev_game_map") is not (null or 0) && _marks != null)
            ShowMarks(_marks.Create(Object));
    }

    void ShowMarks(SceneObject marks)
    {
        marks.Find("barred")!.Active = cell.card.isCellBlacklisted(cell);
        marks.Find("called")!.Active = Context.Get<BingoGameGenerator>()?.ballsWillBeCalled.Contains(cell.number) == true;
    }

    /// <summary>A cell that is daubed from the start.</summary>
    void ShowGiven()
    {
        isDaubShown = true;
        _text.Object.Active = false;
        Daub.ShowGiven(HasPaths && cell.card.startCells.Contains(cell) ? AnimatedBingoDaub.Given.Start
            : cell is { column: Centre, row: Centre } ? AnimatedBingoDaub.Given.Middle : AnimatedBingoDaub.Given.Other);
        if (animatedCard.isNavigationCard)
            Object.Scale = new(_daubNavCardScale);
    }

    /// <summary>The player's tap; a ball that is daubed by itself comes the same way.</summary>
    public void tapCell() => onTapped?.Invoke(cell);

    SceneObject Layer(string name, bool behindNumber = false)
    {
        SceneObject layer = new(name, Object);
        layer.Stretch();
        if (behindNumber)
            layer.SiblingIndex = _text.Object.SiblingIndex;
        return layer;
    }

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        if (Exists(_ready))
            _ready.Destroy(); // it may stand on another layer
    }
}
