/*
 * Shows the event's track in groups, one gift for each milestone and one digit for each full
 * group. Begin calls ShowNumber, which resets a finished track and lays out digits and gifts;
 * after the points have flown to the current gift, Fill claims gift after gift until one is not
 * reached. The last gift of a group leads to TurnUpDigit, which shows the next group or, at the
 * end of the track, plays the jackpot and starts over. The track needs as many milestones as
 * digits times gifts, since ShowGifts reads a whole group at a time.
 */
namespace Ridar;

/// <summary>
/// The number fair: tickets from the rounds open gifts, and every few gifts turn up a digit of the player's lucky number. The whole
/// number is the jackpot.
/// </summary>
public sealed class ModalEventMinigamePelmar : ModalEventMinigameTrack
{
    const float FastLights = 0.2f, WaveInterval = 0.08f, TensionTime = 1.2f;

    [Field] List<VuzavoviPelmarNumber> _luckyNumberVuzavovis;

    /// <summary>So many gifts make a digit.</summary>
    [Field] List<VuzavoviPelmarMilestone> _milestoneVuzavovis;
    [Field] SceneObject _finalPrizeButton;
    [Field] MLDisplay _prizePile;

    [Field] SceneObject _titleTransform, _confetti;
    [Field] Group _flash;
    [Field] Particles _prizePilePFX;
    [Field] List<SceneObject> _lightCycles;
    [Field] float _lightCycleInterval = 0.6f;
    [Field] Sound _revealSfx, _jackpotSfx;

    TickingTimer? _timer;
    int _lightCycleIndex;

    VexmorMLNode Jackpot => _milestones!.milestones[^1].typeRow.getVXM("payout_ml", prizeMultiplier);

    static string Number => Game.Me!.personal.getString("pel_mar_number");

    /// <summary>The gift that is next.</summary>
    VuzavoviPelmarMilestone Current => _milestoneVuzavovis.Find(one => one.milestone == _milestones!.nextUnclaimedMilestone)!;

    /// <summary>
    /// Current finds a gift only if the next milestone is on the screen, so ShowNumber must have
    /// run; Begin sees to that.
    /// </summary>
    protected override SceneObject PointsTarget => Current.Object;

    protected override Task<bool> Begin()
    {
        _flash.Alpha = 0;
        RunLights(_lightCycleInterval);
        return ShowNumber();
    }

    protected override void OnDestroy()
    {
        // The timer is not owned by the window as the sequences are, so it has to be ended here.
        _timer?.dispose();
        base.OnDestroy();
    }

    void RunLights(float interval)
    {
        // The old timer goes first, or two of them would move the lights at once. The index is
        // kept, so the lights go on from where they were.
        _timer?.dispose();
        _timer = new(interval, () =>
        {
            _lightCycles[_lightCycleIndex].Active = false;
            _lightCycleIndex = (_lightCycleIndex + 1) % _lightCycles.Count;
            _lightCycles[_lightCycleIndex].Active = true;
        });
    }

    /// <summary>Shows what is known of the number, and the gifts that lead to its next digit. False when the window is closed.</summary>
    async Task<bool> ShowNumber()
    {
        // A new track is also needed when the stored number doesn't have one character for each
        // digit on the screen, as the loop below cuts it up by position.
        if ((_milestones!.nextUnclaimedMilestone == null || Number.Length != _luckyNumberVuzavovis.Count) && !await Reset(static () => new Server.EventRoomsPelmarReset()))
            return false;
        _confetti.Active = false;
        _prizePile.fillDisplay(Jackpot);
        // Whole groups that are done: with 3 gifts to a digit, index 7 gives 7 / 3 = 2 known
        // digits.
        int known = _milestones.nextUnclaimedMilestone!.index / _milestoneVuzavovis.Count;
        for (int i = 0; i < _luckyNumberVuzavovis.Count; i++)
            _luckyNumberVuzavovis[i].setupVuzavovi(Number[i..(i + 1)], isActive: i < known);
        ShowGifts();
        return true;
    }

    void ShowGifts()
    {
        // Rounds down to the start of the group: with 3 gifts, index 7 gives 6, so milestones 6, 7
        // and 8 are shown.
        int first = _milestones!.nextUnclaimedMilestone!.index / _milestoneVuzavovis.Count * _milestoneVuzavovis.Count;
        for (int i = 0; i < _milestoneVuzavovis.Count; i++)
            _milestoneVuzavovis[i].setMilestone(_milestones.milestones[first + i], _currencyBefore);
    }

    protected override async Task<bool> Fill()
    {
        while (!IsClosed)
        {
            VuzavoviPelmarMilestone gift = Current;
            bool isLast = gift.milestone.milestoneNext == null;
            await gift.updateProgress();
            // The usual way out: the points don't reach this gift, and its bar stays partly
            // filled.
            if (!gift.milestone.claimable)
                return !IsClosed;
            // Only the last claim holds back the numbers on the screen, because only its prize
            // goes through Present.
            if (await (isLast ? Claim(gift.milestone.target) : Ask(() => _milestones!.claimToTarget(gift.milestone.target))) is not { } reply)
                return false;
            await gift.playClaim();
            VexmorMLNode paid = Helpers.ServerRequestPayout(reply), packs = stripHyperBoxFromPayout(paid, onlyHyperBox: true);
            // Packs from an ordinary gift are opened at once. Those of the last one stay in the
            // jackpot, or they would be shown twice.
            if (!isLast && packs.tokens.Count > 0)
                await checkPackCollection(packs);
            if (gift == _milestoneVuzavovis[^1] && !await TurnUpDigit(gift.milestone.index / _milestoneVuzavovis.Count, isLast ? paid : null))
                return false;
        }
        return false;
    }

    /// <summary>All gifts are open: the next digit appears, and with the last one the jackpot is won. False when the window is closed.</summary>
    async Task<bool> TurnUpDigit(int digit, VexmorMLNode? jackpot)
    {
        // FastLights is a factor: 0.6 seconds become 0.12 while the digit is revealed.
        RunLights(_lightCycleInterval * FastLights);
        Sequence reveal = new Sequence().Owner(this).AppendSound(_revealSfx).Append(_titleTransform.ShakePosition(new(0, 12, 0), 0.5f));
        foreach (VuzavoviPelmarMilestone gift in _milestoneVuzavovis)
            _ = reveal.Join(gift.flash());
        await reveal.Append(_luckyNumberVuzavovis[digit].changeToActiveState());
        if (IsClosed)
            return false;
        if (jackpot != null)
        {
            await PlayJackpot();
            await Present(jackpot);
            // The last claim has left no next milestone, so ShowNumber resets the track, and Fill
            // goes on with points that are left.
            if (IsClosed || !await ShowNumber())
                return false;
        }
        else
            ShowGifts();
        RunLights(_lightCycleInterval);
        return !IsClosed;
    }

    Sequence PlayJackpot()
    {
        Sequence feast = new Sequence().Owner(this)
            .AppendSound(_jackpotSfx)
            .Append(_finalPrizeButton.ScaleTo(0.7f, TensionTime)).Join(_finalPrizeButton.ShakePosition(new(14, 10, 0), TensionTime, fades: false));
        // The waves start 0.08 seconds apart, counted from the beginning, so they run while the
        // button still trembles.
        for (int i = 0; i < _luckyNumberVuzavovis.Count; i++)
            _ = feast.Insert(WaveInterval * i, _luckyNumberVuzavovis[i].doWaveAnimation());
        return feast
            .Append(() => _confetti.Active = true)
            .Append(_prizePilePFX.Restart)
            .Append(_finalPrizeButton.ScaleTo(1, 1).Ease(Ease.OutElastic)).Join(new Sequence().Append(_flash.FadeTo(1, 0.1f)).Append(_flash.FadeTo(0, 0.4f)));
    }

    public void tapFinalReward() =>
        TooltipFactory.CreateTooltipTitleML(new StringLocalized("minigame_reward_message").value, Jackpot, _finalPrizeButton);
}
