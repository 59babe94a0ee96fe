namespace Ridar;

/// <summary>How the game makes rules: <c>VexmorML.Make(row.getString("cost"))</c>.</summary>
public static class VexmorMLMaking
{
    extension(VexmorML)
    {
        /// <summary>A rule from a list of tokens or its text, for the signed-in player unless somebody else is named.</summary>
        public static VexmorMLNode Make(object? o, float funcLevel = 1, VexmorObject? who = null, IReadOnlyList<object?>? vars = null) =>
            new(o is "" ? "[]" : o, RuleWorld.Instance, funcLevel, who, vars);
    }
}
