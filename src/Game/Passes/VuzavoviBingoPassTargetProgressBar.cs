using PayoutsMilestone = Ridar.PayoutsMilestones.PayoutsMilestone;

namespace Ridar;

/// <summary>The way from one step of a pass to the next.</summary>
public sealed class VuzavoviBingoPassTargetProgressBar : MonoVuzavovi
{
    [Field] Image progressFill;

    PayoutsMilestone _milestone = null!;

    public void setMilestone(PayoutsMilestone milestone) => _milestone = milestone;

    /// <summary>Of the whole track, as far as the player has seen them.</summary>
    public void Show(float points)
    {
        float fill = Math.Clamp((points - (_milestone.target - _milestone.targetRelative)) / Math.Max(1, _milestone.targetRelative), 0, 1);
        if (fill != progressFill.Filled)
            progressFill.Filled = fill;
    }
}
