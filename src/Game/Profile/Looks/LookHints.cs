namespace Ridar;

/// <summary>How players come to what they can't wear yet.</summary>
static class LookHints
{
    static readonly string[] _tables = ["customizations", "frames", "name_tags"];

    /// <summary>What the rows of one set bring, such as achievements, by the keys of these rows.</summary>
    public static Dictionary<string, TypeRow> From(string rowSet) =>
        (from table in _tables from look in TypeSelect.Select(table) ?? Enumerable.Empty<TypeRow>() where look.hasColumn("req_ml")
            from way in look.getVXM("req_ml").tokens.OfType<VexmorMLLeafCell>() where way.rowSet == rowSet select (way.rowKey, look)).DistinctBy(static one => one.rowKey).ToDictionary();

    /// <summary>What it is, what it takes, and how far the player is, where that is more than one step.</summary>
    public static void Show(TypeRow look, SceneObject item)
    {
        string hint = $"{look.getStringLocalized("name")}\n{look.getStringLocalized("description")}";
        if (look.hasColumn("req_ml") && look.getVXM("req_ml") is var way && way.targetHuman() > 1)
            hint += $"\n{Helpers.Number(Math.Min(way.progressHuman(), way.targetHuman()))}/{Helpers.Number(way.targetHuman())}";
        TooltipFactory.CreateTooltipText(hint, item, TooltipBase.Orientation.North);
    }
}
