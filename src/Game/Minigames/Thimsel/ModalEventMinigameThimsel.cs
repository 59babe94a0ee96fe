/*
 * Fills the locks of a safe with what the round has brought, claims each lock that is full, and
 * opens the safe at its last one. `Begin` builds the safe through `ShowSafe`, and `Fill` then
 * works through the locks until the progress is used up. A safe is a run of milestones that ends
 * with one marked as a vault. `_locks` holds that run, and `Current` finds in it the milestone to
 * be claimed next, so both change their answer as soon as a claim succeeds. `OpenVault` calls
 * `ShowSafe` again, and `Fill` carries what is left into the next safe.
 */
namespace Ridar;

/// <summary>
/// The vault: the dynamite of the rounds goes into the locks of a safe, one after the other. The last lock opens its door, and the
/// next safe comes in.
/// </summary>
public sealed class ModalEventMinigameThimsel : ModalEventMinigameTrack
{
    const float PopInterval = 0.15f, PopTime = 0.6f, SlideTime = 0.5f, TurnTime = 1, RattleTime = 0.5f, DoorTime = 0.35f, PrizeTime = 0.9f, NextLock = 1.4f, LightInterval = 0.015f;

    [Field] MonoTray2 _milestoneTray;
    [Field] SceneObject _contentRect, _vaultTransform, _vaultHandle, _finalReward;
    [Field] MLDisplay _finalRewardDisplay;

    /// <summary>Around the safe.</summary>
    [Field] Lamps _lights;
    [Field] Group _vaultInteriorGlow, _rewardGlow;
    [Field] Particles _vaultInteriorParticleEffect, _vaultOpenParticleEffect, _finalRewardBurst;
    [Field] SceneObject _confetti;
    [Field] Sound _modalIntroSfx, _handleSfx, _vaultOpenSfx, _finalPrizeSfx;

    /// <summary>
    /// The milestones of the safe on screen, in order, with those already claimed; `ShowSafe`
    /// rebuilds it.
    /// </summary>
    readonly List<VuzavoviEventMinigameMilestones> _locks = [];

    /// <summary>The lock that is being filled.</summary>
    VuzavoviEventMinigameMilestones Current => _locks.Find(one => one.milestone == _milestones!.nextUnclaimedMilestone)!;

    /// <summary>
    /// Having the column is what counts, not the value in it.
    /// </summary>
    static bool IsVault(PayoutsMilestones.PayoutsMilestone milestone) => milestone.typeRow.hasColumn("thimsek_milestone");

    protected override SceneObject PointsTarget => Current.bombTarget;

    protected override void PointsLand() => _ = Current.playExplosionEffect();

    protected override async Task<bool> Begin()
    {
        if (!await ShowSafe())
            return false;
        await PlayIntro();
        return !IsClosed;
    }

    /// <summary>Sets up the first safe that is still closed. After the last one they are all closed again. False when the window is closed.</summary>
    async Task<bool> ShowSafe()
    {
        if (_milestones!.nextUnclaimedMilestone == null && !await Reset(static () => new Server.EventRoomsThimselReset()))
            return false;
        PayoutsMilestones.PayoutsMilestone? each = _milestones.nextUnclaimedMilestone!;
        // Walks back to the first lock of this safe. With milestones A, B, vault, C, D, vault and
        // D unclaimed, it stops at C, because the one before C is a vault.
        while (each.milestonePrevious is { } previous && !IsVault(previous))
            each = previous;
        _milestoneTray.clear();
        _locks.Clear();
        // Goes forward from there and ends with the vault itself, so in the same example the locks
        // are C, D and the second vault.
        for (; each != null; each = IsVault(each) ? null : each.milestoneNext)
        {
            _locks.Add(_milestoneTray.addDefaultVuzavovi<VuzavoviEventMinigameMilestones>(one => one.initialize(each, _milestones.progress - _currencyBefore, prizeMultiplier)));
            if (IsVault(each))
                _finalRewardDisplay.fillDisplay(each.typeRow.getVXM("vault_payout_ml", prizeMultiplier));
        }
        // From here on, what `OpenVault` has left behind is undone: the narrowed door, the turned
        // handle, the glow, the enlarged prize and the confetti.
        _vaultTransform.Scale = new(1);
        _vaultHandle.Angle = 0;
        _vaultInteriorGlow.Alpha = _rewardGlow.Alpha = 0;
        _finalReward.Scale = new(1);
        _confetti.Active = false;
        return true;
    }

    Sequence PlayIntro()
    {
        Sequence intro = new Sequence().Owner(this).AppendSound(_modalIntroSfx).Insert(0, _lights.LightUp(LightInterval));
        float at = 0;
        // The locks pop in one after the other and the prize last. The first starts at 0.15
        // seconds, so with three locks the prize starts at 0.6.
        foreach (SceneObject one in _locks.Select(static one => one.Object).Append(_finalReward))
        {
            // Set at once and not by the tween, so that nothing shows before its turn.
            one.Scale = new(0);
            intro.Insert(at += PopInterval, one.ScaleTo(1, PopTime).Ease(Ease.OutBack));
        }
        return intro;
    }

    protected override async Task<bool> Fill()
    {
        while (!IsClosed)
        {
            // Kept for the whole pass, since `Current` means the next lock once the claim below is
            // through.
            VuzavoviEventMinigameMilestones current = Current;
            PayoutsMilestones.PayoutsMilestone milestone = current.milestone;
            // The part of this round's gain that falls into this lock. With 30 before, 120 now and
            // a lock from 50 to 100, it is 100 - 50 = 50; the other 20 past 100 go to the next
            // lock.
            int used = Math.Min(_milestones!.progress, milestone.target) - Math.Max(_currencyBefore, milestone.milestonePrevious?.target ?? 0);
            // A lock that isn't full ends the filling. Nothing plays if the gain stopped just
            // where this lock begins, as `used` is 0 then.
            if (!milestone.claimable)
            {
                if (used > 0)
                    await current.animateToComplete(used, hadReset: false);
                return !IsClosed;
            }
            if (await (IsVault(milestone) ? Claim(milestone.target) : Ask(() => _milestones.claimToTarget(milestone.target))) is not { } reply)
                return false;
            Sequence filling = new Sequence().Owner(this).Append(current.animateToComplete(used, hadReset: false));
            // After the claim `Current` is the next lock, which gets ready while this one is still
            // finishing. Behind a vault the next milestone belongs to another safe and is not in
            // `_locks`, so it is left out.
            if (!IsVault(milestone))
                _ = filling.Insert(NextLock, Current.animateToProgressState());
            await filling;
            VexmorMLNode packs = stripHyperBoxFromPayout(Helpers.ServerRequestPayout(reply), onlyHyperBox: true);
            if (packs.tokens.Count > 0)
                await checkPackCollection(packs);
            if (IsVault(milestone) && !await OpenVault(reply))
                return false;
        }
        // Reached only when the window was closed between two locks.
        return false;
    }

    /// <summary>The door opens, and what lies in the safe is the player's. Then the next one comes in. False when the window is closed.</summary>
    async Task<bool> OpenVault(ServerRequest reply)
    {
        Sequence opening = new Sequence().Owner(this);
        // Each lock starts 0.05 seconds after the one before, and the handle turns when the last
        // is done. Its -1080 degrees are three full turns, so it ends upright.
        for (int i = 0; i < _locks.Count; i++)
            _ = opening.Insert(0.05f * i, _locks[i].doCompleteAnimation());
        await opening
            .AppendSound(_handleSfx)
            .Append(_vaultHandle.TurnTo(-1080, TurnTime).Ease(Ease.InOutQuad))
            .Append(_vaultTransform.ShakePosition(new(9, 6, 0), RattleTime, fades: false))
            .AppendSound(_vaultOpenSfx)
            .Append(_vaultOpenParticleEffect.Restart)
            .Append(_vaultTransform.ScaleXTo(0.14f, DoorTime).Ease(Ease.InOutSine)).Join(_vaultInteriorGlow.FadeTo(1, DoorTime))
            .Append(_vaultInteriorParticleEffect.Restart)
            .Append(_finalReward.ScaleTo(0.75f, PrizeTime)).Join(_finalReward.ShakePosition(new(12, 12, 0), PrizeTime, fades: false)).Join(_rewardGlow.FadeTo(1, PrizeTime))
            .AppendSound(_finalPrizeSfx)
            .Append(_finalRewardBurst.Restart)
            .Append(() => _confetti.Active = true)
            .Append(_finalReward.ScaleTo(1.2f, PrizeTime).Ease(Ease.OutElastic));
        await Present(reply.parsed!.GetVXM("thimsekPaid"));
        if (IsClosed)
            return false;
        // The old safe leaves the screen before `ShowSafe` changes it, so players don't see the
        // door jump shut. The new one slides in from the same side.
        await _contentRect.OffsetYTo(-1500, SlideTime).Ease(Ease.InQuad);
        if (!await ShowSafe())
            return false;
        await _contentRect.OffsetYTo(0, SlideTime).Ease(Ease.OutQuad);
        return !IsClosed;
    }

    public void tapFinalReward()
    {
        // `ShowSafe` adds nothing behind a vault, so the last lock is the one that carries the
        // great prize.
        if (_locks[^1].milestone.typeRow is { } vault)
            TooltipFactory.CreateTooltipTitleML(new StringLocalized("minigame_reward_message").value, vault.getVXM("vault_payout_ml", prizeMultiplier),
                _finalReward, TooltipBase.Orientation.North);
    }
}
