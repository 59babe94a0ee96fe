using System.Globalization;
using System.Text.RegularExpressions;

namespace GameTests;

/// <summary>What the player has more or less of since then, and what counts on for them.</summary>
sealed partial class Gain
{
    readonly Dictionary<(string Set, string Thing, string Column), long> before = Numbers();

    /// <summary>A line for each kind: <c>currencies: +88 Experience | +2 Gems</c>.</summary>
    public IEnumerable<string> Lines =>
        from number in Numbers()
        let more = number.Value - before.GetValueOrDefault(number.Key)
        where more != 0
        orderby number.Key
        group string.Create(CultureInfo.InvariantCulture, $"{more:+#,0;-#,0} {Name(number.Key)}") by number.Key.Set into kind
        select $"{kind.Key}: {string.Join(Words.Between, kind)}";

    static string Name((string Set, string Thing, string Column) number)
    {
        TypeRow? type = TypeSelect.Select(number.Set)?.row(number.Thing);
        string name = type?.hasColumn("name") == true ? type.getString("name") : number.Thing;
        return number.Column is "amount" or "c" ? name : $"{name} {number.Column}";
    }

    static Dictionary<(string Set, string Thing, string Column), long> Numbers() =>
        (from set in Game.Me!.nativeData
            where set.Key != "personal"
            from row in (Map)set.Value!
            let cells = (Map)row.Value!
            from cell in cells
            where cell.Value is int or long or double && !Aside().IsMatch(cell.Key)
            let amount = Convert.ToInt64(cell.Value, CultureInfo.InvariantCulture)
            where amount < ServerTime.Now / 2 // or it is a time
            group amount by (set.Key, cells.TryGetValue("type", out object? type) ? Values.Text(type) : row.Key, cell.Key))
        .ToDictionary(static same => same.Key, static same => same.Sum());

    /// <summary>When it was, and what was looked at.</summary>
    [GeneratedRegex("^(type|day|week)$|last|seen|confirmed|lifetime")]
    private static partial Regex Aside();
}
