using System.Numerics;
using static Ridar.BingoGameInfo;

namespace Ridar;

/// <summary>The cards as they are seen: one view of each to play on, and a small copy of those on the other page.</summary>
public sealed class RoomCards : RoomPart
{
    /// <summary>Everything but the place itself.</summary>
    [Field] Group _room, _purse;

    /// <summary>Behind everything in the room.</summary>
    [Field] SceneObject _ground;

    /// <summary>One for each card, in their order.</summary>
    [Field] List<SceneObject> _layout4CardsBingoCardParents;

    /// <summary>How cells and the page button call for the player.</summary>
    [Field] Color _daubHighlightColourDefault;
    [Field] public Color daubHighlightButtonColourDefault { get; private set; }

    readonly List<AnimatedBingoCard> _animatedBingoCards = [];
    readonly Dictionary<BingoCard, AnimatedBingoCard> _animatedBingoCardMap = [], _bingoCardsNavMap = [];

    /// <summary>Where the player's coins stand.</summary>
    public SceneObject purse => _purse.Object;

    /// <summary>Where each card is seen.</summary>
    public IReadOnlyDictionary<BingoCard, AnimatedBingoCard> animatedBingoCardMap => _animatedBingoCardMap;
    public IReadOnlyList<AnimatedBingoCard> animatedBingoCards => _animatedBingoCards;

    public override void Begin()
    {
        _daubHighlightColourDefault = getColourFromSettings("daub_highlight_color", _daubHighlightColourDefault);
        daubHighlightButtonColourDefault = getColourFromSettings("nav_highlight_color", daubHighlightButtonColourDefault);
        MakeCards();
        foreach (BingoCardItems.CardItem item in bingoCardItems.cardItems)
            animateAllBingoCards(item.cell.card, card => card.animateItemIn(item, itemActive: false));
        Show(false); // until everything comes in
    }

    public void Show(bool on) => _room.Alpha = _purse.Alpha = on ? 1 : 0;

    /// <summary>Developers may try another one.</summary>
    static Color getColourFromSettings(string colourSettingKey, Color fallbackColour)
    {
        string tried = Game.Me!.personal.getString($"dev_{colourSettingKey}");
        return Color.TryParse(tried is "" or "0" ? Helpers.settingString(colourSettingKey, "") : tried, out Color colour) ? colour.WithAlpha(1) : fallbackColour;
    }

    internal void MakeCards()
    {
        IReadOnlyList<BingoCard> cards = bingoCards.bingoCards;
        IReadOnlyList<string> words = Words(cards.Count);
        for (int i = 0; i < cards.Count; i++)
        {
            BingoCard card = cards[i];
            AnimatedBingoCard view = Make(ModalBingo.CardKey, card, _layout4CardsBingoCardParents[i], words[i]);
            _animatedBingoCardMap[card] = view;
            _animatedBingoCards.Add(view);
            view.onTapCell += Daubs.handleTapCell;
            view.patterns.onTriggerDaubAnimation += Daubs.doAnimateDaubEvent;
            card.onBadDaub += Daubs.animateBadDaub;
            card.onBingosClaimed += End.animateBingos;
            if (Pages.HasPages)
            {
                AnimatedBingoCard nav = Make(ModalBingo.CardNavKey, card, i < 2 ? Pages.bingoNavParentTop : Pages.bingoNavParentBottom, words[i]);
                nav.setCardNum(i + 1);
                _bingoCardsNavMap[card] = nav;
            }
        }
        Pages.setCardsActive(true);
    }

    AnimatedBingoCard Make(string key, BingoCard card, SceneObject parent, string word)
    {
        SceneObject made = MonoPooler.Get(Values.Text(Room.data?.GetValueOrDefault(key) ?? Helpers.GetPrefabData(ModalBingo.Key)![key]))!;
        made.SetParent(parent);
        AnimatedBingoCard view = made.Get<AnimatedBingoCard>()!;
        view.ground = _ground;
        view.initialize(card, bingoGameInfo, bingoGameInfo.daubHighlightActive || ShowDaubAvailableFTUE, bingoGameInfo.ballCallInterval, _daubHighlightColourDefault, word);
        return view;
    }

    /// <summary>What each card collects, another word for each; nothing where the room has none.</summary>
    IReadOnlyList<string> Words(int count)
    {
        List<string> words = bingoGameInfo.bingoTypesAllowed == BingoTypesAllowed.CardItem && bingoGameInfo.themeTRow is { } theme && theme.hasColumn("word_list")
            ? (theme.getJsonList("word_list") ?? []).ConvertAll(Values.Text) : [];
        Rng.Shuffle(words);
        return [.. Enumerable.Range(0, count).Select(i => words.Count == 0 ? "" : words[i % words.Count])];
    }

    public AnimatedBingoCardCell View(BingoCardCell cell) => _animatedBingoCardMap[cell.card].getAnimatedCell(cell);

    /// <summary>The small copy of a card that lies on the other page; null for one that is seen itself.</summary>
    public AnimatedBingoCard? CopyOfHidden(BingoCard card) => _animatedBingoCardMap[card].parentPageActive ? null : _bingoCardsNavMap.GetValueOrDefault(card);

    /// <summary>Does it on every view of a card: the one that is played on, and its small copy. The sequence lasts as long as both.</summary>
    public Sequence animateAllBingoCards(BingoCard card, Func<AnimatedBingoCard, Sequence> animation)
    {
        Sequence sequence = animation(_animatedBingoCardMap[card]);
        return _bingoCardsNavMap.TryGetValue(card, out AnimatedBingoCard? nav) ? sequence.Join(animation(nav)) : sequence;
    }

    public void animateAllBingoCards(BingoCard card, Action<AnimatedBingoCard> animation)
    {
        animation(_animatedBingoCardMap[card]);
        if (_bingoCardsNavMap.TryGetValue(card, out AnimatedBingoCard? nav))
            animation(nav);
    }

    public void stopAllHighlighters()
    {
        foreach (AnimatedBingoCard card in _animatedBingoCards)
            card.stopHighlighters();
    }

    /// <summary>The cards glide together, as large as they can be above something of that height.</summary>
    public void GatherCards(float below = 0)
    {
        (AnimatedBingoCard Card, Vector3 Place, float Scale)[] before = [.. _animatedBingoCards.Select(static card => (card, card.Object.WorldPosition, card.Object.WorldScale.X))];
        (Vector2 purseWas, Vector3 purseScale) = (purse.Offset, purse.Scale);
        Pages.ShowAll();
        Room.layout.LeaveBelow(below);
        purse.OffsetTo(purseWas, AnimatedBingoCard.GlideTime).From().Ease(Ease.InOutCubic);
        purse.ScaleTo(purseScale.X, AnimatedBingoCard.GlideTime).From().Ease(Ease.InOutCubic);
        foreach ((AnimatedBingoCard card, Vector3 place, float scale) in before)
            card.animateFrom(place, scale);
    }
}
