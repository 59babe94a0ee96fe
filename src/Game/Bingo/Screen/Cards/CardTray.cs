/*
 * Fills a tray with places, one for each letter of the card's word or several with the same
 * picture, and tracks which is filled next. initialize adds the places, and only in CardItem
 * rounds. incrementBingoLetterIndex then hands out places in order, and the getRevealed methods
 * and revealBingoLetter act on a place through LetterAt, which turns a negative index into the
 * next open one.
 */
namespace Ridar;

/// <summary>The tray above the cells, in rounds in which items make a bingo together.</summary>
public sealed class CardTray : CardPart
{
    [Field] MonoTray2? _letterTray;
    [Field] Template? _letter;

    readonly List<VuzavoviBingoCollectionItem> _letterVuzavovis = [];

    public IReadOnlyList<VuzavoviBingoCollectionItem> letterVuzavovis => _letterVuzavovis;

    /// <summary>The place that is filled next.</summary>
    public int bingoLetterIndex { get; private set; }

    /// <summary>The last place, once it is about to be filled.</summary>
    public VuzavoviBingoCollectionItem? lastLetter { get; private set; }

    public void initialize()
    {
        if (_letterTray == null)
            return;
        _letterTray.Object.Active = bingoGameInfo.bingoTypesAllowed == BingoGameInfo.BingoTypesAllowed.CardItem;
        if (!_letterTray.Object.Active)
            return;
        // A word wins over a collection item. With neither, the list stays empty and the lookups
        // below return null.
        if (card.bingoWord.Length > 0)
            foreach (char letter in card.bingoWord)
                _letterVuzavovis.Add(_letterTray.addVuzavovi<VuzavoviBingoCollectionItem, char>(letter, static (item, letter) => item.init($"{letter}"),
                    _ => _letter!.Create(_letterTray.Object).Get<VuzavoviBingoCollectionItem>()));
        else if (bingoCard.bingoCardItems.cardItems.FirstOrDefault(static item => item is BingoCardItems.CardItemCollectionBingo) is { } thing)
            for (int i = 0; i < Helpers.settingInt("brimlet_bingo_req", BingoGameInfo.DefaultCollect5ItemRequirement); i++)
                _letterVuzavovis.Add(_letterTray.addVuzavovi<VuzavoviBingoCollectionItem, string>(thing.picture, static (item, picture) => item.init(picture)));
    }

    public int incrementBingoLetterIndex()
    {
        // A full tray keeps returning its last index: with five places the calls give 0 to 4, then
        // 4 again. An empty tray gives -1.
        if (bingoLetterIndex >= _letterVuzavovis.Count)
            return _letterVuzavovis.Count - 1;
        int index = bingoLetterIndex++;
        // The call that hands out the final place also records it, before that place is revealed.
        if (bingoLetterIndex == _letterVuzavovis.Count)
            lastLetter = _letterVuzavovis[index];
        return index;
    }

    /// <param name="index">Below 0 is the next one to be filled.</param>
    public void revealBingoLetter(int index = -1) => LetterAt(index)?.collected();

    public Sequence? getRevealedLetterCollectEffect(int index = -1) => LetterAt(index)?.playOnCollectSkeleton("letter_fx");

    public Sequence? getRevealedBarCollectEffect(int index, string animation) => LetterAt(index)?.playOnCollectSkeleton(animation);

    /// <summary>
    /// Looks at the next open place, so after an increment this is the one behind the place just
    /// handed out, or null when the tray is full.
    /// </summary>
    public SceneObject? getRevealedLetterTransform() => LetterAt(-1)?.Object;

    /// <summary>
    /// Null for a place that shows a picture, as only the letter kind has a string.
    /// </summary>
    public string? getRevealedLetterString(int index) => (LetterAt(index) as VuzavoviBingoCollectionItemLetter)?.letter;

    public Color getRevealedLetterColor(int index) => (LetterAt(index) as VuzavoviBingoCollectionItemLetter)?.collectedColor ?? new(0, 0, 0);

    VuzavoviBingoCollectionItem? LetterAt(int index)
    {
        // Once the tray is full, bingoLetterIndex equals the count, so a negative index finds
        // nothing and the callers do nothing.
        int at = index < 0 ? bingoLetterIndex : index;
        return at < _letterVuzavovis.Count ? _letterVuzavovis[at] : null;
    }
}
