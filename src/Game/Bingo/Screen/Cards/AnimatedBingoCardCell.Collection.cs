using System.Numerics;

namespace Ridar;

/// <summary>Rounds in which items make a bingo together: they lie face down, show themselves when daubed, and fill the card's tray.</summary>
public sealed partial class AnimatedBingoCardCell
{
    const int Letter = 26, Bar = 28, Fennow = 33;
    const string GoldBar = "Gold_Bar";
    const float FlyingSize = 140, ShownAlpha = 0.5f;

    /// <summary>What shows where nothing lay.</summary>
    [Field] Template? _fakeBingoItem;
    [Field] Sound? _fakeBingoItemRevealSfx;

    SceneObject? _underGameObject;

    /// <summary>The letter or thing that the cell has for the collection.</summary>
    public AnimatedBingoCardItem? bingoCollectionItem { get; private set; }

    BingoCard Card => cell.card;

    /// <summary>It lies on the card's own layer, so that no cell covers it when it grows.</summary>
    void PlaceCollectionItem(AnimatedBingoCardItem view, BingoCardItems.CardItem item)
    {
        _underGameObject ??= Layer("under", behindNumber: true);
        view.Object.SetParent(_underGameObject);
        view.initialize(animatedCard, item);
        bingoCollectionItem = view;
        view.Object.Active = !animatedCard.isNavigationCard;
        view.iconCanvas.Alpha = 0; // until it is found
        if (Game.Me?.personal.getInt("dev_game_map") == 1)
            _text.Color = new(1, 0, 0);
    }

    Sequence RevealCollection() => bingoCollectionItem switch
    {
        null => RevealNothing(),
        { item.id: Letter } => RevealLetter(bingoCollectionItem),
        { item.id: Bar } => RevealThing(bingoCollectionItem, GoldBar),
        { item.id: Fennow } => RevealThing(bingoCollectionItem, "fennow_no_glove"),
        _ => new(),
    };

    /// <summary>A letter that isn't part of the word falls out.</summary>
    Sequence RevealNothing()
    {
        createAndPlayCellEffect();
        if (_fakeBingoItem == null || animatedCard.bingoWord.Length == 0)
            return new();
        SceneObject shown = _fakeBingoItem.Create(Object);
        Sequence sequence = new Sequence().Owner(this).AppendSound(_fakeBingoItemRevealSfx);
        if (shown.Get<Text>() is { } letter)
        {
            letter.Value = Helpers.GetRandomLetter(animatedCard.bingoWord.ToLowerInvariant()).ToUpperInvariant();
            letter.Color = letter.Color.WithAlpha(0.75f);
        }
        else
            shown.Get<Image>()!.DOFlashColor(new(1, 0, 0), 0.3f);
        return sequence.Append(shown.ShakePosition(new(20, 0, 0), 0.3f, 20, 0))
            .Append(shown.MoveYTo(-30, 0.6f).Relative()).Join(shown.Get<Graphic>()!.FadeTo(0, 0.6f))
            .Append(shown.Destroy);
    }

    Sequence RevealLetter(AnimatedBingoCardItem view)
    {
        if (view.collectionBingoText is not { } letter)
        {
            Log.Error($"[Bingo Core]: Missing Bingo Cell Letter on Collection Item {view.Object.Name}");
            return new();
        }
        int index = animatedCard.tray.incrementBingoLetterIndex();
        letter.Value = animatedCard.tray.getRevealedLetterString(index) ?? "";
        letter.Color = animatedCard.tray.getRevealedLetterColor(index);
        view.Object.Scale = default;
        return new Sequence().Owner(this).Append(() => view.iconCanvas.Alpha = ShownAlpha)
            .Append(view.Object.ScaleTo(1, 1).Ease(Ease.OutElastic)).Insert(0, Fly(view.iconCanvas.Object, index, static (card, i) => card.tray.getRevealedLetterCollectEffect(i)));
    }

    Sequence RevealThing(AnimatedBingoCardItem view, string animation)
    {
        int index = animatedCard.tray.incrementBingoLetterIndex();
        view.Object.Scale = default;
        return new Sequence().Owner(this).AppendInterval(0.5f).AppendSound(view.collectSfx).Append(() => view.iconCanvas.Alpha = BehindNumbers)
            .Append(view.Object.ScaleTo(1, 0.25f)).Append(Fly(view.iconCanvas.Object, index, (card, i) => card.tray.getRevealedBarCollectEffect(i, animation)));
    }

    /// <summary>A thing that didn't lie on the cell comes with its daub.</summary>
    /// <param name="picture">Has a group.</param>
    public Sequence animateGift(SceneObject picture) =>
        Fly(picture, animatedCard.tray.incrementBingoLetterIndex(), static (card, i) => card.tray.getRevealedBarCollectEffect(i, GoldBar));

    /// <summary>A copy pops up over its place in the tray and fills it.</summary>
    Sequence Fly(SceneObject picture, int index, Func<AnimatedBingoCard, int, Sequence?> effect)
    {
        if (index < 0)
            return new();
        VuzavoviBingoCollectionItem place = animatedCard.tray.letterVuzavovis[index];
        return new Sequence().Owner(this).Append(() =>
        {
            SceneObject copy = picture.Copy(animatedCard.animationLayer);
            copy.Get<Group>()!.Alpha = 1;
            copy.Size = new(FlyingSize);
            copy.WorldPosition = Object.WorldPosition;
            float there = place.Object.WorldScale.X * place.Object.Size.X / (FlyingSize * animatedCard.animationLayer.WorldScale.X);
            copy.ScaleTo(0, 0.25f).From().Ease(Ease.OutBack);
            new Sequence().Owner(copy).AppendInterval(0.25f).Append(copy.FlyTo(place.Object.WorldPosition, 0.45f).Ease(Ease.InOutCubic))
                .Join(copy.ScaleTo(there, 0.45f)).Append(() =>
                {
                    copy.Destroy();
                    Sequence filled = effect(animatedCard, index) ?? new();
                    animatedCard.tray.revealBingoLetter(index);
                    filled.Append(() => CheckCollection(place, index));
                });
        }).AppendInterval(0.7f);
    }

    /// <summary>The last one makes the bingo; the last but one lets the cells glow that may have it.</summary>
    void CheckCollection(VuzavoviBingoCollectionItem place, int index)
    {
        if (place == animatedCard.tray.lastLetter)
            Card.requestClaimBingos();
        else if (index + 2 == BingoGameInfo.DefaultCollect5ItemRequirement)
            foreach (BingoCardCell other in Card.cellsWithCollectionBingoCardItem)
                if (!other.daubed)
                    animatedCard.getAnimatedCell(other).animatePreBingoHighlight();
    }
}
