/*
 * Holds what the game's windows say against what is stored for each of them. A comparison tours
 * the windows four times, with two seeds at day 0 and two at day 41, and keeps for each day only
 * what both seeds share. Script then tells how that differs from the stored text, or stores it
 * anew.
 */
using Sides = System.Collections.Generic.Dictionary<string, System.Collections.Generic.List<string>>;

namespace GameTests;

public sealed class SaidTests
{
    const int Later = 41;

    static readonly bool _isMeant = Environment.GetEnvironmentVariable("RIDAR_SAYS") == "new";

    /// <summary>
    /// Each window is read, by somebody new and by somebody who has some of everything a season later, and held against its file in "Says".
    /// What luck decides is left out: two players have to agree.
    /// </summary>
    [Fact]
    public void Windows_say_what_is_written_down()
    {
        List<string> changes = Compare();
        // Only a change that comes again word for word in a second full comparison counts; without
        // changes that second run is spared.
        if (changes.Count > 0)
            changes = [.. changes.Intersect(Compare())];
        Assert.True(changes.Count == 0, $"""
            Windows say something else than before. If all of it is right, this writes it down, for you to look at the difference and commit it:
            RIDAR_SAYS=new dotnet test --project tests/Game.Tests --filter-class "*SaidTests"
            {string.Join('\n', changes)}
            """);
    }

    static List<string> Compare()
    {
        List<string> changes = [];
        Dictionary<string, Sides> now = Said(0), later = Said(Later);
        foreach ((string window, Sides sides) in now)
        {
            Sides laterSides = later.GetValueOrDefault(window) ?? [];
            // A window with nothing stored, or any window when RIDAR_SAYS is "new", is written and
            // skipped, so it adds no change.
            if (Script.Read(window) is not var (before, laterBefore) || _isMeant)
            {
                Script.Write(window, sides, laterSides);
                continue;
            }
            Dictionary<string, string> found = Changes(before, sides, isInOrder: true);
            changes.AddRange(found.Select(change => $"{window} {change.Key}\n  {change.Value}"));
            // Except drops a side whose change is already told for day 0 in the same words.
            changes.AddRange(Changes(laterBefore, laterSides, isInOrder: false).Except(found).Select(change => $"{window} {change.Key}, a season later\n  {change.Value}"));
        }
        return changes;
    }

    /// <summary>
    /// A side that only one of them has is compared with an empty list, so its coming or going
    /// shows too.
    /// </summary>
    static Dictionary<string, string> Changes(Sides before, Sides after, bool isInOrder) =>
        (from side in before.Keys.Union(after.Keys)
            let change = Script.Otherwise(before.GetValueOrDefault(side) ?? [], after.GetValueOrDefault(side) ?? [], isInOrder)
            where change != null
            select (side, change)).ToDictionary();

    /// <summary>Whatever luck two players have.</summary>
    static Dictionary<string, Sides> Said(int days)
    {
        Dictionary<string, Sides> one = Said(days, 1), other = Said(days, 2);
        return one.Where(window => other.ContainsKey(window.Key)).ToDictionary(static window => window.Key, window => window.Value
            .Where(side => other[window.Key].ContainsKey(side.Key)).ToDictionary(static side => side.Key, side => Script.Common(side.Value, other[window.Key][side.Key])));
    }

    static Dictionary<string, Sides> Said(int days, int luck)
    {
        Dictionary<string, Sides> said = [];
        string window = "";
        using var tour = new Tour("en", 1280, 720, areTricky: true, days: days,
            change: options => (days > 0 ? Design.Enrich(Design.Dye(options)) : Design.Dye(options)) with { Seed = luck })
        {
            // The name begins with the window's key, and the rest is the side:
            // "modal_lobby.events" gives "events", the bare key gives "".
            Reader = (name, shown) => said[window][name[window.Length..].TrimStart('.')] = GameTests.Said.Of(shown),
        };
        foreach (string key in Tour.Windows.Except(TourTests.Rounds).Except(["chat"])) // where others write in their own time
        {
            // Has to come before Visit, since Reader looks up both the current window and its
            // entry.
            said[window = key] = [];
            tour.Visit(key);
        }
        return said;
    }
}
