namespace Ridar;

/// <summary>Shows a payout, a price or whatever else a rule gives or asks.</summary>
public abstract class MLDisplayBase : Component
{
    /// <summary>Shows that in place of what was there.</summary>
    public abstract void fillDisplay(VexmorML ml);
}
