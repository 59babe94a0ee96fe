using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

using Sides = System.Collections.Generic.Dictionary<string, System.Collections.Generic.List<string>>;

namespace GameTests;

/// <summary>What a window says, as it stands in a file of its own: by its sides, and a month later what it says otherwise.</summary>
static partial class Script
{
    /// <summary>What luck decides.</summary>
    const string Lucky = "~";

    /// <summary>Seconds that a countdown may differ by: the way to the window takes its time.</summary>
    const int Slack = 1200;

    /// <summary>What a window says otherwise later.</summary>
    const string Gone = "- ", Come = "+ ";

    static readonly Lazy<List<string>> _texts = new(static () =>
        [.. Design.Rows("localizations_2").SelectMany(static row => new[] { row.Row["key"], row.Row.GetValueOrDefault("en") }).OfType<string>()]);

    static string Folder([CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, "Says");

    static string File(string window) => Path.Combine(Folder(), $"{window}.txt");

    public static void Write(string window, Sides now, Sides later)
    {
        Directory.CreateDirectory(Folder());
        System.IO.File.WriteAllLines(File(window),
        [
            .. now.SelectMany(static side => (string[])[$"# {side.Key}", .. side.Value]),
            .. later.SelectMany(side => (string[])[$"## {side.Key}", .. Changes(now.GetValueOrDefault(side.Key) ?? [], side.Value)]),
        ]);
    }

    public static (Sides Now, Sides Later)? Read(string window)
    {
        if (!System.IO.File.Exists(File(window)))
            return null;
        Sides now = [], later = [];
        List<string> side = [];
        bool isLater = false;
        foreach (string line in System.IO.File.ReadLines(File(window)))
            if (line.StartsWith("## ", StringComparison.Ordinal))
                (later[line[3..]], isLater) = (side = [.. now.GetValueOrDefault(line[3..]) ?? []], true);
            else if (line.StartsWith("# ", StringComparison.Ordinal))
                now[line[2..]] = side = [];
            else if (!isLater)
                side.Add(line);
            else if (line.StartsWith(Gone, StringComparison.Ordinal))
                side.Remove(line[Gone.Length..]);
            else
                side.Add(line[Come.Length..]);
        return (now, later);
    }

    /// <summary>What it doesn't say any longer, and what it does in place of that, unless a text was only put in other words.</summary>
    /// <param name="isInOrder">What was read in a file about a later time has lost it.</param>
    public static string? Otherwise(List<string> before, List<string> after, bool isInOrder)
    {
        List<string> gone = [], come = [.. after];
        foreach (string line in before)
            if (come.FindIndex(other => Same(line, other)) is >= 0 and var same)
                come.RemoveAt(same);
            else
                gone.Add(line);
        foreach (string line in gone.ToArray())
            if (come.FindIndex(other => IsReworded(line, other)) is >= 0 and var other)
            {
                gone.Remove(line);
                come.RemoveAt(other);
            }
        if (gone.Count + come.Count == 0)
            return !isInOrder ? null : Items(before).Zip(Items(after)).Where(static pair => !Same(pair.First, pair.Second))
                .Select(static pair => $"in another order: {pair.Second}").FirstOrDefault();
        return string.Join("\n  ", [.. gone.Select(static line => Gone + line), .. come.Select(static line => Come + line)]);
    }

    /// <summary>What stands in lists, and not beside each other somewhere.</summary>
    static IEnumerable<string> Items(List<string> lines) => lines.Where(static line => line.Split(Said.Between).Length > 2);

    static bool IsReworded(string before, string after)
    {
        string[] mine = before.Split(Said.Between), others = after.Split(Said.Between);
        return mine.Length == others.Length && mine.Zip(others).All(static pair => Agree(pair.First, pair.Second) || !IsText(pair.First) && IsText(pair.Second));
    }

    /// <summary>Whether the game still has such a text.</summary>
    static bool IsText(string said) => _texts.Value.Exists(text => text == said ||
        text.Contains('{') && Regex.IsMatch(said, $"^{Placeholder().Replace(Regex.Escape(text), ".+")}$"));

    /// <summary>Both have it, whatever else luck has brought them.</summary>
    public static List<string> Common(IReadOnlyList<string> one, IReadOnlyList<string> other)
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
        string[] mine = one.Split(Said.Between), others = other.Split(Said.Between);
        if (mine.Length != others.Length)
            return null;
        for (int i = 0; i < mine.Length; i++)
            if (!Agree(mine[i], others[i]))
                mine[i] = Lucky;
        return Array.TrueForAll(mine, static part => part == Lucky) ? null : string.Join(Said.Between, mine);
    }

    static List<string> Changes(IReadOnlyList<string> before, IReadOnlyList<string> after)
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

    static bool Same(string one, string other)
    {
        if (one == other)
            return true;
        string[] mine = one.Split(Said.Between), others = other.Split(Said.Between);
        return mine.Length == others.Length && mine.Zip(others).All(static pair => Agree(pair.First, pair.Second));
    }

    static bool Agree(string one, string other) => one == other || one == Lucky || other == Lucky ||
        TimeCheck.Time().Replace(one, "") == TimeCheck.Time().Replace(other, "") &&
        TimeCheck.Time().Matches(one).Zip(TimeCheck.Time().Matches(other)).All(static pair => Agree(TimeCheck.Read(pair.First), TimeCheck.Read(pair.Second)));

    static bool Agree((int Least, int Unit) one, (int Least, int Unit) other) => Math.Abs(one.Least - other.Least) <= Math.Max(one.Unit, other.Unit) + Slack;

    [GeneratedRegex(@"\\\{.*?}")]
    private static partial Regex Placeholder();
}
