using System.Numerics;
using System.Text.RegularExpressions;
using Group = Engine.Group;

namespace GameTests;

/// <summary>Finds texts that players can't read well: too small, cut, sticking out of their place, or on top of each other.</summary>
sealed partial class TextCheck
{
    /// <summary>In units: 14 pixels in a window of 1280×720.</summary>
    const float Smallest = 21;

    /// <summary>What is fainter is on its way, or the shade of something.</summary>
    const float Faint = 0.35f;

    /// <summary>Letters don't fill their line: so much of its height may lie in another one.</summary>
    const float Air = 0.25f;

    const float Slack = 3;

    /// <summary>Others may have it in their names.</summary>
    public const string Tag = "<i>";

    public const string OutOfSight = "out of sight: ";

    readonly Func<SceneObject, bool>? passes;
    readonly List<(SceneObject Object, Rect Letters, Rect Ink, string What)> seen = [];
    readonly List<string> faults = [];

    TextCheck(Func<SceneObject, bool>? passes) => this.passes = passes;

    /// <summary>One line for each fault in what is shown below an object.</summary>
    /// <param name="passes">What comes and goes, growing, over other texts and over the edge of the screen.</param>
    public static IReadOnlyList<string> Of(SceneObject shown, Func<SceneObject, bool>? passes = null)
    {
        var check = new TextCheck(passes);
        foreach (Text text in shown.GetAllBelow<Text>())
            check.Add(text, shown);
        return check.faults;
    }

    void Add(Text text, SceneObject root)
    {
        SceneObject o = text.Object;
        if (!IsShown(text))
            return;
        Rect all = InWorld(o, text.Bounds), ink = all;
        bool scrolls = false, isInList = false;
        for (SceneObject? above = o.Parent; above != null && above.Get<Group>() is not { Order: not null }; above = above.Parent)
            if (above.Get<Mask>() is { IsRunning: true })
            {
                ink = Common(ink, above.WorldRect);
                if (above.GetAbove<ScrollView>() is { } list)
                    (isInList, scrolls) = (true, scrolls || Scrolls(list));
            }
        Rect screen = new(Screen.Size / -2, Screen.Size);
        string what = $"\"{text.Plain.ToString().ReplaceLineEndings(" ")}\" at {o.Path[(root.Path.Length - root.Name.Length)..]}";
        if (ink.Width <= Slack || ink.Height <= Slack)
        {
            if (isInList && !scrolls && passes?.Invoke(o) != true)
                faults.Add($"{OutOfSight}{what}");
            return;
        }
        if (!screen.Overlaps(ink))
        {
            if (!scrolls && passes?.Invoke(o) != true)
                faults.Add($"{OutOfSight}{what}");
            return;
        }
        if (text.Tags && text.Value.Contains(Tag))
            faults.Add($"a name's letters are read as tags: {what}");
        if (text.IsCut && text.Tags)
            faults.Add($"cut: {what}");
        if (text.Bounds.Width > o.Size.X + Slack && o.Size.X > 0)
            faults.Add($"wider than its place: {what}");
        if (text.Tags && Untranslated(text.Value))
            faults.Add($"English: {what}");
        if (text.Tags && text.Value.Contains("{0"))
            faults.Add($"nothing filled in: {what}");
        if (passes?.Invoke(o) == true)
            return;
        float size = text.ShownSize * o.WorldScale.Y;
        if (size < Smallest - 0.25f)
            faults.Add($"below 14 px: {what}");
        if (!scrolls && (ink != all || Common(all, screen) != all))
            faults.Add($"partly out of sight: {what}");

        Rect letters = text.Bounds;
        Vector2 air = new(Slack, MathF.Min(text.ShownSize, letters.Height) * Air);
        letters = new(letters.Min + air, Vector2.Max(Vector2.Zero, letters.Size - air * 2));
        foreach ((SceneObject other, Rect there, Rect shown, string said) in seen)
            if (shown.Overlaps(ink) && !IsSame(text, ink, other, shown) && Touches(o, letters, other, there) && Touches(other, there, o, letters))
                faults.Add($"on top of each other: {said} and {what}");
        seen.Add((o, letters, ink, what));
    }

    public static bool IsShown(Text text) => text.Object.IsLive && text.VisibleCharacters != 0 && !text.Plain.IsWhiteSpace() &&
        Alpha(text) >= Faint && text.Object.WorldScale.Y > 0;

    /// <summary>It has another text in the player's language, or should have one. Names, which have no tags, are left as they are.</summary>
    static bool Untranslated(string text) => Localizations2.LocalizationsMap?.TryGetValue(text, out string? translated) == true ? translated != text
        : Localizations2.MyLanguageCode() != "en" && EnglishWord().IsMatch(text);

    [GeneratedRegex(@"\b(the|you|your|of|for|with|is|are|to|this|from|have|more|get)\b", RegexOptions.IgnoreCase)]
    private static partial Regex EnglishWord();

    /// <summary>Two marks in one place, such as "!", look like one.</summary>
    static bool IsSame(Text text, Rect ink, SceneObject other, Rect there) => other.Get<Text>()!.Value == text.Value && Vector2.Distance(ink.Center, there.Center) < Slack * 2;

    /// <summary>Whether they meet as the first one sees it, which may be turned.</summary>
    static bool Touches(SceneObject a, Rect here, SceneObject b, Rect there) => here.Overlaps(Rect.Around([.. Corners(there).Select(corner => a.ToLocal(b.ToWorld(corner)))]));

    static float Alpha(Text text)
    {
        float alpha = text.Color.A;
        for (SceneObject? o = text.Object; o != null; o = o.Parent)
            if (o.Get<Group>() is { IsRunning: true } group)
                alpha *= group.Alpha * group.Color.A;
        return alpha;
    }

    static Vector2[] Corners(Rect rect) => [rect.Min, rect.Max, new(rect.Left, rect.Top), new(rect.Right, rect.Bottom)];

    /// <summary>What sticks out of a list that is too short for that is never seen.</summary>
    static bool Scrolls(ScrollView list) =>
        list.Content.WorldRect.Size - list.Content.Parent!.WorldRect.Size is var more && (list.Horizontal && more.X > Slack || list.Vertical && more.Y > Slack);

    static Rect InWorld(SceneObject o, Rect local) => Rect.Around([.. Corners(local).Select(o.ToWorld)]);

    static Rect Common(Rect a, Rect b)
    {
        Vector2 min = Vector2.Max(a.Min, b.Min);
        return new(min, Vector2.Max(Vector2.Zero, Vector2.Min(a.Max, b.Max) - min));
    }
}
