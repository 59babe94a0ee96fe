/*
 * Runs the calling of bingos on one card, from the lit button to the celebration or the lock-out.
 * ShowPendingBingos lights the button, at once or after a delay, or claims directly under
 * AutoBingo. tapRequestBingo then either asks bingoCard to claim, or locks the card and plays the
 * bad bingo. animateBingo builds the celebration for bingos that bingosClaimed already counts. One
 * AnimatedBingo, made on first use, serves both celebration and lock, so the two share its state
 * machine.
 */
using static Ridar.BingoGameInfo;

namespace Ridar;

/// <summary>The bingos of a card: the button that calls them, their celebration, and who is locked out.</summary>
public sealed class CardClaim : CardPart
{
    const string Core = "[Bingo Core]: ";
    /// <summary>
    /// Seconds between the starts of neighbouring cells in a bingo's wave.
    /// </summary>
    const float CellInterval = 0.05f;

    /// <summary>Who taps twice for joy has called one bingo, and no false one.</summary>
    const float SecondTap = 1;
    const int ClaimHaptic = 1;

    /// <summary>The button below the card, as it always is, and lit up when there is a bingo to call.</summary>
    [Field] SceneObject? _claimBingosButton, _normalBingoText, _bingoAvailable;
    [Field] RigPlayer? _bingoAvailableLamps;
    [Field] Template? _bingoAnimation;

    /// <summary>One for each bingo that the card can have; they light up.</summary>
    [Field] List<Image> _stars = [];
    [Field] Sound? _claimReadySfx;

    AnimatedBingo? _celebration;
    TickingTimer? _bingoHighlightDelay;
    Daub? _bingoDaub;
    Tween _beat;
    /// <summary>
    /// True for one second after a tap while the log setting is on; a further tap in that time is
    /// reported.
    /// </summary>
    bool _isMissWatched;
    /// <summary>
    /// Starts at the lowest value so that a false call before any claim passes the SecondTap test.
    /// </summary>
    double _claimedAt = double.MinValue;

    public SceneObject? claimBingosButton => _claimBingosButton;

    /// <summary>Made for the first bingo, or the first that wasn't one.</summary>
    AnimatedBingo Celebration
    {
        get
        {
            // Reading the property creates the object, so code that only wants an existing
            // celebration must use the field, as changeStateToReady does.
            if (_celebration == null)
            {
                _celebration = _bingoAnimation!.Create(Object).Get<AnimatedBingo>()!;
                _celebration.initialize(card);
                if (card.bottomArea != null)
                    _celebration.Object.SiblingIndex = card.bottomArea.Object.SiblingIndex; // the button isn't cut in half
            }
            return _celebration;
        }
    }

    public void initialize()
    {
        // With bingosMax 3 and five stars, the first three show; with bingosMax 1 none do.
        for (int i = 0; i < _stars.Count; i++)
            _stars[i].Object.Active = i < bingoCard.bingosMax && bingoCard.bingosMax > 1;
        ShowClaimButton(true);
        _bingoAvailable?.Active = false;
    }

    /// <summary>
    /// Passing true is only a request: the button stays hidden unless claiming is manual, the round
    /// isn't a CardItem one, and the card has bingos left to claim.
    /// </summary>
    public void ShowClaimButton(bool on) => _claimBingosButton?.Active = on && bingoGameInfo.bingoClaimMethod == BingoClaimMethod.Manual &&
        bingoGameInfo.bingoTypesAllowed != BingoTypesAllowed.CardItem && bingoCard.bingosClaimed < bingoCard.bingosMax;

    /// <summary>A bingo that can be called shows itself where daubs do, and after a while to players who are new. Everybody else finds it.</summary>
    public void ShowPendingBingos(BingoCardCell cause)
    {
        if (!bingoCard.hasPendingBingosDaubbed)
            return;
        if (AutoBingo || card.highlightsActive)
            startBingosAvailableAnimation(cause);
        else if (ShowBingoAvailableFTUE)
        {
            // The daub is kept because the timer's callback takes no argument; forceBingoHighlight
            // gets the cell back from it.
            _bingoDaub = cause.currentDaub;
            // A newer bingo restarts the wait, so at most one timer is pending.
            _bingoHighlightDelay?.dispose();
            _bingoHighlightDelay = new(Helpers.settingFloat("ftue_bingo_pulse_time"), forceBingoHighlight, 1);
        }
    }

    void forceBingoHighlight()
    {
        if (Exists(this) && _bingoDaub != null)
            startBingosAvailableAnimation(_bingoDaub.bingoCardCell);
    }

    void startBingosAvailableAnimation(BingoCardCell cell)
    {
        // Tested before the navigation card check, so AutoBingo claims on those cards too.
        if (AutoBingo)
        {
            tapRequestBingo();
            return;
        }
        if (card.isNavigationCard || bingoGameInfo.bingoClaimMethod != BingoClaimMethod.Manual)
            return;
        // Only pending bingos through this cell pulse. If the cell completes a row and a column,
        // both lines do.
        foreach (Bingo bingo in bingoCard.bingosPending)
            if (bingo.containsCell(cell))
                foreach (BingoCardCell part in bingo.bingoCells)
                    card.getAnimatedCell(part).animateBingoAvailable();
        // Leaves when there is no lit version and also when it is already on, so the lamps, the
        // beat and the sound start once until EndAvailable switches it off.
        if (_bingoAvailable is not { Active: false })
            return;
        _bingoAvailable.Active = true;
        _normalBingoText?.Active = false;
        _bingoAvailableLamps?.Play("in", mix: 0);
        _bingoAvailableLamps?.Queue("idle", loop: true);
        if (ShowBingoAvailableFTUE)
            _beat = _claimBingosButton!.DOGrowAndShrink(1.1f);
        SoundPlayer.PlaySoundClip(_claimReadySfx);
    }

    public void EndAvailable()
    {
        // The beat is stopped before the scale is reset, or it would go on changing the scale
        // afterwards.
        _beat.Kill();
        _claimBingosButton?.Scale = new(1);
        _bingoAvailable?.Active = false;
        _normalBingoText?.Active = true;
    }

    /// <summary>The player calls bingo. Who has none is locked out for a while, as long as balls come.</summary>
    public void tapRequestBingo()
    {
        bool watches = Helpers.settingBool("enable_inactive_bingo_log");
        if (!bingoCard.active)
        {
            if (watches)
                Report("Bingo Requested by user in non-active state");
            return;
        }
        // A repeated tap is only reported, not swallowed: the claim or the false call below still
        // runs.
        if (watches && _isMissWatched)
            Report("TapRequestBingo called twice on same card");
        else if (watches)
            WatchMiss();
        if (bingoCard.hasPendingBingos)
        {
            _bingoHighlightDelay?.dispose();
            // The button goes dark before the claim is requested, so the next pending bingo can
            // light it anew.
            EndAvailable();
            bingoCard.requestClaimBingos();
            // Starts the grace time in which a tap without a bingo is ignored.
            _claimedAt = Clock.Now;
            Haptics.Vibrate(ClaimHaptic);
            if (!bingoCard.canEarnBingos)
                ShowClaimButton(false);
        }
        else if (_bingoAnimation != null && card.state is AnimatedBingoCard.StateReady && Clock.Now > _claimedAt + SecondTap &&
                 bingoGameInfo.Get<BingoState>()!.state is BingoState.StateGame && !ZEMBTutorials.IsActive(Constants.Tutorial.MainFtue.Key))
        {
            // Needs a ready card, a running game, no main tutorial and more than SecondTap since
            // the last claim: after a claim at 10.0, a tap at 10.6 does nothing and one at 11.2
            // locks. Further taps during the lock fail the StateReady test. The callback frees the
            // card unless it was completed meanwhile.
            card.toState<AnimatedBingoCard.StateLocked>();
            Celebration.playBadBingo(() =>
            {
                if (!card.complete)
                    card.toState<AnimatedBingoCard.StateReady>();
            });
        }
    }

    void WatchMiss()
    {
        _isMissWatched = true;
        // Taken before the claim is requested and compared a second later. An unchanged count is
        // reported, except on a locked card, where the tap was a false call.
        int before = bingoCard.bingosClaimed;
        Helpers.DelayedCallback(this, () =>
        {
            _isMissWatched = false;
            if (bingoCard.bingosClaimed == before && card.state is not AnimatedBingoCard.StateLocked)
                Report("User claimed a bingo but a bingo did not get added.");
        }, 1);
    }

    void Report(string what) => ErrorReporting.ErrorOccured(Core + what, LogKind.Error, stackTrace: Environment.StackTrace, data: getCardDiagnostics());

    Map getCardDiagnostics() => new()
    {
        ["main_fute_active"] = ZEMBTutorials.IsActive(Constants.Tutorial.MainFtue.Key),
        ["claimed_bingos"] = bingoCard.bingosClaimed,
        ["pending_bingos"] = bingoCard.bingosPending.Count,
        ["can_earn_bingos"] = bingoCard.canEarnBingos,
        ["can_claim_bingos"] = bingoCard.canClaimBingos,
        ["bingosMax"] = bingoCard.bingosMax,
        ["isCardComplete"] = card.complete,
        ["isFireCard"] = bingoCard.isFireCard,
        ["card_state_playing"] = bingoCard.active,
        ["game_state"] = bingoGameInfo.Get<BingoState>()?.state?.ToString() ?? "Null",
        ["cells"] = bingoCard.cells.Select(static cell => cell.daubed ? 1 : 0).ToList(),
    };

    /// <summary>The celebration of what was claimed, with the cells that made it.</summary>
    public Sequence animateBingo(IReadOnlyList<Bingo> bingos, int forcedBingoLevel = -1)
    {
        // The first step runs when the sequence plays, not when it is built, so it reads the
        // card's counts at that moment. The list must not be empty, since its last bingo is the
        // one celebrated.
        Sequence sequence = new Sequence().Owner(this).Append(() =>
        {
            EndAvailable();
            if (_bingoAnimation != null)
                Celebration.play(bingos[^1], bingos[^1].puzzlePieces, bingoGameInfo, card.puzzle.showWon);
            // The newly claimed bingos are the last ones counted: with 3 claimed and 2 in the
            // list, stars 1 and 2 light up, counted from zero. The bounds keep the index inside
            // the list when there are fewer stars than bingos.
            for (int i = Math.Max(0, bingoCard.bingosClaimed - bingos.Count); i < Math.Min(bingoCard.bingosClaimed, _stars.Count); i++)
                LightStar(_stars[i]);
            // A card already in StateLocked is not locked again here; the lock's own end leaves a
            // complete card as it is.
            if (card.complete && card.state is not AnimatedBingoCard.StateLocked)
                card.Lock();
            else if (!bingoCard.canEarnBingos)
                ShowClaimButton(false);
        });
        // Bingos run side by side, and the cells within each start one CellInterval apart: five
        // cells start at 0, 0.05, 0.1, 0.15 and 0.2 seconds. A forced level of -1 means that each
        // bingo uses its own bingosEarned.
        foreach (Bingo bingo in bingos)
            for (int i = 0; i < bingo.bingoCells.Count; i++)
                sequence.Insert(i * CellInterval, card.getAnimatedCell(bingo.bingoCells[i]).animateBingoLevel(forcedBingoLevel == -1 ? bingo.bingosEarned : forcedBingoLevel));
        return sequence;
    }

    static void LightStar(Image star)
    {
        star.Grey = 0;
        star.Color = Color.White;
        star.Object.PunchScale(new(0.8f), 0.6f, 3);
    }

    /// <summary>The round is over for the player: a card that is locked for a false call is free again.</summary>
    public void changeStateToReady()
    {
        // Leaving the lock runs the callback given to playBadBingo, which skips complete cards.
        // The next line then makes the card ready in every case, also when no celebration was ever
        // made.
        _celebration?.cancelLockState();
        card.toState<AnimatedBingoCard.StateReady>();
    }

    protected override void OnDestroy()
    {
        // Stops a pending highlight from firing for a card that is gone.
        _bingoHighlightDelay?.dispose();
        base.OnDestroy();
    }
}
