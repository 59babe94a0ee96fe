using System.Numerics;

namespace Ridar;

/// <summary>A card as the player sees it.</summary>
public sealed class AnimatedBingoCard : Component
{
    const float CellInterval = 0.09f, GlideTime = 0.45f, CompleteAlpha = 0.5f;

    [Field] SceneObject _face, _claim;
    [Field] Group _cells;
    [Field] Button _claimButton;

    /// <summary>One for each bingo that the card can have; they light up.</summary>
    [Field] List<Image> _stars;
    [Field] Template _cell, _win;

    readonly Dictionary<BingoCardCell, AnimatedBingoCell> _map = [];

    public BingoCard card { get; private set; } = null!;
    public event Action<BingoCardCell>? onTapCell;

    public AnimatedBingoCell this[BingoCardCell cell] => _map[cell];

    public void initialize(BingoCard card)
    {
        this.card = card;
        for (int row = 4; row >= 0; row--)
            for (int column = 0; column < 5; column++)
            {
                var view = _cell.Create(_cells.Object).Get<AnimatedBingoCell>()!;
                view.initialize(card.cellMap[column, row]);
                view.onTapCell += cell => onTapCell?.Invoke(cell);
                _map[card.cellMap[column, row]] = view;
            }
        for (int i = 0; i < _stars.Count; i++)
            _stars[i].Object.Active = i < card.bingosMax;
        _claimButton.Clicked += card.requestClaimBingos;
        card.onBingosClaimed += animateBingos;
    }

    public void animateIn(float delay) => _face.OffsetTo(new(0, -Screen.Size.Y / Object.Scale.Y), 0.6f).From().Ease(Ease.OutBack, 1.1f).Delay(delay);

    /// <summary>Glides from where it was to where it is now.</summary>
    public void animateFrom(Vector3 place, float scale)
    {
        _face.WorldPosition = place;
        _face.OffsetTo(default, GlideTime).Ease(Ease.InOutCubic);
        _face.ScaleTo(scale / Object.Scale.X, GlideTime).From().Ease(Ease.InOutCubic);
    }

    /// <summary>After every ball and daub: offers the bingos that are due, and marks the cells whose daub makes another.</summary>
    public void showChances()
    {
        _claim.Active = card.canClaimBingos && card.hasPendingBingos;
        foreach ((BingoCardCell cell, AnimatedBingoCell view) in _map)
            view.setChance(card.canEarnBingos && card.blockingBingoCells.Contains(cell));
    }

    /// <summary>The cells light up one after the other, and a star for each bingo.</summary>
    void animateBingos(IReadOnlyList<Bingo> bingos)
    {
        showChances();
        if (card.complete)
            _cells.FadeTo(CompleteAlpha, 0.5f).Delay(1);
        _win.Create(_face);
        var lights = new Sequence().Owner(this);
        int lit = 0;
        foreach (BingoCardCell cell in bingos.SelectMany(static bingo => bingo.bingoCells))
            lights.Insert(++lit * CellInterval, _map[cell].animateBingo).InsertSound(lit * CellInterval, "kit/count", 0.5f, 1 + lit * 0.1f);
        for (int i = card.bingosClaimed - bingos.Count; i < Math.Min(card.bingosClaimed, _stars.Count); i++)
        {
            _stars[i].Grey = 0;
            _stars[i].Color = Color.White;
            _stars[i].Object.PunchScale(new(0.8f), 0.6f, 3);
        }
    }
}
