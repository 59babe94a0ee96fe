namespace GameServer;

/// <summary>Where goals like "ten more than now" begin to count: tokens with a "relative" name their beginning.</summary>
static class Baseline
{
    public static void Set(VexmorMLNode goal, Call call)
    {
        foreach (VexmorMLLeaf token in goal.tokens.OfType<VexmorMLLeaf>().Where(static token => token.hasRelativeProgress))
            call.Me["vexmor_ml_relative"][Values.Text(token.data["relative"])]["value"] = (long)token.progress();
    }
}
