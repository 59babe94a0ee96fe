using System.Numerics;
using System.Runtime.CompilerServices;
using App;

namespace AppTests;

/// <summary>
/// The whole program, but for the window, and somebody in front of it who knows nothing of the game but what the screen shows.
/// </summary>
public sealed class Gamer : IDisposable
{
    /// <summary>A button that did nothing for so many taps is left for others.</summary>
    const int Patience = 5;

    const int Remembered = 8;

    /// <summary>Buttons that lead on, by their names, the likeliest first.</summary>
    static readonly string[] LeadOn =
    [
        "retry", "accept", "ready", "fire", "hit", "claim", "collect", "take", "spin", "arm", "pull", "throw", "roll", "open", "get", "continue", "go",
        "done", "ok", "yes", "StatePlay", "play", "tap", "Cup", "Tile", "keep", "back", "close", "no", "skip",
    ];

    readonly Computer computer;
    readonly LocalServer server;
    readonly bool ownsComputer, isRefused;
    readonly Func<string, bool>? loses;
    readonly Dauber dauber = new();
    readonly Progress progress = new();
    readonly Dictionary<Control, int> tapped = [];
    readonly HashSet<string> tried = [];

    /// <param name="refuses">Commands that the server doesn't do.</param>
    /// <param name="seed">Of all that is left to chance.</param>
    /// <param name="loses">Commands whose reply gets lost on the way.</param>
    /// <param name="at">Where they have played before, and may go on later.</param>
    public Gamer(Func<string, bool>? refuses = null, int seed = 1, Func<string, bool>? loses = null, Computer? at = null)
    {
        (computer, ownsComputer, isRefused, this.loses) = (at ?? new(), at == null, refuses != null, loses);
        server = new(new() { DataFolder = computer.ServerFolder, Time = computer.Time, Seed = seed, Refuses = refuses, AlterReply = Answer });
        Host = new(1280, 720, computer.Time, seed, computer.PlayerFolder);
        Device.Language = computer.Language;
        Log.Written += static (kind, line, _) =>
        {
            if (kind == LogKind.Info && line.Contains("Exception: "))
                Log.Error(line); // the server's, which only refuses then
        };
        AllFeatures.Begin();
        Config.Server = server.Address;
        Scene.Load("Game");
    }

    public HeadlessHost Host { get; }
    public int Taps { get; private set; }

    /// <summary>For who has to find out what went wrong.</summary>
    public Queue<string> LastTaps { get; } = [];

    /// <summary>Where they write down what they see.</summary>
    public Diary? Diary { get; set; }

    /// <summary>Taps on the screen when there is nothing else to do.</summary>
    public bool IsInHurry { get; init; }

    /// <summary>Looks behind every button of the lobby and of the choice of cards, once.</summary>
    public bool IsCurious { get; init; }

    /// <summary>Buttons that were there to be tapped, and did nothing that could be seen.</summary>
    public List<string> DeadTaps { get; } = [];

    /// <summary>Plays rounds of events when there are some.</summary>
    public bool LikesEvents { get; init; }

    /// <summary>What they feel like besides playing on.</summary>
    public Whims? Whims { get; init; }

    /// <summary>What looks at each window before they go on.</summary>
    public Eyes? Eyes { get; init; }

    public void Dispose()
    {
        Host.Dispose();
        server.Dispose();
        if (ownsComputer)
            computer.Dispose();
    }

    string? Answer(string command, string reply)
    {
        Interlocked.Increment(ref progress.Done);
        return loses?.Invoke(command) == true ? null : reply;
    }

    /// <summary>Plays on, tap by tap, until something has come about.</summary>
    /// <param name="minutes">Of game time. Who goes in circles, or plays round after round in vain, seems to get on.</param>
    public void PlayUntil(Func<bool> reached, int minutes = 60, [CallerArgumentExpression(nameof(reached))] string what = "")
    {
        double end = Clock.Now + minutes * 60;
        for (; !reached(); Act())
            if (Clock.Now > end)
                throw new TimeoutException($"After {minutes} minutes of play and {Diary.Rounds} rounds in all, this hasn't come about: {what}. " +
                    $"They are in {Progress.Where}, after {string.Join(", ", LastTaps)}.");
    }

    /// <summary>One tap, or a moment's wait.</summary>
    public void Act()
    {
        if (Whims?.Follow(this) != true && !(IsInRound && dauber.Next() is { } square && Tap(square)))
            GoOn();
        progress.Check();
    }

    public static bool IsInRound => Context.Get<BingoState>()?.state is BingoState.StateGame;

    void GoOn()
    {
        Do(() => Host.Run(0.5f, 0.1f));
        Do(() => Eyes?.Look(Host));
        Control[] seen = [.. Scene.Root.GetAllBelow<Control>().Where(static control => control.IsUsable)];
        if (seen.FirstOrDefault(static control => control.Object.Name == "TutorialHighlightButton" || control.Get<TutorialClickListener>() != null ||
                control.Object.GetAbove<SharedMascot>() != null) is { } shown && Tap(shown))
            return;
        if (IsCurious && seen.FirstOrDefault(control => control.Object.GetAbove<MonoModal>() is ModalLobby or ModalPregame1 &&
                control.Object.Name is not ("play" or "close" or "hurry") && tried.Add(control.Object.Path)) is { } news && Tap(news))
            return;
        if (seen.Where(Saves).Any(Tap))
            return;
        bool leadsOn = seen.Where(control => (LeadOn.Contains(Name(control)) && !IsAside(control)) || LikesEvents && Name(control) == "events" ||
                control.Get<VuzavoviEventMinigameCell>() != null)
            .OrderBy(control => tapped.GetValueOrDefault(control) / Patience).ThenBy(static control => Array.IndexOf(LeadOn, Name(control)))
            .Any(Tap);
        if (!leadsOn && IsInHurry && !IsInRound)
            TapBeside();
    }

    /// <summary>Who lacks coins for a round takes those that cost no money, once in each window, and otherwise fewer cards or a lower room level.</summary>
    bool Saves(Control control) => control.Object.GetAbove<MonoModal>() switch
    {
        ModalNotEnough => control.Object is { Name: "buy", Parent: { } offer } && !offer.Find("StatePrice")!.IsLive && !tapped.ContainsKey(control),
        ModalPregame1 choice when !Cost(choice).canAfford() => choice.cardCount > 1
            ? control.Object.GetAbove<VuzavoviPregameCardCount1>() is { } cards && cards.CardNum == choice.cardCount - 1
            : control.Object.Name == "left",
        _ => false,
    };

    static VexmorMLNode Cost(ModalPregame1 choice) =>
        RoundCost.Of(RuleWorld.Instance, choice.bingoRoom.typeTableName, choice.bingoRoom.typeId, choice.cardCount, RoundBoost.Of(choice.bingoRoom.typeRow));

    /// <summary>Rounds of events don't lead to the next episode, and nor do shops.</summary>
    bool IsAside(Control control) => !LikesEvents && Name(control) == "play" &&
        (control.Object.GetAbove<VuzavoviEventRoom>() != null ||
            control.Object.GetAbove<ModalPregame1>() is { bingoRoomParent.typeTableName: "event_bingo_groups" }) || IsForSale(control);

    static bool IsForSale(Control control) => control.Object.Parent?.Name == "pass" ||
        control.Object.GetAbove<MonoModal>() is ModalShop or ModalVIP or ModalFTUEDaubHighlighterEnd && Name(control) != "close";

    static string Name(Control control) => control.Object is { Name: "button", Parent: { } whole } ? whole.Name : control.Object.Name;

    bool Tap(Control control)
    {
        string before = Sight, name = control.Object.Path;
        if (!Tap(control.Object))
            return false;
        for (int tenth = 0; IsCurious && Sight == before; tenth++)
        {
            if (tenth == 15)
            {
                DeadTaps.Add($"{name} in {string.Join(", ", MonoModal.OpenModals)}");
                break;
            }
            Do(() => Host.Step(0.1f));
        }
        tapped[control] = tapped.GetValueOrDefault(control) + 1;
        return true;
    }

    /// <summary>All that is there, but for numbers, which change by themselves.</summary>
    string Sight => !IsCurious ? "" : string.Join(' ', Scene.Root.GetAllBelow<Component>().Select(static part => part switch
    {
        Text text => Scene.Root.Rect.Contains(text.Object.WorldRect.Center) ? string.Concat(text.Value.Where(static letter => !char.IsDigit(letter))) : "",
        RigPlayer figure => figure.Playing(),
        _ => part.Object.Name,
    }));

    /// <summary>False when something covers it.</summary>
    public bool Tap(SceneObject o)
    {
        try
        {
            string name = o.Path;
            Do(() => Host.Tap(o));
            Note(name);
            Taps++;
            return true;
        }
        catch (InvalidOperationException error) when (error.Message.Contains("cannot be tapped"))
        {
            return false;
        }
    }

    /// <summary>On the background, at the lower edge of the screen.</summary>
    public void TapBeside()
    {
        Note("beside");
        Do(() => Host.Tap(new Vector2(0, -Screen.Size.Y * 0.47f)));
    }

    public void LookAway(float seconds)
    {
        Note($"nothing for {seconds} s");
        Do(() => Host.Run(seconds, 0.1f));
    }

    public void Press(Key key)
    {
        Note($"{key}");
        Do(() => Host.Press(key));
    }

    void Note(string tap)
    {
        LastTaps.Enqueue(tap);
        if (LastTaps.Count > Remembered)
            LastTaps.Dequeue();
    }

    /// <summary>The game writes down what it was refused.</summary>
    void Do(Action action)
    {
        try
        {
            action();
        }
        catch (InvalidOperationException error) when (isRefused && error.Message.Contains("logged errors") && !error.Message.Contains("Exception:"))
        {
        }
    }
}
