namespace Ridar;

/// <summary>How players come to what they can't wear yet.</summary>
public static class LookHints
{
    static readonly string[] _tables = ["customizations", "frames", "name_tags"];

    /// <summary>What it is, what it takes, and how far the player is, where that is more than one step.</summary>
    public static void Show(TypeRow look, SceneObject item)
    {
        string hint = $"{look.getStringLocalized("name")}\n{look.getStringLocalized("description")}";
        if (look.hasColumn("req_ml") && look.getVXM("req_ml") is var way && way.targetHuman() > 1)
            hint += $"\n{Helpers.Number(Math.Min(way.progressHuman(), way.targetHuman()))}/{Helpers.Number(way.targetHuman())}";
        TooltipFactory.CreateTooltipText(hint, item, TooltipBase.Orientation.North);
    }

    /// <summary>Whether the player has earned one that they don't have yet: it lies among their gifts.</summary>
    internal static bool IsWaiting(TypeRow look) => Game.Me!.getRowSet(look.table.name).get(look.id)?.getInt("sent") == 1;

    internal static Task OpenGifts() => MonoModal.Make<MonoModal>(null, "modal_social");

    /// <summary>What so much of something brings, such as the points of a VIP level.</summary>
    public static List<TypeRow> For(VexmorMLNode requirement) => requirement.tokens is not [VexmorMLLeafCell goal] ? [] :
        [.. Ways.Where(one => one.Way.rowSet == goal.rowSet && one.Way.rowKey == goal.rowKey && one.Way.target() == goal.target()).Select(static one => one.Look)];

    /// <summary>What the rows of one set bring, such as achievements, by the keys of these rows.</summary>
    internal static Dictionary<string, TypeRow> From(string rowSet) =>
        Ways.Where(one => one.Way.rowSet == rowSet).DistinctBy(static one => one.Way.rowKey).ToDictionary(static one => one.Way.rowKey, static one => one.Look);

    static IEnumerable<(VexmorMLLeafCell Way, TypeRow Look)> Ways =>
        from table in _tables from look in TypeSelect.Select(table) ?? Enumerable.Empty<TypeRow>() where look.hasColumn("req_ml")
            from way in look.getVXM("req_ml").tokens.OfType<VexmorMLLeafCell>() select (way, look);
}
