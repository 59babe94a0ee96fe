using System.Numerics;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace GameTests;

/// <summary>
/// Reads each step of a lesson as a player does, and notes what is wrong with it: a hand beside the thing, a bubble over it or out of the
/// screen, more than two sentences, something lit that isn't what was named.
/// </summary>
sealed class Witness(HeadlessHost host, string lesson, Action<SKImage>? show)
{
    const int MostSentences = 2;

    /// <summary>Of the thing, that a bubble may lie over.</summary>
    const float Slack = 0.1f;

    static readonly string[] _numbers = ["zero", "one", "two", "three", "four", "five"];

    int _named;
    string _last = "";
    Vector3 _hand;

    public List<string> Faults { get; } = [];

    /// <summary>What the lesson is about: lit at some time, or a window in front. Null for one that leaves no doubt.</summary>
    public Predicate<SceneObject>? Means { get; set; }

    /// <summary>What stands out of the dark.</summary>
    static SceneObject[] Lit =>
    [
        .. Scene.Root.GetAllBelow<Component>().Where(static one => one.Object.Name == "TutorialHighlightButton").Select(static one => one.Object.Parent!).Distinct(),
        .. Scene.Root.GetAllBelow<TutorialClickListener>().Select(static one => one.Object),
    ];

    /// <summary>Looks at what is new.</summary>
    /// <returns>False while something is still on its way.</returns>
    public bool Look()
    {
        Vector3 hand = Pupil.Hand is { IsLive: true } pointing ? pointing.WorldPosition : default;
        bool stands = Vector3.Distance(hand, _hand) < 2;
        _hand = hand;
        BlurbObject[] bubbles = [.. Scene.Root.GetAllBelow<BlurbObject>()];
        if (!stands || Array.Exists(bubbles, static bubble => bubble.typewriter.isTyping || bubble.fade.Alpha < 1 || bubble.Object.Scale.X != 1))
            return false;
        SceneObject[] said = [.. bubbles.Select(static bubble => bubble.Object), .. Scene.Root.GetAllBelow<TooltipBase>().Select(static tip => tip.Object)];
        string now = $"{string.Join('|', said.Select(Words))} {hand != default} {string.Join('|', Lit.Select(static lit => lit.Path))} {MonoModal.OpenModals.LastOrDefault()}";
        if (now == _last)
            return true;
        _last = now;
        Show();
        foreach (SceneObject bubble in said)
            Check(bubble);
        CheckMeaning(said, hand);
        if (hand != default && Lit is { Length: > 0 } shown && !Array.Exists(shown, lit => lit.WorldRect.Contains(new Vector2(hand.X, hand.Y))))
            Faults.Add($"the hand is at {hand}, beside {shown[0].Path}");
        return true;
    }

    public void Show()
    {
        if (show == null)
            return;
        using SKImage picture = host.Picture();
        show(picture);
    }

    void Check(SceneObject bubble)
    {
        string words = Words(bubble);
        Rect place = bubble.WorldRect, screen = new(Screen.Size / -2, Screen.Size);
        if (bubble.GetAllBelow<Text>().Exists(static text => Regex.Count(text.Plain.ToString(), @"[.!?]+(\s|$)") > MostSentences))
            Faults.Add($"more than two sentences: {words}");
        if (!screen.Contains(place.Min) || !screen.Contains(place.Max))
            Faults.Add($"out of the screen: {words}");
        foreach (SceneObject lit in Lit)
            if (Covered(lit.WorldRect, place) is > Slack and var covered)
                Faults.Add($"over {covered:P0} of {lit.Path}: {words}");
        Faults.AddRange(TextCheck.Of(bubble));
    }

    void CheckMeaning(SceneObject[] said, Vector3 hand)
    {
        SceneObject[] lit = Lit;
        if (Means != null && lit.Append(MonoModal.OpenModals[^1].Object).Any(one => Means(one)))
            Means = null;
        foreach (SceneObject icon in lit)
            if (icon.Get<SharedFeatureIconBase>() is { } feature && feature.getTutorialKey() != lesson)
                Faults.Add($"{icon.Name} is lit, which has another lesson: {feature.getTutorialKey()}");
        foreach (Match word in said.SelectMany(static bubble => Regex.Matches(Words(bubble), @"\w+")))
            if (Array.IndexOf(_numbers, word.Value.ToLowerInvariant()) is > 1 and var number)
                _named = number;
        if (lit.Length == 0 && hand != default)
            lit = [.. Scene.Root.GetAllBelow<Button>().Select(static button => button.Object).Where(button => button.WorldRect.Contains(new Vector2(hand.X, hand.Y)))];
        // What something costs is another number.
        string[] figures = [.. lit.SelectMany(static one => one.GetAllBelow<Text>()).Where(TextCheck.IsShown).Where(static text => text.Object.GetAbove<VuzavoviMLToken>() == null)
            .SelectMany(static text => Regex.Matches(text.Value, "[0-9]+")).Select(static figure => figure.Value)];
        if (_named == 0 || figures.Length == 0)
            return;
        if (!figures.Contains($"{_named}"))
            Faults.Add($"{_numbers[_named]} were named, and {string.Join(", ", figures)} can be read on what is shown then");
        _named = 0;
    }

    static float Covered(Rect thing, Rect by)
    {
        Vector2 common = Vector2.Max(Vector2.Zero, Vector2.Min(thing.Max, by.Max) - Vector2.Max(thing.Min, by.Min));
        return common.X * common.Y / (thing.Width * thing.Height);
    }

    static string Words(SceneObject bubble) => string.Join(" / ", bubble.GetAllBelow<Text>().Select(static text => text.Plain.ToString()));
}
