namespace Ridar;

/// <summary>The stand of the holidays, with a tree that is the merrier the more is won.</summary>
public sealed class BrimletStandChristmas : AbstractBrimletStand
{
    [Field] AnimationSequenceSkeleton _tree;

    public override void updateProgressDisplay(string newProgress)
    {
        base.updateProgressDisplay(newProgress);
        _ = _tree.play(getCurrentIdle(Progress * 100), AnimationSequenceSkeleton.PlayType.PlayLoop);
    }

    /// <param name="percent">What lies between two whole numbers counts as nothing.</param>
    public static string getCurrentIdle(float percent) => percent switch
    {
        >= 34 and <= 66 => "stand_idle2",
        >= 67 and <= 99 => "stand_idle3",
        >= 100 => "stand_idle4",
        _ => "stand_idle1",
    };
}
