using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

using Sides = System.Collections.Generic.Dictionary<string, System.Collections.Generic.List<string>>;

namespace GameTests;

/// <summary>What a window says, as it stands in a file of its own: by its sides, and what it says otherwise to others.</summary>
/// <param name="isWhole">A side of which luck decides a part is left out.</param>
sealed partial class Script(string folder, bool isWhole)
{
    /// <summary>What windows say, and what comes of a tap there.</summary>
    public static readonly Script Says = new("Says", isWhole: false), Does = new("Does", isWhole: true), Plays = new("Plays", isWhole: false);

    /// <summary>What luck decides.</summary>
    const string Lucky = "~";

    /// <summary>Seconds that a countdown may differ by: the way to the window takes its time.</summary>
    const int Slack = 1200;

    /// <summary>Two have seen it, and others not.</summary>
    const string Chance = "? ";

    /// <summary>What a window says otherwise then.</summary>
    const string Gone = "- ", Come = "+ ";

    /// <summary>In which order items of a list stand then, where the changes alone would leave them in another one.</summary>
    const string Order = "= ";

    /// <summary>Stand in front of the name of a window's side, and of the same for somebody else.</summary>
    const string Side = "# ", Again = "## ";

    static readonly Lazy<List<string>> _texts = new(static () =>
        [.. Design.Rows("localizations_2").SelectMany(static row => new[] { row.Row["key"], row.Row.GetValueOrDefault("en") }).OfType<string>()]);

    static readonly bool _isMeant = Environment.GetEnvironmentVariable("RIDAR_SAYS") == "new";

    static string Here([CallerFilePath] string here = "") => Path.GetDirectoryName(here)!;

    string File(string window) => Path.Combine(Here(), folder, $"{window}.txt");

    /// <summary>The sides of all windows that have nothing written below them.</summary>
    public IEnumerable<string> Silent => Directory.EnumerateFiles(Path.Combine(Here(), folder)).Select(System.IO.File.ReadAllLines)
        .SelectMany(static lines => lines.Zip(lines.Skip(1).Append(Side)).Where(static pair => pair.First.StartsWith('#') && pair.Second.StartsWith('#')))
        .Select(static pair => pair.First);

    /// <param name="names">Of those who read it. What others read in the same words as the first one isn't written again.</param>
    void Write(string window, List<Sides> times, string[] names)
    {
        List<string> lines = [];
        foreach ((int time, Sides sides) in times.Index())
            foreach (string side in time == 0 || isWhole ? sides.Keys : times[0].Keys.Union(sides.Keys))
            {
                List<string> said = sides.GetValueOrDefault(side) ?? [], first = times[0].GetValueOrDefault(side) ?? [], changes = time == 0 ? said : Changes(first, said);
                if (time > 0 && IsInOrder(window, time) && Arrangement(Changed(first, changes), said) is { } order)
                    changes.Add(Order + order);
                if (time == 0 || isWhole || changes.Count > 0)
                    lines.AddRange([$"{(time == 0 ? Side : Again)}{side}{names[time]}", .. changes]);
            }
        Directory.CreateDirectory(Path.Combine(Here(), folder));
        System.IO.File.WriteAllLines(File(window), lines);
    }

    Sides[]? Read(string window, string[] names)
    {
        if (!System.IO.File.Exists(File(window)))
            return null;
        Sides[] times = [.. names.Select(static _ => new Sides())];
        List<string> side = [];
        foreach (string line in System.IO.File.ReadLines(File(window)))
            if (line.StartsWith(Side, StringComparison.Ordinal))
                times[0][line[Side.Length..]] = side = [];
            else if (line.StartsWith(Again, StringComparison.Ordinal))
            {
                int time = Array.FindLastIndex(names, name => line.EndsWith(name, StringComparison.Ordinal));
                times[time][line[Again.Length..^names[time].Length]] = side = [];
            }
            else
                side.Add(line);
        foreach (Sides later in times.Skip(1))
        {
            foreach ((string name, List<string> changes) in later.ToArray())
                later[name] = Changed(times[0].GetValueOrDefault(name) ?? [], changes);
            if (!isWhole)
                foreach ((string name, List<string> lines) in times[0])
                    later.TryAdd(name, lines);
        }
        return times;
    }

    /// <summary>What others read. An item that they have takes the place of the most similar one that they haven't.</summary>
    static List<string> Changed(List<string> first, List<string> changes)
    {
        List<string> lines = [.. first];
        Dictionary<int, string[]> free = [];
        foreach (string change in changes)
            if (change.StartsWith(Order, StringComparison.Ordinal))
                Arrange(lines, change[Order.Length..]);
            else if (change.StartsWith(Come, StringComparison.Ordinal))
            {
                string line = change[Come.Length..];
                if (!IsItem(line) || free.Count == 0)
                {
                    lines.Add(line);
                    continue;
                }
                int place = free.MaxBy(gone => gone.Value.Intersect(line.Split(Words.Between)).Count()).Key;
                lines[place] = line;
                free.Remove(place);
            }
            else if (lines.IndexOf(change[Gone.Length..]) is >= 0 and var at)
            {
                if (IsItem(lines[at]))
                    free[at] = lines[at].Split(Words.Between);
                lines[at] = Gone;
            }
        lines.RemoveAll(static line => line == Gone);
        return lines;
    }

    static void Arrange(List<string> lines, string order)
    {
        List<int> places = [];
        foreach (string name in order.Split(Words.Between))
            if (Enumerable.Range(0, lines.Count).Except(places).FirstOrDefault(place => IsItem(lines[place]) && IsCalled(lines[place], name), -1) is >= 0 and var found)
                places.Add(found);
        string[] items = [.. places.Select(place => lines[place])];
        foreach ((int place, string item) in places.Order().Zip(items))
            lines[place] = item;
    }

    /// <summary>The items from the first to the last one that stands elsewhere, each by what only it says; null when all have their places.</summary>
    static string? Arrangement(List<string> before, List<string> after)
    {
        List<string> items = [.. Items(before)], left = [.. items], arranged = [];
        if (items.Zip(Items(after)).All(static pair => Same(pair.First, pair.Second)))
            return null;
        foreach (string item in Items(after))
            arranged.Add(Taken(left, left.IndexOf(item) is >= 0 and var same ? same : left.FindIndex(other => Same(other, item))));
        int[] moved = [.. Enumerable.Range(0, items.Count).Where(place => items[place] != arranged[place])];
        return string.Join(Words.Between, arranged[moved[0]..(moved[^1] + 1)].Select(item => item.Split(Words.Between)
            .OrderBy(static part => char.IsLetter(part.FirstOrDefault()) ? 0 : part.FirstOrDefault() is '<' or '[' ? 1 : 2).Append(item.Replace(Words.Between, ", "))
            .First(name => items.TrueForAll(other => other == item || !IsCalled(other, name)))));
    }

    static bool IsCalled(string item, string name) => item.Split(Words.Between).Contains(name) || item.Replace(Words.Between, ", ") == name;

    /// <summary>Games shuffle, what a tap changes is told as it comes, and teams change places by the hour.</summary>
    bool IsInOrder(string window, int time) => !window.Contains("minigame") && (time == 0 || !isWhole && !window.Contains("teams"));

    /// <summary>Whatever luck two players have.</summary>
    Dictionary<string, Sides> Common(Dictionary<string, Sides> one, Dictionary<string, Sides> other) =>
        one.Where(window => other.ContainsKey(window.Key)).ToDictionary(static window => window.Key, window => window.Value
            .Where(side => other[window.Key].TryGetValue(side.Key, out List<string>? lines) &&
                (!isWhole || side.Value.Count == lines.Count && side.Value.Zip(lines).All(static pair => Same(pair.First, pair.Second))))
            .ToDictionary(static side => side.Key, side => Common(side.Value, other[window.Key][side.Key])));

    /// <summary>
    /// Whatever two players see or do, by their luck, has to be as it is written down. Where it isn't, two more are asked, since luck may just
    /// have agreed. What is new is written down, and so is what is different when that is meant.
    /// </summary>
    public void AssertSame(params (string Name, Func<int, Dictionary<string, Sides>> Read)[] times)
    {
        Dictionary<string, Sides>[] two = [.. times.Select(time => Common(time.Read(1), time.Read(2)))];
        string[] names = [.. times.Select(static time => time.Name)];
        if (two[0].Keys.All(window => !IsRead(window) || System.IO.File.Exists(File(window))) && Compare(two, names, isSure: false).Count == 0)
            return;
        Dictionary<string, Sides>[] four = [.. times.Zip(two, (time, read) => Common(read, Common(time.Read(3), time.Read(4))))];
        List<string> changes = Compare(four, names, isSure: true);
        foreach (string window in two[0].Keys)
            if (IsRead(window) && (!System.IO.File.Exists(File(window)) || _isMeant && changes.Exists(change => change.StartsWith($"{window} ", StringComparison.Ordinal))))
                Write(window, [.. two.Zip(four, (read, sure) => (Read: read.GetValueOrDefault(window) ?? [], Sure: sure.GetValueOrDefault(window) ?? []))
                    .Select(read => isWhole ? read.Sure : Marked(read.Read, read.Sure))], names);
        AssertNone(changes);

        bool IsRead(string window) => Array.Exists(two, read => read.GetValueOrDefault(window)?.Count > 0);
    }

    /// <summary>
    /// Somebody whose luck is fixed reads it as it is written down. Where they don't, they read it until it is the same again and again: a
    /// server that answers a frame later may hide what is there for a moment only.
    /// </summary>
    public void AssertSame(string name, Func<Sides> read)
    {
        const int patience = 4, enough = 3;
        bool isKnown = System.IO.File.Exists(File(name));
        Sides? said = null;
        List<string> changes = [];
        for (int tries = 0, same = 0; tries <= patience && same < enough; tries++)
        {
            Sides again = read();
            if (isKnown && (changes = Compare([new() { [name] = again }], [""], isSure: true)).Count == 0)
                return;
            same = said != null && Changes(said, again, isSure: true, isInOrder: true).Count == 0 ? same + 1 : 1;
            said = again;
        }
        if (!isKnown || _isMeant)
            Write(name, [said!], [""]);
        AssertNone(changes);
    }

    static void AssertNone(List<string> changes) => Assert.True(_isMeant || changes.Count == 0, $"""
        Windows say or do something else than before. If all of it is right, this writes it down, for you to look at the difference and commit it:
        RIDAR_SAYS=new dotnet test --project tests/Game.Tests --filter-method "*written_down*"
        {string.Join('\n', changes)}
        """);

    /// <summary>What two have seen, and whether it was luck that they have.</summary>
    static Sides Marked(Sides two, Sides four) => two.ToDictionary(static side => side.Key, side =>
    {
        List<string> sure = [.. four.GetValueOrDefault(side.Key) ?? []];
        return side.Value.ConvertAll(line => sure.FindIndex(other => Same(other, line)) is >= 0 and var found ? Taken(sure, found) : Chance + line);
    });

    static string Taken(List<string> lines, int at)
    {
        string line = lines[at];
        lines.RemoveAt(at);
        return line;
    }

    List<string> Compare(Dictionary<string, Sides>[] read, string[] names, bool isSure)
    {
        List<string> changes = [];
        foreach (string window in read[0].Keys)
            if (Read(window, names) is { } before)
            {
                HashSet<(string, string)> known = [];
                for (int time = 0; time < read.Length; time++)
                {
                    Sides then = before[time], now = read[time].GetValueOrDefault(window) ?? [];
                    foreach ((string side, string change) in Changes(then, now, isSure, IsInOrder(window, time)))
                        if (known.Add((side, change)))
                            changes.Add($"{window} {side}{names[time]}\n  {change}");
                }
            }
        return changes;
    }

    Dictionary<string, string> Changes(Sides before, Sides after, bool isSure, bool isInOrder) =>
        (from side in before.Keys.Union(after.Keys)
            let was = before.GetValueOrDefault(side)
            let now = after.GetValueOrDefault(side)
            where !isWhole || was != null && now != null || _isMeant && IsAlone(was ?? now!, was == null ? before : after)
            let change = Otherwise(Known(was ?? [], isSure), now ?? [], isInOrder)
            where change != null
            select (side, change)).ToDictionary();

    /// <summary>Nothing else does the same: of equal ones, luck may have tapped another.</summary>
    static bool IsAlone(List<string> done, Sides others) => others.Values.All(other => Otherwise(done, other, isInOrder: false) != null);

    static List<string> Known(List<string> lines, bool isSure) =>
        [.. lines.Where(line => !isSure || !IsChance(line)).Select(static line => IsChance(line) ? line[Chance.Length..] : line)];

    static bool IsChance(string line) => line.StartsWith(Chance, StringComparison.Ordinal);

    /// <summary>What it doesn't say any longer, and what it does in place of that, unless a text was only put in other words.</summary>
    static string? Otherwise(List<string> before, List<string> after, bool isInOrder)
    {
        List<string> gone = [], come = [.. after];
        foreach (string line in before)
            if (come.FindIndex(other => Same(line, other)) is >= 0 and var same)
                come.RemoveAt(same);
            else
                gone.Add(line);
        foreach (string line in _isMeant ? [] : gone.ToArray())
            if (come.FindIndex(other => IsReworded(line, other)) is >= 0 and var other)
            {
                gone.Remove(line);
                come.RemoveAt(other);
            }
        if (gone.Count + come.Count == 0)
            return !isInOrder ? null : Items(before).Zip(Items(after)).Where(static pair => !Same(pair.First, pair.Second) && !IsReworded(pair.First, pair.Second))
                .Select(static pair => $"in another order: {pair.Second}").FirstOrDefault();
        return string.Join("\n  ", [.. gone.Select(static line => Gone + line), .. come.Select(static line => Come + line)]);
    }

    /// <summary>What stands in lists, and not beside each other somewhere.</summary>
    static IEnumerable<string> Items(List<string> lines) => lines.Where(IsItem);

    static bool IsItem(string line) => line.Split(Words.Between).Length > 2;

    static bool IsReworded(string before, string after)
    {
        string[] mine = before.Split(Words.Between), others = after.Split(Words.Between);
        return mine.Length == others.Length && mine.Zip(others).All(static pair => Agree(pair.First, pair.Second) || !IsText(pair.First) && IsText(pair.Second));
    }

    /// <summary>Whether the game still has such a text.</summary>
    static bool IsText(string said) => _texts.Value.Exists(text => text == said ||
        text.Contains('{') && Regex.IsMatch(said, $"^{Placeholder().Replace(Regex.Escape(text), ".+")}$"));

    /// <summary>Both have it, whatever else luck has brought them.</summary>
    static List<string> Common(IReadOnlyList<string> one, IReadOnlyList<string> other)
    {
        List<string> common = [];
        int i = 0, j = 0;
        foreach ((int a, int b) in Aligned(one, other).Append((one.Count, other.Count)))
        {
            if (a - i == b - j) // as many lines in between
                for (; i < a; i++, j++)
                    if (Masked(one[i], other[j]) is { } masked)
                        common.Add(masked);
            if (a < one.Count)
                common.Add(one[a]);
            (i, j) = (a + 1, b + 1);
        }
        return common;
    }

    static string? Masked(string one, string other)
    {
        string[] mine = one.Split(Words.Between), others = other.Split(Words.Between);
        if (mine.Length != others.Length)
            return null;
        for (int i = 0; i < mine.Length; i++)
            if (!Agree(mine[i], others[i]))
                mine[i] = Lucky;
        return Array.TrueForAll(mine, static part => part == Lucky) ? null : string.Join(Words.Between, mine);
    }

    public static List<string> Changes(IReadOnlyList<string> before, IReadOnlyList<string> after)
    {
        (int Before, int After)[] same = [.. Aligned(before, after)];
        return
        [
            .. before.Index().ExceptBy(same.Select(static pair => pair.Before), static line => line.Index).Select(static line => Gone + line.Item),
            .. after.Index().ExceptBy(same.Select(static pair => pair.After), static line => line.Index).Select(static line => Come + line.Item),
        ];
    }

    /// <summary>The longest row of lines that both have, in their order.</summary>
    static IEnumerable<(int, int)> Aligned(IReadOnlyList<string> one, IReadOnlyList<string> other)
    {
        int[,] longest = new int[one.Count + 1, other.Count + 1];
        for (int i = one.Count - 1; i >= 0; i--)
            for (int j = other.Count - 1; j >= 0; j--)
                longest[i, j] = Same(one[i], other[j]) ? longest[i + 1, j + 1] + 1 : Math.Max(longest[i + 1, j], longest[i, j + 1]);
        for (int i = 0, j = 0; i < one.Count && j < other.Count;)
            if (Same(one[i], other[j]))
                yield return (i++, j++);
            else if (longest[i + 1, j] >= longest[i, j + 1])
                i++;
            else
                j++;
    }

    public static bool Same(string one, string other)
    {
        if (one == other)
            return true;
        string[] mine = one.Split(Words.Between), others = other.Split(Words.Between);
        return mine.Length == others.Length && mine.Zip(others).All(static pair => Agree(pair.First, pair.Second));
    }

    static bool Agree(string one, string other) => one == other || one == Lucky || other == Lucky ||
        TimeCheck.Time().Replace(one, "") == TimeCheck.Time().Replace(other, "") &&
        TimeCheck.Time().Matches(one).Zip(TimeCheck.Time().Matches(other)).All(static pair => Agree(TimeCheck.Read(pair.First), TimeCheck.Read(pair.Second)));

    static bool Agree((int Least, int Unit) one, (int Least, int Unit) other) => Math.Abs(one.Least - other.Least) <= Math.Max(one.Unit, other.Unit) + Slack;

    [GeneratedRegex(@"\\\{.*?}")]
    private static partial Regex Placeholder();
}
