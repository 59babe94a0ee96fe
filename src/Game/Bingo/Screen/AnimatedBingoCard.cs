namespace Ridar;

/// <summary>A card as the player sees it.</summary>
public sealed class AnimatedBingoCard : Component
{
    [Field] SceneObject _cells, _bingos;
    [Field] Template _cell = Assets.Get<Template>("bingo/Cell");
    [Field] Template _win;
    [Field] Button _claim;

    readonly Dictionary<BingoCardCell, AnimatedBingoCell> _map = [];
    bool pulsing;

    public BingoCard card { get; private set; } = null!;
    public event Action<BingoCardCell>? onTapCell;

    public AnimatedBingoCell this[BingoCardCell cell] => _map[cell];

    public void initialize(BingoCard card)
    {
        this.card = card;
        for (int row = 4; row >= 0; row--)
            for (int column = 0; column < 5; column++)
            {
                var view = _cell.Create(_cells).Get<AnimatedBingoCell>()!;
                view.initialize(card.cellMap[column, row]);
                view.onTapCell += cell => onTapCell?.Invoke(cell);
                _map[card.cellMap[column, row]] = view;
            }
        _claim.Clicked += card.requestClaimBingos;
        card.onBingosClaimed += Celebrate;
    }

    protected override void Update()
    {
        bool due = card.canClaimBingos && card.hasPendingBingos;
        _claim.Interactable = due;
        if (due != pulsing)
        {
            pulsing = due;
            Tweens.Kill(_claim.Object);
            _claim.Object.Scale = new(1);
            if (due)
                _claim.Object.ScaleTo(1.1f, 0.35f).Ease(Ease.InOutSine).Loops(-1, LoopKind.YoYo);
        }
    }

    /// <summary>Marks the cells whose daub makes a bingo: after every ball and daub.</summary>
    public void showChances()
    {
        foreach ((BingoCardCell cell, AnimatedBingoCell view) in _map)
            view.setChance(!cell.daubed && card.canEarnBingos && card.blockingBingoCells.Contains(cell));
    }

    void Celebrate(IReadOnlyList<Bingo> bingos)
    {
        SceneObject win = _win.Create(Object);
        win.Find("word")!.Scale = new(0.2f);
        win.Find("word")!.ScaleTo(1, 0.5f).Ease(Ease.OutBack);
        win.Find("rays")!.TurnTo(90, 2.4f).Ease(Ease.Linear);
        win.Get<Group>()!.FadeTo(0, 0.5f).Delay(1.9f).OnComplete(win.Destroy);
        foreach (Bingo _ in bingos)
        {
            SceneObject star = new("star", _bingos) { Size = new(52, 52) };
            star.Add<Image>(static image => image.Picture = Assets.Get<Picture>("kit/star"));
        }
        float delay = 0;
        foreach (BingoCardCell cell in bingos.SelectMany(static bingo => bingo.bingoCells))
            _map[cell].Object.PunchScale(new(0.25f), 0.4f, 3).Delay(delay += 0.06f);
    }
}
