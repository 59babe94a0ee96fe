/*
 * Lookup recognises a computed cell and passes it to Compute, which picks a branch by the cell's
 * kind and draws on the player's rules and the design tables. Many fields and results go back
 * through Lookup, so cells can nest. A null from Compute means that nothing came out, and Lookup
 * then returns the cell itself.
 */
using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Common;

/// <summary>
/// Cells that say how to work out their value instead of giving it: maps with the key "lookup_type", as they are or as JSON
/// text. They are worked out at every read, so they follow the player.
/// </summary>
public static class ComputedCells
{
    /// <summary>The value that comes out; the given one when it is no computed cell or nothing comes out.</summary>
    public static object? Lookup(object? value, IRuleWorld world)
    {
        Map? cell = value as Map;
        // These checks spare ordinary texts the JSON parser. The key may still sit deeper in the
        // map, so the top level is asked again below.
        if (value is string text && text.StartsWith('{') && text.Contains("\"lookup_type\""))
            cell = Json.ParseMap(text);
        return cell != null && cell.TryGetValue("lookup_type", out object? kind) ? Compute(Values.Text(kind), cell, world) ?? value : value;
    }

    static object? Compute(string kind, Map cell, IRuleWorld world)
    {
        object? Get(string key) => Lookup(cell.GetValueOrDefault(key), world);
        VexmorMLNode Rule(object? ml) => new(ml as List<object?> ?? (object)Values.Text(ml), world);
        // Only an absent key takes the fallback.
        string Or(string key, string fallback) => cell.ContainsKey(key) ? Values.Text(Get(key)) : fallback;

        switch (kind)
        {
            case "localized":
                return Get(world.Language) ?? Get("name");
            case "str_replace":
                string text = Values.Text(Get("value"));
                // Replacements run one after another, so a later placeholder is also replaced
                // inside text that an earlier one put in. An empty placeholder is skipped because
                // string.Replace throws on it.
                foreach ((string placeholder, object? replacement) in cell.GetValueOrDefault("vars") as Map ?? [])
                    text = placeholder.Length > 0 ? text.Replace(placeholder, Values.Text(Lookup(replacement, world))) : text;
                return text;
            case "naming_service":
                string name = Or("lookup", Or("name", "")), column = Or("lookup_column", "name");
                return world.Table(Or("table", "naming_service"))?.FirstOrDefault(row => Values.Text(row.Value(column)) == name)?.Value(Or("column", "value"));
            case "typeSelect":
                // Here "id" is a rule, and the progress of its first token, rounded, is the row's
                // id: 2.5 selects row 2. A rule without tokens selects nothing.
                return Rule(cell.GetValueOrDefault("id")).tokens is [var first, ..]
                    ? world.Design(Or("table", ""), (int)Math.Round(first.progress(), MidpointRounding.ToEven))?.Value(Or("column", "")) is { } selected
                        ? Values.Text(selected) : null
                    : null;
            case "type_select":
                return world.Design(Or("table", ""), Values.IntOrZero(Get("id")))?.Value(Or("column", "")) is { } found ? Values.Text(found) : null;
            case "ml_progress_func":
                return cell.ContainsKey("ml") ? ProgressOf(cell, world) : null;
            case "ml_can_afford":
                return cell.ContainsKey("ml") ? Rule(cell["ml"]).canAfford() ? 1d : 0d : null;
            case "ml_can_afford_value":
                // The empty text at the end keeps the result from being null, so Lookup never
                // hands back the raw cell for this kind.
                return Choice() ?? cell.GetValueOrDefault("default_value") ?? "";
            case "type_select_current_episode":
                // The column may hold a computed cell in its turn, hence the second Lookup.
                return Lookup(CurrentRows.Episode(world)?.Value(Or("column", "")), world);
            case "season_theme_select" or "event_season_theme_select":
                return Lookup(RunningSeason.Theme(world)?.Value(Or("column", "")), world);
            case "expression" when Or("expression_type", "") == "or":
                // The first choice whose rule is met wins, and one without "_req_ml" always is, so
                // those after it are never reached.
                foreach (object? element in cell.GetValueOrDefault("values") as List<object?> ?? [])
                    if (element is Map choice && (!choice.TryGetValue("_req_ml", out object? required) || Rule(required).canAfford()))
                        return Lookup(choice, world);
                return null;
            default:
                return null;
        }

        object? Choice()
        {
            // Where "mls" is present it decides alone: "values" isn't read even when none of its
            // rules is met. Its keys are the rules, its values the results.
            if (cell.TryGetValue("mls", out object? rules))
            {
                foreach ((string rule, object? chosen) in rules as Map ?? [])
                    if (Rule(rule).canAfford())
                        return Lookup(chosen, world);
                return null;
            }
            // An element without "ml" matches at once, so it serves as the fallback when it stands
            // last.
            foreach (object? element in cell.GetValueOrDefault("values") as List<object?> ?? [])
                if (element is Map choice && choice.ContainsKey("value") && (!choice.ContainsKey("ml") || Rule(Lookup(choice["ml"], world)).canAfford()))
                    return Lookup(choice["value"], world);
            return null;
        }
    }

    /// <summary>The progress of the rule under "ml", with a curve over it where "func" gives one.</summary>
    internal static double ProgressOf(Map cell, IRuleWorld world)
    {
        object? ml = Lookup(cell.GetValueOrDefault("ml"), world);
        double progress = new VexmorMLNode(ml as List<object?> ?? (object)Values.Text(ml), world).progress();
        // Only a curve's result is rounded, halves to the even number: "expo/0/1.5/1" at progress
        // 3 gives 4.5 and so 4. Without "func" the progress keeps its fraction.
        return cell.TryGetValue("func", out object? curve)
            ? Math.Round(Functions.run(Values.Text(curve), progress, world.Random), MidpointRounding.ToEven)
            : progress;
    }
}
