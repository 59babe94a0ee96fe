namespace Ridar;

/// <summary>The stand of the coin game: how much of the round's milestone is won, in cents, and the show when coins are paid.</summary>
public abstract class AbstractBrimletStand : Component
{
    [Field] Image _milestoneProgressFill;
    [Field] Text _milestoneProgressText, _milestoneNewProgressText, _milestoneTargetText;

    /// <summary>What was won flies there.</summary>
    [Field] SceneObject _milestoneProgressAtoBReciever;

    PayoutsMilestones? _milestones;
    int _currentTier;

    public SceneObject progressAtobReciever => _milestoneProgressAtoBReciever;

    protected float Progress => Current?.progressPercent ?? 0;

    static string Cent => Helpers.settingString("cent_symbol", "¢")!;

    /// <summary>Null when all are won.</summary>
    PayoutsMilestones.PayoutsMilestone? Current => _milestones?.milestones.ElementAtOrDefault(_currentTier);

    public virtual void setMilestone(PayoutsMilestones milestones) => _milestones = milestones;

    /// <param name="newProgress">What has just been won.</param>
    public virtual void updateProgressDisplay(string newProgress)
    {
        _milestoneNewProgressText.Value = newProgress;
        _milestoneProgressFill.Filled = Math.Clamp(Progress, 0, 1);
        _milestoneProgressText.Value = Current?.progressText(Cent) ?? "";
    }

    public virtual Sequence onJackpotPayoutAnimation() => new();

    public virtual Sequence onRegularPayoutAnimation() => new();

    /// <summary>Another round begins, perhaps with another milestone.</summary>
    public virtual void updateRound()
    {
        _currentTier = _milestones?.vexmorRow.getInt("claims") ?? 0;
        _milestoneTargetText.Value = Current is { } next ? Helpers.Number(next.targetRelative) + Cent : "";
        updateProgressDisplay("0");
    }
}
