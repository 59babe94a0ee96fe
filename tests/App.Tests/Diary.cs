using System.Globalization;
using System.Text.RegularExpressions;

namespace AppTests;

/// <summary>What a player is shown, by the clock of the game, and how long it keeps them from playing.</summary>
public sealed partial class Diary : Component
{
    /// <summary>Seconds between two looks at the screen.</summary>
    const double Interval = 0.1;

    const int Longest = 200;

    /// <summary>What games within the game are played with.</summary>
    static readonly string[] games = ["fire", "hit", "roll", "spin", "throw", "pull"];

    readonly HashSet<object> seen = [];
    readonly List<string> between = [];
    double begin, next, free;
    double? over;
    int windows;
    string? lesson;

    public List<string> Lines { get; } = [];
    public List<(string Key, int Round, bool IsBetweenRounds)> Lessons { get; } = [];

    /// <summary>Each time that the player could not play for a moment: since when, and what they saw meanwhile.</summary>
    public List<(TimeSpan From, double Seconds, string Shown)> Waits { get; } = [];

    /// <summary>From the results of each round to the next one: how long it took, and how many windows came up meanwhile.</summary>
    public List<(double Seconds, int Windows)> Breaks { get; } = [];

    public static int Rounds => Game.Me?.getRowSet("stats").getOrCreate("games_completed").getInt("c") ?? 0;

    public static Diary Keep()
    {
        SceneObject o = Scene.Add("diary");
        o.Survives = true;
        Diary made = o.Add<Diary>();
        made.begin = made.free = Clock.Now;
        return made;
    }

    protected override void Update()
    {
        if (Clock.Now < next)
            return;
        next = Clock.Now + Interval;
        Look();
        TimeBreak();
        if (!CanPlay)
            return;
        if (Clock.Now - free > 1)
        {
            Write($"---- could not play for {Clock.Now - free:0} s");
            Waits.Add((TimeSpan.FromSeconds(free - begin), Clock.Now - free, string.Join(", ", between)));
        }
        between.Clear();
        free = Clock.Now;
    }

    void TimeBreak()
    {
        if (over == null && MonoModal.OpenModals.Any(static window => window is ModalPostGame))
            (over, windows) = (Clock.Now, 0);
        else if (over is { } since && IsInRound)
        {
            Breaks.Add((Clock.Now - since, windows));
            Write($"---- {Breaks[^1].Seconds:0} s and {windows} windows between two rounds");
            over = null;
        }
    }

    static bool IsInRound => Context.Get<BingoState>()?.state is BingoState.StateGame;

    /// <summary>Balls are being called, the lucky shots after the last one among them, or there is a button that can be tapped for it.</summary>
    static bool CanPlay => IsInRound && Context.Get<BingoBallCaller>() is { numBallsCalled: > 0 } || MonoModal.OpenModals.LastOrDefault() switch
    {
        ModalLobby lobby => IsFree(lobby.Object.Find("stage/episode")?.Children.FirstOrDefault()?.Find("play/button")),
        ModalPregame1 choice => IsFree(choice.Object.Find("content/deck/play")),
        ModalAdditionalDaubs => true,
        { } window => window.Object.GetAllBelow<Button>().Exists(static button => games.Contains(button.Object.Name) && IsFree(button.Object)),
        null => false,
    };

    static bool IsFree(SceneObject? button) =>
        Exists(button) && button.IsLive && button.Get<Control>() is { IsUsable: true } && Input.ObjectAt(button.WorldRect.Center) is { } hit && hit.IsWithin(button);

    void Look()
    {
        string? before = lesson;
        lesson = ZEMBTutorials.ActiveTutorial?.key;
        if (lesson != null && lesson != before)
        {
            Tell($"lesson {lesson}");
            Lessons.Add((lesson, Rounds, Context.Get<BingoState>() == null));
        }
        foreach (MonoModal window in MonoModal.OpenModals)
            if (seen.Add(window))
            {
                windows += window is ModalLobby or ModalPregame1 or ModalBingo or ModalPostGame or ModalAdditionalDaubs ? 0 : 1;
                Tell($"{window.GetType().Name}: {Texts(window.Object)}");
            }
        foreach (BlurbObject bubble in Scene.Root.GetAllBelow<BlurbObject>())
            if (bubble.typewriter.isTyping && seen.Add(Texts(bubble.Object)))
                Tell($"Ridar: {Texts(bubble.Object)}");
        foreach (TooltipBase bubble in Scene.Root.GetAllBelow<TooltipBase>())
            if (seen.Add(bubble))
                Tell($"bubble: {Texts(bubble.Object)}");
    }

    static string Texts(SceneObject o)
    {
        string all = string.Join(" | ", o.GetAllBelow<Text>().Select(static text => Tags().Replace(text.Value, "").ReplaceLineEndings(" "))
            .Where(static text => text.Length > 1).Distinct());
        return all.Length > Longest ? all[..Longest] : all;
    }

    void Tell(string news)
    {
        between.Add(news.Split(':')[0]);
        Write(news);
    }

    void Write(string line) => Lines.Add(string.Create(CultureInfo.InvariantCulture, $"{TimeSpan.FromSeconds(Clock.Now - begin):mm\\:ss} {line}"));

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tags();
}
