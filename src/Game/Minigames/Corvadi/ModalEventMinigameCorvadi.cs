/*
 * Runs the cup game from dealing to closing. Initialize calls Deal, which resets the game on the
 * server, claims prizes left over, lays one cup per prize, shows them and shuffles. A tap then
 * reaches Pick, which asks for the payout, opens the cup, claims milestones through Win, and deals
 * again, goes on or closes. The list of cups is shared by all these steps. Since the window can
 * close during an await, IsClosed is checked again before the table is touched. When the user can
 * close the window it is only for looking: no show, no claims, no picks.
 */
using System.Numerics;

namespace Ridar;

/// <summary>
/// The magic show: prizes vanish under cups, which are shuffled. Each bingo is a pick; stars lead to the prizes of the event's track.
/// </summary>
public sealed class ModalEventMinigameCorvadi : ModalEventMinigameBase
{
    [Field] MonoTray2 _shellTray;
    [Field] MLDisplay _roundRewards;
    [Field] Text _roundText, _roundProgressText, _revealsCountText, _revealsInventoryCountText;
    [Field] Image _roundProgress;
    [Field] EventRounds _roundDisplays;
    [Field] StringLocalized _revealsCountTestSingle = new("Your last pick: choose a cup!"), _revealsCountTestMulti = new("You have {0} picks. Choose a cup!");
    [Field] SceneObject _revealsInventoryObject, _topBar, _table;
    [Field] Group _revealsCountCanvasGroup, _whiteFlash;
    [Field] SceneObject _confettiParticle;
    [Field] Sound _starSparkleSFX, _shuffleSFX, _prizeRevealFX, _starRevealSFX;
    [Field] float _introDuration = 0.4f, _shuffleDuration = 2.5f, _shuffleBlurThreshold = 0.3f, _shuffleBlurValue = 0.3f, _idleAnimationDelay = 2, _revealsFadeDuration = 0.25f,
        _whiteFlashDuration = 0.1f, _closeDelay = 1.5f;

    readonly List<VuzavoviEventMinigameShell> _shells = [];
    TickingTimer? _idleAnimTimer;

    /// <summary>
    /// Looked up at each use, as are Attempts and Prizes, so none of them is a snapshot.
    /// </summary>
    VexmorRow Mine => _bingoRoomExchangeNode!.vexmorRow;

    int Attempts => Mine.getInt("plays");

    /// <summary>What lies under the cups, the star prize first.</summary>
    List<VexmorMLNode> Prizes =>
    [
        .. Mine.getInt("star") is > 0 and var star ? [Stars(star)] : (VexmorMLNode[])[],
        .. (Mine["prizes"] as List<object?> ?? []).ConvertAll(prize => TypeSelect.Select("event_corvadi_prizes", Values.Int(prize))!.getVXM("payout", RewardMultiplier)),
    ];

    /// <summary>
    /// A boost of 0 counts as 1. With a boost of 3 and star_doubled set, the payout is taken with 3
    /// and then doubled.
    /// </summary>
    VexmorMLNode Stars(int id)
    {
        VexmorMLNode stars = TypeSelect.Select("event_corvadi_stars", id)!.getVXM("payout", Math.Max(1, Game.Me!.personal.getInt("last_bingo_boost_played")));
        if (Mine.getBool("star_doubled"))
            stars.multiplyBy(2);
        return stars;
    }

    public override async void initialize(bool canUserClose)
    {
        base.initialize(canUserClose);
        _revealsInventoryObject.Active = !canUserClose;
        _revealsCountCanvasGroup.Alpha = 0;
        using Held taps = Hold();
        _milestones!.updatePayoutMilestoneProgress();
        // Without picks or a claimable prize there is nothing to deal for. Everything up to here
        // runs inside the caller, so the closing is left to a callback instead of being done on
        // the spot.
        if (!canUserClose && Attempts < 1 && !_milestones.claimable)
        {
            Helpers.DelayedCallback(this, close, 0);
            return;
        }
        if (!await Deal())
            return;
        if (!canUserClose && Attempts < 1)
        {
            close(); // the last time had left a prize, and nothing else
            return;
        }
        if (canUserClose)
            foreach (VuzavoviEventMinigameShell shell in _shells)
                shell.isTappable = false;
    }

    public override void close()
    {
        base.close();
        // Stops the shaking of cups. There is no timer if the window was only for looking or
        // closed before the first shuffle ended.
        _idleAnimTimer?.dispose();
    }

    /// <summary>Puts new cups on the table. Who plays sees what vanishes under them. False when the window is closed.</summary>
    async Task<bool> Deal()
    {
        // Cups must not shake while they are dealt; a new timer starts after the shuffle.
        _idleAnimTimer?.dispose();
        // Resets at least once, and again after each prize claimed. With one prize left over it
        // goes reset, Win, reset, and then on to the table. No reply to the reset also gives
        // false.
        do
        {
            if (await Ask(static () => new Server.EventRoomsCorvadiReset()) == null)
                return false;
            _milestones!.updatePayoutMilestoneProgress();
        }
        while (!_userCanClose && _milestones.claimable && await Win()); // stars that were left over when the track began again
        if (IsClosed)
            return false;
        ShowRound();
        ShowPicks();
        // Has to be read before the list is emptied. ShowRound stands above for the same reason:
        // it tells the round display whether cups were already there.
        bool isFirst = _shells.Count == 0;
        _shellTray.clear();
        _shells.Clear();
        // Kept, because each read of Prizes builds a new list. Cup i shows prize i, so both lists
        // need the same order and length.
        List<VexmorMLNode> prizes = Prizes;
        foreach (VexmorMLNode _ in prizes)
            _shells.Add(_shellTray.addDefaultVuzavovi<VuzavoviEventMinigameShell>(shell => shell.OnTapped += Pick));
        if (_userCanClose)
            return true;
        if (isFirst)
            await SlideIn();
        if (IsClosed)
            return false;
        Sequence show = new Sequence().Owner(this).AppendSound(_starSparkleSFX);
        // All are inserted at 0, so the cups open together and not one after another.
        for (int i = 0; i < _shells.Count; i++)
            _ = show.Insert(0, _shells[i].playDisplayAnimation(prizes[i]));
        await show;
        if (IsClosed)
            return false;
        await Shuffle();
        if (IsClosed)
            return false;
        _ = _revealsCountCanvasGroup.FadeTo(1, _revealsFadeDuration);
        _idleAnimTimer = new(_idleAnimationDelay, Shake);
        return true;
    }

    Sequence SlideIn()
    {
        // The resting places are noted before both parts are pushed off, as the moves lead back to
        // them.
        Vector3 top = _topBar.Position, table = _table.Position;
        _topBar.Position += new Vector3(0, 400, 0);
        _table.Position -= new Vector3(0, 700, 0);
        return new Sequence().Owner(this).Append(_topBar.MoveTo(top, _introDuration).Ease(Ease.OutBack)).Join(_table.MoveTo(table, _introDuration).Ease(Ease.OutBack));
    }

    /// <summary>Every two cups change places once, faster and faster and slower again.</summary>
    Sequence Shuffle()
    {
        Sequence shuffle = new Sequence().Owner(this).AppendSound(_shuffleSFX);
        // Two separately mixed lists of the same pairs: one for the real moves, one for the
        // ghosts, which may thus mislead the eye. Fewer than two cups give no pairs and no moves.
        List<(int, int)> moves = Pairs(), ghosts = Pairs();
        for (int k = 0; k < moves.Count; k++)
        {
            // The sine makes the middle moves the shortest. With 3 cups and 2.5 seconds there are
            // 3 moves with factors 1.075, 0.8 and 1.075, so about 0.9, 0.67 and 0.9 seconds.
            float share = k / (float)moves.Count, duration = _shuffleDuration / moves.Count * (1.35f - MathF.Sin(MathF.PI * (k + 0.5f) / moves.Count) * 0.55f);
            (int a, int b) = moves[k];
            shuffle.Append(Swap(_shells[a].shellTransform, _shells[b].shellTransform, duration));
            // Ghosts show only in the fast middle. With 4 cups and a threshold of 0.3, the shares
            // of the 6 moves are 0, 0.17, 0.33, 0.5, 0.67 and 0.83, so the third to fifth get
            // them.
            if (share <= _shuffleBlurThreshold || share >= 1 - _shuffleBlurThreshold)
                continue;
            (a, b) = ghosts[k];
            shuffle.Join(Swap(_shells[a].shellBlurTransform, _shells[b].shellBlurTransform, duration)).Join(Ghost(_shells[a], duration)).Join(Ghost(_shells[b], duration));
        }
        return shuffle;
    }

    /// <summary>
    /// Each pair once, in random order: 4 cups give 6.
    /// </summary>
    List<(int, int)> Pairs()
    {
        List<(int, int)> pairs = [];
        for (int i = 0; i < _shells.Count; i++)
            for (int j = i + 1; j < _shells.Count; j++)
                pairs.Add((i, j));
        Rng.Shuffle(pairs);
        return pairs;
    }

    Sequence Ghost(VuzavoviEventMinigameShell shell, float duration) => new Sequence()
        .Append(shell.shellBlurCanvas.FadeTo(_shuffleBlurValue, duration / 4)).AppendInterval(duration / 2).Append(shell.shellBlurCanvas.FadeTo(0, duration / 4));

    /// <summary>They look alike: nobody sees that each is back at its own place in the end.</summary>
    static Sequence Swap(SceneObject a, SceneObject b, float duration)
    {
        const float Depth = 46;
        // The targets are read while the sequence is built, so the parents must stay still during
        // the whole shuffle. Opposite depths let the two pass each other on different sides.
        return new Sequence()
            .Append(a.LeapTo(b.Parent!.WorldPosition, -Depth, duration)).Join(b.LeapTo(a.Parent!.WorldPosition, Depth, duration))
            .Append(() => a.Position = b.Position = default);
    }

    void Shake()
    {
        // Opened cups stay still, and so does the table while taps are held. Picking from an empty
        // list is avoided.
        VuzavoviEventMinigameShell[] closed = [.. _shells.Where(static shell => !shell.isOpen)];
        if (closed.Length > 0 && isInteractable)
            _ = Rng.Pick(closed).playIdleAnimation();
    }

    async void Pick(VuzavoviEventMinigameShell shell)
    {
        if (!isInteractable || _userCanClose || Attempts < 1)
            return;
        using Held taps = Hold();
        // The request does not say which cup was tapped: the reply alone decides what appears
        // under it. Without a reply the cup stays closed.
        if (await Ask(static () => new Server.EventRoomsCorvadiPayout()) is not { } reply)
            return;
        bool isStar = reply.parsed!.GetValueForKey("is_star", 0) == 1;
        VexmorMLNode paid = Helpers.ServerRequestPayout(reply);
        ShowPicks();
        _ = _revealsCountCanvasGroup.FadeTo(0, _revealsFadeDuration);
        SoundPlayer.PlaySoundClip(isStar ? _starRevealSFX : _prizeRevealFX);
        if (isStar)
            _ = new Sequence().Owner(this).Append(_whiteFlash.FadeTo(1, _whiteFlashDuration)).Append(_whiteFlash.FadeTo(0, _whiteFlashDuration));
        await shell.selectShell(paid, isStar);
        // A pack is presented on its own, as the cup leaves it out of its display.
        if (payoutHasPack(paid))
            await checkPackCollection(stripHyperBoxFromPayout(paid, onlyHyperBox: true));
        if (IsClosed)
            return;
        ShowProgress(0.5f);
        // Noted before the loop, since claiming changes claimable. One pick may reach several
        // milestones, hence the loop.
        bool wins = _milestones!.claimable;
        while (_milestones.claimable)
            if (!await Win())
                return;
        if (Attempts < 1)
        {
            // With every milestone claimed, the reset must succeed before the window closes. After
            // a win it closes without delay, otherwise after a pause to look at the last cup.
            if (_milestones.nextUnclaimedMilestone != null || await Ask(static () => new Server.EventRoomsCorvadiReset()) != null)
                CloseAfter(wins ? 0 : _closeDelay);
            return;
        }
        // A win brings new cups even if some are still closed. If neither case holds, the same
        // table goes on and only the text fades back in.
        if ((wins || _shells.TrueForAll(static one => one.isOpen)) && !await Deal())
            return;
        _ = _revealsCountCanvasGroup.FadeTo(1, _revealsFadeDuration);
    }

    /// <summary>
    /// False if nothing could be claimed or the window closed during the show; Pick then stops.
    /// </summary>
    async Task<bool> Win()
    {
        if (await ClaimPrize() is not { } paid)
            return false;
        _confettiParticle.Active = true;
        await new Sequence().Owner(this).Append(_topBar.PunchPosition(new(0, 10, 0), 1));
        await Present(paid);
        if (!IsClosed)
            _confettiParticle.Active = false;
        return !IsClosed;
    }

    void ShowRound()
    {
        if (_milestones!.nextApproachingMilestone is not { } next)
            return;
        _roundRewards.fillDisplay(next.typeRow.getVXM("payout_ml", prizeMultiplier));
        _roundText.Value = new StringLocalized("Stars to the next prize: {0}", Helpers.Number(next.targetRelative)).value;
        _roundDisplays.setRound(_milestones.vexmorRow.getInt("claims"), _shells.Count > 0);
        ShowProgress(0);
    }

    void ShowProgress(float duration)
    {
        if (_milestones!.nextUnclaimedMilestone is not { } next)
            return;
        // Progress may exceed the target: 12 stars of 10 give 1.2, and the bar stops at 1.
        _roundProgress.FillTo(Math.Min(1, next.progressPercent), duration);
        _roundProgressText.Value = next.progressText();
    }

    void ShowPicks()
    {
        int picks = Attempts;
        _revealsInventoryCountText.Value = Helpers.Number(picks);
        // A count of 0 gets the single text too, but Pick is fading it out by then.
        _revealsCountText.Value = picks > 1 ? new StringLocalized(_revealsCountTestMulti.key, picks).value : _revealsCountTestSingle.value;
    }
}
