using System.Numerics;

namespace Ridar;

public sealed partial class ModalBingo
{
    [Field] SceneObject _cards;
    [Field] Template _card;
    [Field] Color _daubHighlightColour = new(1, 0.72f, 0.11f);

    readonly Dictionary<BingoCard, AnimatedBingoCard> _animatedBingoCardMap = [];

    /// <summary>Where each card is seen.</summary>
    public IReadOnlyDictionary<BingoCard, AnimatedBingoCard> animatedBingoCardMap => _animatedBingoCardMap;

    void MakeCards()
    {
        foreach (BingoCard card in _bingoCards.bingoCards)
        {
            var view = _card.Create(_cards).Get<AnimatedBingoCard>()!;
            view.initialize(card, _bingoGameInfo, _bingoGameInfo.daubHighlightActive || BingoGameInfo.ShowDaubAvailableFTUE, _bingoGameInfo.ballCallInterval, _daubHighlightColour);
            _animatedBingoCardMap[card] = view;
            view.onTapCell += handleTapCell;
            view.onTriggerDaubAnimation += doAnimateDaubEvent;
            card.onBadDaub += animateBadDaub;
            card.onBingosClaimed += animateBingos;
        }
    }

    public AnimatedBingoCardCell View(BingoCardCell cell) => _animatedBingoCardMap[cell.card].getAnimatedCell(cell);

    /// <summary>What it says of a card is done on every view of that card.</summary>
    public Sequence animateAllBingoCards(BingoCard card, Func<AnimatedBingoCard, Sequence> animation) => animation(_animatedBingoCardMap[card]);

    public void animateAllBingoCards(BingoCard card, Action<AnimatedBingoCard> animation) => animation(_animatedBingoCardMap[card]);

    public void stopAllHighlighters()
    {
        foreach (AnimatedBingoCard card in _animatedBingoCardMap.Values)
            card.stopHighlighters();
    }

    /// <summary>The cards glide to where they are as large as they can be above something of that height.</summary>
    public void makeRoomBelow(float height)
    {
        (AnimatedBingoCard Card, Vector3 Place, float Scale)[] before = [.. _animatedBingoCardMap.Values.Select(static card => (card, card.Object.WorldPosition, card.Object.Scale.X))];
        _cards.Get<FillLayout>()!.Padding = new(0, 0, 0, height);
        Layout.Now();
        foreach ((AnimatedBingoCard card, Vector3 place, float scale) in before)
            card.animateFrom(place, scale);
    }
}
