/*
 * Turns between two rows of cards when there are more than two and they aren't all shown at once.
 * Begin fixes the layout from the player's setting and hides the second row. A swipe goes from
 * Update through HandleSwipe and tapPageCards to doPageCards, which flips paged, slides both rows
 * and marks which cards are in front. updateDaubHighlightAnimation reads those marks, so they must
 * be set before it runs. ShowAll ends the paging.
 */
using System.Numerics;

namespace Ridar;

/// <summary>Players who would rather see two large cards at a time turn between the pairs.</summary>
public sealed class RoomPages : RoomPart
{
    public enum SwipeBehaviour { UpDown = 0, Up = 1, UpOrDown = 2, Down = 3 }

    /// <summary>The rows of cards 1 and 2, and of 3 and 4.</summary>
    [Field] public SceneObject bingoCardParentTop { get; private set; }
    [Field] public SceneObject bingoCardParentBottom { get; private set; }

    /// <summary>Where small copies of them lie.</summary>
    [Field] public SceneObject bingoNavParentTop { get; private set; }
    [Field] public SceneObject bingoNavParentBottom { get; private set; }
    [Field] public Button bingoCardNavButton { get; private set; }
    [Field] Image _bingoCardNavButtonImage;
    [Field] PageController _pageController;
    [Field] SwipeBehaviour _swipe = SwipeBehaviour.UpDown;
    [Field] float _cardsPageDuration = 0.5f;
    [Field] Sound? _pagingSfx;

    bool _highlighterAnimating;

    /// <summary>The player may turn them.</summary>
    public bool introAnimationComplete { get; set; }

    /// <summary>The second pair is in front.</summary>
    public bool paged { get; private set; }
    Sequence _pagingSequence, _navButtonSequence;

    /// <summary>All cards are seen at once, also when there are more than two.</summary>
    public bool layout4Cards { get; private set; }

    internal bool HasPages => bingoCards.bingoCards.Count > 2 && !layout4Cards;

    public override void Begin()
    {
        // The setting counts only from three cards on; with one or two, HasPages is false anyway.
        // It is set first because the lines below ask HasPages.
        layout4Cards = Game.Me!.personal.getBool("four_card_layout") && bingoCards.bingoCards.Count > 2;
        _cardsPageDuration = Helpers.settingFloat("card_page_duration", _cardsPageDuration);
        bingoCardNavButton.Interactable = false;
        _pageController.Object.Active = HasPages;
        if (HasPages)
            _pageController.toState<PageController.StateMultiPageBottom>();
        else
            _pageController.toState<PageController.StateSinglePage>();
        ShowRow(bingoCardParentBottom, !HasPages);
        Room.layout.Show(bingoCards.bingoCards.Count, HasPages, hasBoard: !End.EndsByBalls);
    }

    /// <summary>From now on all cards are seen together, also when the player was just turning them.</summary>
    internal void ShowAll()
    {
        // Comes first, since it makes HasPages false, and setCardsActive below then marks every
        // card as in front, whatever its argument.
        layout4Cards = true;
        bingoCardNavButton.Interactable = false;
        // Otherwise a slide under way would go on moving the rows, and its last step would hide
        // one of them again.
        _pagingSequence.Kill();
        foreach (SceneObject row in (ReadOnlySpan<SceneObject>)[bingoCardParentTop, bingoCardParentBottom])
        {
            row.Offset = default;
            ShowRow(row, true);
        }
        setCardsActive(true);
    }

    /// <summary>
    /// A hidden row is only transparent and deaf to taps; its object stays active. Both rows need a
    /// Group.
    /// </summary>
    static void ShowRow(SceneObject row, bool on) => (row.Get<Group>()!.Alpha, row.Get<Group>()!.TakesTaps) = (on ? 1 : 0, on);

    protected override void Update()
    {
        if (HasPages)
            foreach (Pointer pointer in Input.Pointers)
                if (pointer.WentUp)
                    HandleSwipe(pointer.Position - pointer.PressedAt);
    }

    void HandleSwipe(Vector2 way)
    {
        if (!introAnimationComplete || gameState.state is not BingoState.StateGame)
            return;
        float limit = Helpers.settingFloat("swipe_x_max", -1), least = Helpers.settingFloat("swipe_y_min", 30);
        if (limit != -1 && MathF.Abs(way.X) < limit)
            return;
        // UpDown follows the pair in front: with a least way of 30, a swipe of 40 brings the
        // second pair, and only one below -30 brings back the first. The other kinds don't look at
        // paged, so the same swipe turns there and back.
        bool pages = _swipe switch
        {
            SwipeBehaviour.UpDown => paged ? way.Y < -least : way.Y > least,
            SwipeBehaviour.Up => way.Y > least,
            SwipeBehaviour.UpOrDown => MathF.Abs(way.Y) > least,
            _ => way.Y < -least,
        };
        if (pages)
            tapPageCards();
    }

    public void tapPageCards()
    {
        Guide.EndPageHints();
        doPageCards(pageInstant: false);
    }

    /// <summary>The other pair comes to the front.</summary>
    public void doPageCards(bool pageInstant)
    {
        // An unfinished turn stops here, before its last step could hide the row that now comes to
        // the front.
        _pagingSequence.Kill();
        _bingoCardNavButtonImage.Object.TurnTo(_bingoCardNavButtonImage.Object.Angle + 180, 0.25f);
        float d = pageInstant ? 0 : _cardsPageDuration, height = Object.Size.Y;
        (SceneObject front, SceneObject back) = paged ? (bingoCardParentTop, bingoCardParentBottom) : (bingoCardParentBottom, bingoCardParentTop);
        // With a height of 800, the second pair comes from -800 to 0 while the first goes from 0
        // to 800; turning back runs the other way.
        float from = paged ? height : -height;
        ShowRow(front, true);
        // An offset of 0 means that the row was at rest and must first be put outside. Any other
        // is left from an interrupted slide, and the row goes on from there without a jump.
        if (front.Offset.Y == 0)
            front.Offset = new(0, from);
        paged = !paged;
        setCardsActive(!paged);
        _pagingSequence = new Sequence().Owner(this).AppendSound(_pagingSfx).Append(front.OffsetYTo(0, d).Ease(Ease.OutCubic))
            .Join(back.OffsetYTo(-from, d).Ease(Ease.InSine)).Append(() =>
            {
                ShowRow(back, false);
                back.Offset = default;
            });
        determinePageState();
        updateDaubHighlightAnimation();
    }

    /// <summary>
    /// Toggles from its own last state and doesn't read paged, so it must run once for each turn to
    /// keep in step.
    /// </summary>
    void determinePageState()
    {
        if (_pageController.state is PageController.StateMultiPageTop)
            _pageController.toState<PageController.StateMultiPageBottom>();
        else if (_pageController.state is not PageController.StateSinglePage)
            _pageController.toState<PageController.StateMultiPageTop>();
    }

    /// <summary>
    /// Cards 0 and 1 make the top row: with true they are marked and the later ones not, with false
    /// the reverse.
    /// </summary>
    internal void setCardsActive(bool setTopActive)
    {
        for (int i = 0; i < Cards.animatedBingoCards.Count; i++)
            Cards.animatedBingoCards[i].parentPageActive = !HasPages || i < 2 == setTopActive;
    }

    /// <summary>Shows the hidden pair for a moment, before the round.</summary>
    internal Sequence toggleCards() => !HasPages ? new() : new Sequence().Owner(this).Append(() => doPageCards(false)).AppendInterval(_cardsPageDuration + 0.25f).Loops(2);

    /// <summary>The page button beats as long as balls wait on the hidden pair.</summary>
    internal void updateDaubHighlightAnimation()
    {
        if (Room.IsClosed || !HasPages)
            return;
        bool waits = false;
        for (int i = 0; i < Cards.animatedBingoCards.Count; i++)
            waits |= !Cards.animatedBingoCards[i].parentPageActive && Cards.animatedBingoCards[i].bingoCard.getCurrentMissedDaubCount() > 0;
        SceneObject button = bingoCardNavButton.Object;
        if (!waits)
        {
            _navButtonSequence.Kill();
            _highlighterAnimating = false;
            button.Scale = new(1);
            _bingoCardNavButtonImage.Color = Color.White;
        }
        else if (!_highlighterAnimating)
        {
            _highlighterAnimating = true;
            // One beat lasts two quarters: with 4 seconds between balls the button grows for 1 and
            // shrinks for 1, then it is checked again whether balls still wait.
            float quarter = bingoGameInfo.ballCallInterval / 4;
            _navButtonSequence = new Sequence().Owner(this).Append(button.ScaleTo(1.1f, quarter))
                .Join(_bingoCardNavButtonImage.ColorTo(Cards.daubHighlightButtonColourDefault, quarter))
                .Append(button.ScaleTo(1, quarter)).Join(_bingoCardNavButtonImage.ColorTo(Color.White, quarter)).Append(() =>
            {
                _highlighterAnimating = false;
                updateDaubHighlightAnimation();
            });
        }
    }
}
