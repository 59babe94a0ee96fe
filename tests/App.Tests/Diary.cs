using System.Globalization;
using System.Text.RegularExpressions;
using Ridar;

namespace AppTests;

/// <summary>
/// What a player is shown, minute by minute, and how long it keeps them from playing. Told by the clock of the game.
/// </summary>
sealed partial class Diary : Component
{
    /// <summary>Seconds between two looks at the screen.</summary>
    const double Interval = 0.1;

    readonly HashSet<object> seen = [];
    readonly List<string> lines = [];
    string? state, pointed, lastTap, taught;
    double next, free;

    public IReadOnlyList<string> Lines => lines;

    /// <summary>Each time that the player could not play: from when, how long, and what they saw meanwhile.</summary>
    public List<(double From, double Seconds, string Shown)> Waits { get; } = [];
    readonly List<string> between = [];

    public double Begin { get; private set; }

    public static Diary Keep()
    {
        SceneObject o = Scene.Add("diary");
        o.Survives = true;
        Diary made = o.Add<Diary>();
        made.Begin = made.free = Clock.Now;
        return made;
    }

    protected override void Update()
    {
        if (Clock.Now < next)
            return;
        next = Clock.Now + Interval;
        Look();
        if (!CanPlay)
            return;
        if (Clock.Now - free > 1)
        {
            Write($"-------- could not play for {Clock.Now - free:0.0} s");
            Waits.Add((free - Begin, Clock.Now - free, string.Join(", ", between)));
        }
        between.Clear();
        free = Clock.Now;
    }

    /// <summary>Balls are being called, or the button for it can be tapped.</summary>
    static bool CanPlay
    {
        get
        {
            if (Context.Get<BingoState>()?.state is BingoState.StateGame && Context.Get<BingoBallCaller>() is { numBallsCalled: > 0 })
                return true;
            return MonoModal.OpenModals.LastOrDefault() switch
            {
                ModalLobby lobby => Free(lobby.Object.Find("stage/episode")?.Children.FirstOrDefault()?.Find("play/button")),
                ModalPregame1 choice => Free(choice.Object.Find("content/deck/play")),
                ModalItemsReceived or ModalLevelUp or null => false,
                { } window => window.Object.GetAllBelow<Button>().Exists(static button => Games.Contains(button.Object.Name) && Free(button.Object)),
            };
        }
    }

    /// <summary>What games within the game are played with.</summary>
    static readonly string[] Games = ["fire", "hit", "roll", "spin", "throw", "pull"];

    static bool Free(SceneObject? button) => Exists(button) && button.IsLive && button.Get<Control>() is { IsUsable: true } && Input.ObjectAt(button.WorldRect.Center) is { } hit && hit.IsWithin(button);

    void Look()
    {
        string now = Context.Get<BingoState>()?.state?.GetType().Name ?? $"{Game.CurrentContext}";
        if (now != state)
            Write($"({state = now})");
        if (ZEMBTutorials.ActiveTutorial?.key is var lesson && lesson != taught && (taught = lesson) != null)
            Write($"LESSON {lesson}", lesson);
        foreach (MonoModal modal in MonoModal.OpenModals)
            if (seen.Add(modal))
                Write($"[{modal.GetType().Name}] {Texts(modal.Object)}", modal.GetType().Name);
        foreach (BlurbObject bubble in Scene.Root.GetAllBelow<BlurbObject>())
            if (bubble.Object.IsLive && bubble.Object.GetAllBelow<Text>().Select(static text => text.Value).MaxBy(static text => text.Length) is { Length: > 3 } said && seen.Add(said))
                Write($"Ridar: \"{said}\"", "Ridar");
        foreach (TooltipBase tip in Scene.Root.GetAllBelow<TooltipBase>())
            if (seen.Add(tip))
                Write($"tooltip: \"{Texts(tip.Object)}\"", "tooltip");
        string? hand = SharedTapigator.DoesInstanceExist() ? Field(SharedTapigator.GetInstance(), "_currentStep") is SharedTapigator.TapigatorStep { Target: { } target } ? target.Path : null : null;
        if (hand != pointed && (pointed = hand) != null)
            Write($"hand: {hand}", "hand");
    }

    static object? Field(object of, string name) => of.GetType().GetField(name, System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic)!.GetValue(of);

    static string Texts(SceneObject o)
    {
        string all = string.Join(" | ", o.GetAllBelow<Text>().Select(static text => Tags().Replace(text.Value, "").ReplaceLineEndings(" ")).Where(static text => text.Length > 1).Distinct());
        return all.Length > 300 ? all[..300] : all;
    }

    public void Write(string line, string? what = null)
    {
        if (line.StartsWith("  tap"))
        {
            if (line.Contains("/cards/AnimatedBingoCard") || line.Contains("AnimatedBingoCardCell") || line == lastTap)
                return;
            lastTap = line;
        }
        else
            lastTap = null;
        if (what != null)
            between.Add(what);
        TimeSpan at = TimeSpan.FromSeconds(Clock.Now - Begin);
        lines.Add(string.Create(CultureInfo.InvariantCulture, $"{(int)at.TotalMinutes:00}:{at.Seconds:00}.{at.Milliseconds / 100} {line}"));
    }

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tags();
}
