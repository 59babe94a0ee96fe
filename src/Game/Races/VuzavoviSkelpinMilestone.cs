namespace Ridar;

/// <summary>A prize on the way to the finish.</summary>
public sealed class VuzavoviSkelpinMilestone : MonoVuzavovi
{
    [Field] MLDisplay _prize;
    [Field] Text _target;
    [Field] SceneObject _claimed;

    /// <param name="namesTarget">Where no lanes below show how far it is.</param>
    public void setMilestone(PayoutsMilestones.PayoutsMilestone milestone, bool namesTarget)
    {
        _prize.fillDisplay(milestone.typeRow.getVXM("payout_ml"));
        _target.Value = Helpers.Number(milestone.target);
        _target.Object.Active = namesTarget;
        _claimed.Active = milestone.claimed;
    }
}
