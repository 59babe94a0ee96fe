namespace Ridar;

/// <summary>How players come to what they can't wear yet.</summary>
static class LookHints
{
    /// <summary>What it is, what it takes, and how far the player is, where that is more than one step.</summary>
    public static void Show(TypeRow look, SceneObject item)
    {
        string hint = $"{look.getStringLocalized("name")}\n{look.getStringLocalized("description")}";
        if (look.hasColumn("req_ml") && look.getVXM("req_ml") is var way && way.targetHuman() > 1)
            hint += $"\n{Helpers.Number(Math.Min(way.progressHuman(), way.targetHuman()))}/{Helpers.Number(way.targetHuman())}";
        TooltipFactory.CreateTooltipText(hint, item, TooltipBase.Orientation.North);
    }
}
