/*
 * Plays the opening of a round as a chain of stages that starts in animatePregame. Cards and
 * panels slide in, prizes pop up, puzzle pieces are shown and fly to their cards, and the
 * ready-and-go sequence leads to OpenRound. Each stage starts the next when it is done, so one
 * that doesn't call on would leave the round unopened; in the first round the puzzle stage waits
 * for a button. The caller's callback is kept until pregameComplete, which also unlocks the
 * buttons.
 */
using System.Numerics;
using static Ridar.BingoCardItems;

namespace Ridar;

/// <summary>What happens between the loading screen and the first ball.</summary>
public sealed class RoomIntro : RoomPart
{
    const int CollectionLetter = 26, CollectionBar = 28, CollectionFennow = 33, Dice = 37;
    const float PrizeInterval = 0.1f, DimTime = 0.15f, PieceRises = 290, TipTime = 0.7f;
    internal const float PuzzlePieceToolTipOffset = 650;

    [Field] float _introDuration = 0.45f;

    /// <summary>What slides in, each from the side that it stands at.</summary>
    [Field] List<SceneObject> _panels;
    [Field] Group _puzzleDim;

    /// <summary>Where the puzzle pieces stand that are shown before they fly to their cards.</summary>
    [Field] List<SceneObject> _puzzleAnchors;

    /// <summary>Reminds newcomers of what the pieces on the cards are for.</summary>
    [Field] public SceneObject puzzlePieceToolTipArea { get; private set; }
    [Field] public Text puzzlePieceToolTipText { get; private set; }
    [Field] AnimatedHallomere _hallomere;
    [Field] public RoomHost host { get; private set; }
    [Field] Sound? _cardIntroSfx, _itemPlacementSfx, _hallomereSfx, _puzzleToCards;
    [Field] float _transitionFadeOutDuration = 2;
    [Field] MusicPlayListDefinition? _ftueBingoMusic;

    /// <summary>
    /// A group is created with its first item and is never empty, so group[0] can stand for its
    /// kind.
    /// </summary>
    readonly List<List<CardItem>> _animatedBingoCardItems = [];
    /// <summary>
    /// Its length is also the index of the next free anchor in animatePuzzles.
    /// </summary>
    readonly List<VuzavoviEpisodeItem> _listPieces = [];
    /// <summary>
    /// Set by animatePregame, which must therefore run before pregameComplete.
    /// </summary>
    Action _pregameCompleteCallback = null!;
    Hurry? _hurry;

    /// <summary>The prizes on the cards by their kinds, in the order in which they came.</summary>
    public IReadOnlyList<IReadOnlyList<CardItem>> animatedBingoCardItems => _animatedBingoCardItems;

    /// <summary>The room's music begins with the room, or that of all rooms would be heard first.</summary>
    public override void Begin()
    {
        // The round's kind is decided before the null check: a first round without music of its
        // own pushes nothing, rather than the room's.
        if ((IsMainFtue ? _ftueBingoMusic : Room.roomMusic) is { } music)
            Context.Get<ContextMusic>()?.pushContextOverride(music);
    }

    public void animatePregame(Action complete)
    {
        _pregameCompleteCallback = complete;
        _hurry = Hurry.Through(this);
        // Hidden before the cards are shown, or the pieces would be seen on them before their
        // flight.
        foreach (AnimatedBingoCard card in Cards.animatedBingoCards)
            card.puzzle.hidePuzzleItems();
        Cards.Show(true);
        Sequence sequence = new Sequence().Owner(this).Speed(BingoGameInfo.FastMode ? 5 : 1).AppendSound(_cardIntroSfx);
        // Cards follow each other by 0.06 seconds, so the third starts at 0.12.
        for (int i = 0; i < Cards.animatedBingoCards.Count; i++)
            sequence.Insert(i * 0.06f, Cards.animatedBingoCards[i].animateIn(_introDuration));
        // From turns the tween round: the panel starts outside and ends where it stands now.
        foreach (SceneObject panel in _panels)
            sequence.Insert(0, panel.OffsetTo(panel.Offset + Get<ModalBingoAnimationHelper>()!.WayOut(panel), _introDuration).From().Ease(AnimationEase.EaseOut));
        // The first two are called right now, while the sequence is built, and in this order,
        // because fadeCardItems reads the groups that animatePregamePrizesIn fills. animatePuzzles
        // is only handed over, and runs when the sequence gets there.
        sequence.Append(animatePregamePrizesIn()).Append(fadeCardItems()).Append(animatePuzzles);
    }

    /// <summary>Prizes pop up on the cards, one kind after the other.</summary>
    Sequence animatePregamePrizesIn()
    {
        Sequence sequence = new Sequence().Owner(this);
        foreach (CardItem item in bingoCardItems.cardItems)
            switch (item)
            {
                case { id: CollectionLetter or CollectionBar or CollectionFennow }: break;
                // Blockers are shown immediately and join no group, so they neither pop up nor
                // fade behind the numbers.
                case CardItemBlockerBase: Cards.View(item.cell).ShowItem(); break;
                default:
                    // Items with ids 1, 5, 1 become two groups, the first with both 1s, whatever
                    // their cards.
                    if (_animatedBingoCardItems.Find(group => group[0].id == item.id) is { } known)
                        known.Add(item);
                    else
                        _animatedBingoCardItems.Add([item]);
                    break;
            }
        for (int i = 0; i < _animatedBingoCardItems.Count; i++)
        {
            // The third kind pops up at 0.2 seconds with a pitch of 1.16; all items of a kind come
            // together.
            float at = i * PrizeInterval;
            sequence.InsertSound(at, _itemPlacementSfx, pitch: 1 + i * 0.08f);
            foreach (CardItem item in _animatedBingoCardItems[i])
            {
                AnimatedBingoCardCell cell = Cards.View(item.cell);
                // Shown in a callback, so that a prize stays hidden until its kind's turn.
                sequence.Insert(at, () =>
                {
                    cell.ShowItem();
                    cell.createAndPlayCellEffect();
                }).Insert(at, cell.animatePregamePrizeIn(Finds.ItemGenerationColour, 0.75f));
            }
        }
        return sequence;
    }

    Sequence fadeCardItems()
    {
        Sequence sequence = new Sequence().Owner(this);
        foreach (List<CardItem> group in _animatedBingoCardItems)
            foreach (CardItem item in group)
                if (item.id != Dice)
                    sequence.Join(Cards.View(item.cell).animatePrizesBehindNumbers());
        return sequence;
    }

    /// <summary>The puzzle pieces that can be won are shown large, and fly to their cards.</summary>
    void animatePuzzles()
    {
        foreach (AnimatedBingoCard card in Cards.animatedBingoCards)
        {
            // Done before the check below, so that cards without a piece to show get their target
            // too.
            card.puzzle.setTweenTarget(Cards.CopyOfHidden(card.bingoCard));
            // When the anchors are used up, further pieces are not shown large: with three anchors
            // a fourth piece is passed over.
            if (card.puzzle.introEpisodeItem is not { } item || _listPieces.Count >= _puzzleAnchors.Count)
                continue;
            SceneObject anchor = _puzzleAnchors[_listPieces.Count];
            anchor.Active = true;
            // Scale and offset are set after the change of parent, so that they count from the
            // anchor. The content starts at scale zero.
            item.Object.SetParent(anchor);
            (item.Object.Scale, item.Object.Offset, item.contentParent.Scale) = (new(1), default, default);
            _listPieces.Add(item);
        }
        // Without pieces there is nothing to dim or explain, and the first round's puzzle lesson
        // is left out as well.
        if (_listPieces.Count == 0)
        {
            continuePregameAnimAfterPuzzle();
            return;
        }
        ShowPuzzleDim(true);
        Sequence sequence = new Sequence().Owner(this);
        // Only the first piece plays the sound, or it would be heard once for each of them.
        for (int i = 0; i < _listPieces.Count; i++)
            sequence.Join(_listPieces[i].introAnimation(playSound: i == 0));
        sequence.Append(IsMainFtue ? animatePuzzleFtue : contiuePuzzleAnimation);
    }

    /// <summary>In the first round of all Ridar says what the pieces are for, and waits for the player.</summary>
    void animatePuzzleFtue()
    {
        ZEMBTutorials.LogStep(Constants.Tutorial.MainFtue.Key, Constants.Tutorial.MainFtue.StepPuzzle);
        SharedMascot ridar = SharedMascot.GetInstance();
        ridar.setData(new(Lessons.mascotAnchor, CanvasManager.Layer.TopMost, facing: SharedMascot.Facing.Right));
        host.IsAway = true;
        foreach (VuzavoviEpisodeItem item in _listPieces)
            item.Object.OffsetYTo(PieceRises, 0.25f).Ease(Ease.OutBack); // above what he says
        ridar.animateIn();
        ridar.playLocalizationButton(Constants.Tutorial.MainFtue.LocalizationPuzzle, Constants.Tutorial.MainFtue.LocalizationPuzzleButton, () =>
        {
            ZEMBTutorials.LogStep(Constants.Tutorial.MainFtue.Key, Constants.Tutorial.MainFtue.StepPuzzleButtonPressed);
            ridar.forceEndDialog();
            // The room's own figure comes back only when the mascot has left, so that Ridar isn't
            // seen twice.
            ridar.animateOut(() => host.IsAway = false);
            puzzlePieceToolTipArea.Active = true;
            // With From the tip comes in from 650 to the side of its place, and the pieces don't
            // fly until it has arrived.
            SlideTip(PuzzlePieceToolTipOffset).From().OnComplete(contiuePuzzleAnimation);
        });
    }

    /// <summary>
    /// The way is added to where the tip is now: from 100, a way of 650 leads to 750.
    /// </summary>
    internal Tween SlideTip(float way) => puzzlePieceToolTipArea.OffsetXTo(puzzlePieceToolTipArea.Offset.X + way, TipTime).Ease(Ease.InOutSine);

    void contiuePuzzleAnimation()
    {
        SoundPlayer.PlaySoundClip(_puzzleToCards);
        foreach (VuzavoviEpisodeItem item in _listPieces)
            item.outroAnimation(ShowCardPuzzles);
        // Goes on at once, without waiting for the pieces to land.
        continuePregameAnimAfterPuzzle();
    }

    /// <summary>
    /// Handed to each flying piece as its callback; a single call shows the puzzles of all cards.
    /// </summary>
    void ShowCardPuzzles()
    {
        foreach (AnimatedBingoCard card in Cards.animatedBingoCards)
            card.puzzle.showPuzzleItems();
    }

    internal void ShowPuzzleDim(bool on)
    {
        // An earlier fade must be stopped: if the dim is switched on while it fades out, the old
        // completion would switch it off again.
        Tweens.Kill(_puzzleDim);
        if (on)
            _puzzleDim.Object.Active = true;
        // The object is switched off only after the fade, and on before it, so that both can be
        // seen.
        _puzzleDim.FadeTo(on ? 1 : 0, DimTime).OnComplete(() => _puzzleDim.Object.Active = on);
    }

    void continuePregameAnimAfterPuzzle()
    {
        ShowPuzzleDim(false);
        // Waits as long as the dim takes to fade, also when no dim was shown.
        new Sequence().Owner(this).AppendInterval(DimTime).Append(playPregameReadyGo);
    }

    /// <summary>
    /// Methods called with brackets here run while the sequence is built, and only the animations
    /// they return wait their turn; the lambdas and OpenRound run when the sequence reaches them.
    /// </summary>
    void playPregameReadyGo() => new Sequence().Owner(this).AppendInterval(0.25f).Append(static () => RidarVoice.Say("ready")).Append(Pages.toggleCards()).Append(() =>
    {
        (Context.Get<Context>()?.contextData as ContextBingo.BingoContextData)?.endTransitionAudio(_transitionFadeOutDuration);
    }).Append(Progress.animateIntro()).Append(static () => RidarVoice.Say("go")).AppendSound(_hallomereSfx).Append(_hallomere.animateHallomere()).Append(OpenRound);

    /// <summary>
    /// Nobody can await this, so failures are caught inside. Features open one after the other,
    /// each awaited before the next.
    /// </summary>
    async void OpenRound()
    {
        foreach (IOpensRound feature in Features.Of<IOpensRound>())
        {
            try
            {
                await feature.Open(Room);
            }
            catch (Exception error)
            {
                // A feature that fails is logged and passed over, so that it can't keep the others
                // from opening.
                Log.Error(error, feature.GetType().Name);
            }
            // The room can be closed while a feature is awaited; then neither further features nor
            // the tutorials may start.
            if (Room.IsClosed)
                return;
        }
        Lessons.checkEventTutorials();
    }

    internal void pregameComplete()
    {
        _hurry?.Dispose();
        // The buttons work before the callback runs, so whatever it starts finds them unlocked.
        Pages.introAnimationComplete = Room.exitButton.Interactable = Pages.bingoCardNavButton.Interactable = true;
        _pregameCompleteCallback();
    }
}
