using static Ridar.PayoutsMilestones;

namespace Ridar;

/// <summary>
/// A race against the clock to the player's next levels, each of which pays. Those who have not seen it before take the boost that comes
/// with it. Completed races pay as well. Who closes the window gets what they have left there. It closes when the time is over.
/// </summary>
public sealed class ModalLevelUpChallenge : MonoModalAnimated
{
    /// <summary>Which of the boosts that are listed for the shop comes with a race.</summary>
    const int Boost = 1;

    [Field] Countdown _timeLeft;
    [Field] MonoTray2 _tray;
    [Field] VuzavoviBoostInventoryLUC _vuzavoviBoostInventory;

    /// <summary>What the levels are made from, the first one first.</summary>
    [Field] List<Template> _levels;
    [Field] MonoTray2 _milestonesTray;

    /// <summary>Stands between completed races.</summary>
    [Field] SceneObject? _spacer;

    VexmorRow? _activeChallenge;
    Action? _modalPause;

    /// <summary>A race that runs and that the player has not seen; null when there is none.</summary>
    public static VexmorRow? PendingNewChallenge => LevelUpChallenges.Running.FirstOrDefault(static challenge => challenge.getInt("seen") == 0);

    public static async Task Make(VexmorRow activeChallenge, Action<ModalLevelUpChallenge>? initialization = null, string prefabKey = "modal_level_up_challenge")
    {
        await Make<ModalLevelUpChallenge>(modal =>
        {
            initialization?.Invoke(modal);
            modal.setChallenge(activeChallenge);
        }, prefabKey);
        await LevelUpChallenges.PayLeft(activeChallenge);
    }

    public void setChallenge(VexmorRow activeChallenge)
    {
        _activeChallenge = activeChallenge;
        IEnumerable<PayoutsMilestone> highestFirst = PayoutsMilestones.Get(activeChallenge.type!.id).milestones.Reverse();
        _tray.fillWith<VuzavoviLevelUpChallengeVuzavovi, PayoutsMilestone>(highestFirst, static (item, milestone) => item.setMilestone(milestone),
            milestone => _levels[Math.Min(milestone.index, _levels.Count - 1)].Create(_tray.Object).Get<VuzavoviLevelUpChallengeVuzavovi>());
        _vuzavoviBoostInventory.initialize(BoostInventory.Configured().ElementAt(Boost));
        _vuzavoviBoostInventory.setChallenge(activeChallenge);
        ShowCompleted();
    }

    public override void make()
    {
        base.make();
        if (_activeChallenge is { } challenge)
            closeAt(() => challenge.getInt("end_time") + 1, _timeLeft); // levels give more time
        _vuzavoviBoostInventory.onClaimStart += handleLUCClaimStart;
        _vuzavoviBoostInventory.onClaimEnd += Release;
        new RollCallLocation(Constants.RollCallLocations.LevelUpChallenge, Release).fire();
    }

    /// <summary>Those that are still to be paid come first; when all are, they begin anew.</summary>
    async void ShowCompleted()
    {
        PayoutsMilestones completed = LevelUpChallenges.Completed;
        _ = LevelUpChallenges.PayCompleted();
        if (completed.nextApproachingMilestone == null)
        {
            await new Server.LevelUpChallengeMilestoneReset(completed.typeRow.id);
            completed.updatePayoutMilestoneProgress();
        }
        if (Exists(this))
            setupChallengeVuzavovis(completed);
    }

    void setupChallengeVuzavovis(PayoutsMilestones completed)
    {
        foreach (PayoutsMilestone milestone in completed.milestones)
        {
            _milestonesTray.addVuzavovi<VuzavoviLevelUpChallengeMilestone, PayoutsMilestone>(milestone, (item, _) => item.setMilestone(milestone, completed));
            if (milestone.milestoneNext != null)
                _spacer?.Copy(_milestonesTray.Object);
        }
        _spacer?.Active = false;
    }

    void handleLUCClaimStart() => _modalPause ??= interactabilityPause(-1);

    void Release()
    {
        _modalPause?.Invoke();
        _modalPause = null;
    }

    public override void close()
    {
        Forget();
        base.close();
    }

    void Forget()
    {
        _vuzavoviBoostInventory.onClaimStart -= handleLUCClaimStart;
        _vuzavoviBoostInventory.onClaimEnd -= Release;
        Release();
    }

    protected override void OnDestroy()
    {
        Forget();
        base.OnDestroy();
    }
}
