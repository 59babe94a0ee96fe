using System.Numerics;
using App;
using Ridar;

namespace AppTests;

/// <summary>
/// The whole program, but for the window, and somebody in front of it who knows nothing of the game but what the screen shows.
/// </summary>
public sealed class Gamer : IDisposable
{
    /// <summary>A button that did nothing for so many taps is left for others.</summary>
    const int Patience = 5;

    /// <summary>Buttons that lead on, by their names, the likeliest first.</summary>
    static readonly string[] LeadOn = ["retry", "accept", "ready", "fire", "hit", "claim", "collect", "take", "spin", "pull", "throw", "roll", "open", "get", "continue", "go", "done", "ok", "yes", "StatePlay", "play", "tap", "Cup", "Tile", "keep", "back", "close", "no"];

    readonly string folder = Directory.CreateTempSubdirectory("play").FullName;
    readonly LocalServer server;
    readonly bool isRefused;
    readonly Queue<SceneObject> called = [];
    readonly Dictionary<Control, int> tapped = [];
    readonly HashSet<string> tried = [];
    BingoBallCaller? caller;

    /// <param name="refuses">Commands that the server doesn't do.</param>
    /// <param name="seed">Of all that is left to chance.</param>
    public Gamer(Func<string, bool>? refuses = null, int seed = 1, string language = "en")
    {
        var time = new ManualTime();
        server = new(new() { DataFolder = folder, Time = time, Seed = seed, Refuses = refuses });
        isRefused = refuses != null;
        Host = new(1280, 720, time, seed);
        Device.Language = language;
        AllFeatures.Begin();
        Config.Server = server.Address;
        Scene.Load("Game");
    }

    public HeadlessHost Host { get; }
    public int Taps { get; private set; }

    /// <summary>Where they write down what they see.</summary>
    public Diary? Diary { get; set; }

    /// <summary>Taps on the screen when there is nothing else to do.</summary>
    public bool IsInHurry { get; init; }

    /// <summary>Looks behind every button of the lobby and of the choice of cards, once.</summary>
    public bool IsCurious { get; init; }

    /// <summary>Buttons that were there to be tapped, and did nothing that could be seen.</summary>
    public List<string> DeadTaps { get; } = [];

    public void Dispose()
    {
        Host.Dispose();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Plays on, tap by tap, until something has come about.</summary>
    public void PlayUntil(Func<bool> reached)
    {
        for (double last = Clock.Now; !reached();)
            if (TapNext())
                last = Clock.Now;
            else if (Clock.Now - last > 90)
                throw new TimeoutException($"There is nothing to tap that leads on in {string.Join(", ", MonoModal.OpenModals)}.");
    }

    void Wait(float seconds)
    {
        try
        {
            Host.Run(seconds, 0.1f);
        }
        catch (InvalidOperationException error) when (isRefused && error.Message.Contains("logged errors") && !error.Message.Contains("Exception:"))
        {
            // the game writes down what it was refused
        }
    }

    /// <summary>False when there was nothing to do but wait.</summary>
    bool TapNext()
    {
        if (Context.Get<BingoState>()?.state is BingoState.StateGame && DaubNext())
            return true;
        Wait(0.5f);
        Control[] seen = [.. Scene.Root.GetAllBelow<Control>().Where(static control => control.IsUsable)];
        if (seen.FirstOrDefault(static control => control.Object.Name == "TutorialHighlightButton" || control.Get<TutorialClickListener>() != null || control.Object.GetAbove<SharedMascot>() != null) is { } shown && Tap(shown))
            return true;
        if (IsCurious && seen.FirstOrDefault(control => control.Object.GetAbove<MonoModal>() is ModalLobby or ModalPregame1 && control.Object.Name is not ("play" or "close" or "hurry") && tried.Add(control.Object.Path)) is { } news && Tap(news))
            return true;
        return seen.Where(static control => (LeadOn.Contains(Name(control)) && !IsAside(control)) || control.Get<VuzavoviEventMinigameCell>() != null)
            .OrderBy(control => tapped.GetValueOrDefault(control) / Patience).ThenBy(static control => Array.IndexOf(LeadOn, Name(control)))
            .Any(Tap) || IsInHurry && Hurry();
    }

    /// <summary>Nothing leads on, so a tap on the background may help. False: it is no way by itself.</summary>
    bool Hurry()
    {
        if (Context.Get<BingoState>()?.state is not BingoState.StateGame)
            Host.Tap(new Vector2(0, -Screen.Size.Y * 0.47f));
        return false;
    }

    /// <summary>Rounds of events don't lead to the next episode, and nor do shops.</summary>
    static bool IsAside(Control control) => Name(control) == "play" &&
        (control.Object.GetAbove<VuzavoviEventRoom>() != null || control.Object.GetAbove<ModalPregame1>() is { bingoRoomParent.typeTableName: "event_bingo_groups" }) || IsForSale(control);

    static bool IsForSale(Control control) => control.Object.Parent?.Name == "pass" || control.Object.GetAbove<MonoModal>() is ModalShop or ModalVIP or ModalFTUEDaubHighlighterEnd && Name(control) != "close";

    static string Name(Control control) => control.Object is { Name: "button", Parent: { } whole } ? whole.Name : control.Object.Name;

    bool DaubNext()
    {
        if (Context.Get<BingoBallCaller>() is { } now && now != caller)
        {
            called.Clear();
            caller = now;
            caller.onAfterBallCalled += Find;
            for (int ball = 1; ball <= 75; ball++)
                if (caller.wasBallCalled(ball))
                    Find(ball); // while they looked elsewhere
        }
        return called.TryDequeue(out SceneObject? cell) && Tap(cell);
    }

    void Find(int ball)
    {
        foreach ((BingoCard card, AnimatedBingoCard view) in MonoModal.OpenModals.OfType<ModalBingo>().Single().animatedBingoCardMap)
            if (card.cellToNumberMap.TryGetValue(ball, out BingoCardCell? cell))
                called.Enqueue(view.getAnimatedCellTransform(cell));
    }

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
            Wait(0.1f);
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
    bool Tap(SceneObject o)
    {
        try
        {
            Host.Tap(o);
            Taps++;
            return true;
        }
        catch (InvalidOperationException error) when (error.Message.Contains("cannot be tapped") || isRefused && error.Message.Contains("logged errors") && !error.Message.Contains("Exception:"))
        {
            return false;
        }
    }
}
