using System.Numerics;
using static Ridar.BingoGameInfo;

namespace Ridar;

public sealed partial class ModalBingo
{
    /// <summary>Everything but the place itself.</summary>
    [Field] Group _room, _purse;

    /// <summary>One for each card, in their order.</summary>
    [Field] List<SceneObject> _layout4CardsBingoCardParents;

    /// <summary>How cells and the page button call for the player.</summary>
    [Field] Color _daubHighlightColourDefault, _daubHighlightButtonColourDefault;

    readonly List<AnimatedBingoCard> _animatedBingoCards = [];
    readonly Dictionary<BingoCard, AnimatedBingoCard> _animatedBingoCardMap = [], _bingoCardsNavMap = [];

    /// <summary>Where the player's coins stand.</summary>
    public SceneObject purse => _purse.Object;

    /// <summary>Where each card is seen.</summary>
    public IReadOnlyDictionary<BingoCard, AnimatedBingoCard> animatedBingoCardMap => _animatedBingoCardMap;
    public IReadOnlyList<AnimatedBingoCard> animatedBingoCards => _animatedBingoCards;

    /// <summary>All cards are seen at once, also when there are more than two.</summary>
    public bool layout4Cards { get; private set; }

    void MakeCards()
    {
        IReadOnlyList<BingoCard> cards = _bingoCards.bingoCards;
        IReadOnlyList<string> words = Words(cards.Count);
        for (int i = 0; i < cards.Count; i++)
        {
            BingoCard card = cards[i];
            AnimatedBingoCard view = Make(CardKey, card, _layout4CardsBingoCardParents[i], words[i]);
            _animatedBingoCardMap[card] = view;
            _animatedBingoCards.Add(view);
            view.onTapCell += handleTapCell;
            view.onTriggerDaubAnimation += doAnimateDaubEvent;
            card.onBadDaub += animateBadDaub;
            card.onBingosClaimed += animateBingos;
            if (HasPages)
            {
                AnimatedBingoCard nav = Make(CardNavKey, card, i < 2 ? _bingoNavParentTop : _bingoNavParentBottom, words[i]);
                nav.setCardNum(i + 1);
                _bingoCardsNavMap[card] = nav;
            }
        }
        setCardsActive(true);
    }

    AnimatedBingoCard Make(string key, BingoCard card, SceneObject parent, string word)
    {
        SceneObject made = MonoPooler.Get(Values.Text(data?.GetValueOrDefault(key) ?? Helpers.GetPrefabData(Key)![key]))!;
        made.SetParent(parent);
        AnimatedBingoCard view = made.Get<AnimatedBingoCard>()!;
        view.initialize(card, _bingoGameInfo, _bingoGameInfo.daubHighlightActive || ShowDaubAvailableFTUE, _bingoGameInfo.ballCallInterval, _daubHighlightColourDefault, word);
        return view;
    }

    /// <summary>What each card collects, another word for each; nothing where the room has none.</summary>
    IReadOnlyList<string> Words(int count)
    {
        List<string> words = _bingoGameInfo.bingoTypesAllowed == BingoTypesAllowed.CardItem && _bingoGameInfo.themeTRow is { } theme && theme.hasColumn("word_list")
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
        ShowRow(_bingoCardParentTop, true);
        ShowRow(_bingoCardParentBottom, true);
        _layout.LeaveBelow(below);
        foreach ((AnimatedBingoCard card, Vector3 place, float scale) in before)
            card.animateFrom(place, scale);
    }
}
