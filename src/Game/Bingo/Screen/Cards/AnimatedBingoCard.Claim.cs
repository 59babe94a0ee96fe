namespace Ridar;

public sealed partial class AnimatedBingoCard
{
    const float CellInterval = 0.09f, CompleteAlpha = 0.5f;

    [Field] SceneObject _claim;
    [Field] Button _claimButton;

    /// <summary>One for each bingo that the card can have; they light up.</summary>
    [Field] List<Image> _stars;
    [Field] Template _win;

    public SceneObject claimBingosButton => _claimButton.Object;

    void InitializeClaim()
    {
        for (int i = 0; i < _stars.Count; i++)
            _stars[i].Object.Active = i < bingoCard.bingosMax;
        _claimButton.Clicked += tapRequestBingo;
    }

    public void tapRequestBingo() => bingoCard.requestClaimBingos();

    /// <summary>After every ball and daub: offers the bingos that are due, and marks the cells whose daub makes another.</summary>
    public void ShowChances()
    {
        _claim.Active = bingoCard.canClaimBingos && bingoCard.hasPendingBingos;
        foreach (AnimatedBingoCardCell view in _cellViews)
            if (bingoCard.canEarnBingos && view.cell.isBlockingBingo)
                view.animatePreBingoHighlight();
            else
                view.stopPreBingoHighlight();
    }

    /// <summary>The cells light up one after the other, and a star for each bingo.</summary>
    public Sequence animateBingo(IReadOnlyList<Bingo> bingos)
    {
        ShowChances();
        if (complete)
            _cells.FadeTo(CompleteAlpha, 0.5f).Delay(1);
        _win.Create(_face);
        Sequence lights = new Sequence().Owner(this);
        int lit = 0;
        foreach (Bingo bingo in bingos)
            foreach (BingoCardCell cell in bingo.bingoCells)
                lights.Insert(++lit * CellInterval, getAnimatedCell(cell).animateBingoLevel(bingo.bingosEarned))
                    .InsertSound(lit * CellInterval, "kit/count", 0.5f, 1 + lit * 0.1f);
        for (int i = bingoCard.bingosClaimed - bingos.Count; i < Math.Min(bingoCard.bingosClaimed, _stars.Count); i++)
        {
            _stars[i].Grey = 0;
            _stars[i].Color = Color.White;
            _stars[i].Object.PunchScale(new(0.8f), 0.6f, 3);
        }
        return lights;
    }
}
