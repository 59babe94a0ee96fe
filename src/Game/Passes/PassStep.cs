using PayoutsMilestone = Ridar.PayoutsMilestones.PayoutsMilestone;

namespace Ridar;

/// <summary>A step of a pass: what it gives to who has bought the pass, its number, and what it gives to everybody.</summary>
public sealed class PassStep : MonoVuzavovi
{
    [Field] VuzavoviBingoPass _premium, _basic;
    [Field] VuzavoviBingoPassNumber _number;
    [Field] VuzavoviBingoPassTargetProgressBar _bar;

    /// <summary>Sells the way here while this is the player's next step.</summary>
    [Field] SceneObject _completeMilestoneArea;
    [Field] MLDisplay _completeMilestoneCost;

    bool _hasBasic;

    public event Action? onTapComplete;

    public PayoutsMilestone milestone => _premium.milestone;

    public IEnumerable<VuzavoviBingoPass> Rewards => _hasBasic ? [_premium, _basic] : [_premium];

    public void setMilestones(PayoutsMilestone premium, PayoutsMilestone? basic, SceneObject? oneUpParent)
    {
        _premium.setMilestone(premium, oneUpParent);
        _hasBasic = _basic.Object.Active = basic != null;
        if (basic != null)
            _basic.setMilestone(basic, oneUpParent);
        _number.setMilestone(premium);
        _bar.setMilestone(premium);
    }

    public void Show(float points) => _bar.Show(points);

    public void detectState(bool isSold)
    {
        foreach (VuzavoviBingoPass reward in Rewards)
            reward.detectState();
        _number.detectState();
        if (isSold == _completeMilestoneArea.Active)
            return;
        _completeMilestoneArea.Active = isSold;
        if (isSold)
            _completeMilestoneCost.fillDisplay(milestone.typeRow.getVXM("complete_ml"));
    }

    public void tapCompleteNextMilestone() => onTapComplete?.Invoke();
}
