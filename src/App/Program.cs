/*
 * Hands "preview" to Preview.Run before any option is parsed, and otherwise plays the game in a
 * window. Play reads the options, opens the window, starts a server of its own unless --server
 * names one, then loads the scene and runs it. The loop around it turns exceptions into exit
 * codes: 2 for a wrong option, 1 without a display, 0 when the game is open already. Only a disk
 * failure can lead to another round, if the player asks for it.
 */
using App;
using Common;
using Engine;
using GameServer;
using Ridar;

Terminal.Join();
if (args is ["preview", .. var what])
    return Preview.Run(what);
CommandLine words = new(args, "ZEMB: Ridar! in a window: dotnet run --project src/App -- [OPTION VALUE]...",
    ("--server ADDRESS", "plays on that server instead of the game's own, such as http://127.0.0.1:8420/"),
    ("--profile NAME", "plays as somebody else, who has a saved game and a window of their own"),
    ("--link LINK", "leads into the game, such as zemb-ridar://openModal/modal_shop"),
    ("--date DAY", "lets the game's own server begin on another day, such as 2027-03-01"),
    ("--developers NUMBERS", "gives those players of its own server the tools of developers, such as 1001,1002"),
    ("--screenshot FILE.png", "saves what the window shows, and quits"),
    ("--after SECONDS", "plays that long before the picture; 1 if nothing is said"));
if (words.ExitCode is { } code)
    return code;
while (true)
    try
    {
        return Play();
    }
    catch (FormatException wrong)
    {
        Console.Error.WriteLine(wrong.Message);
        return 2;
    }
    catch (NoDisplayException none)
    {
        Console.Error.WriteLine(none.Message);
        return 1;
    }
    catch (AlreadyOpenException open)
    {
        Console.Error.WriteLine(open.Message);
        return 0;
    }
    catch (Exception error) when (error is IOException or UnauthorizedAccessException)
    {
        Console.Error.WriteLine(error.Message);
        if (!StartProblem.Ask(error))
            return 1;
    }

int Play()
{
    Uri? remote = CommandLine.Address("--server", words["--server"]);
    string folder = words["--profile"] is not { } name ? "zemb-ridar"
        : name.All(char.IsLetterOrDigit) ? $"zemb-ridar-profile-{name}" : throw new FormatException($"--profile takes a name of letters and digits, not '{name}'.");
    TimeProvider time = ShiftedTime.From(words["--date"]);
    Func<string, bool> isDeveloper = ServerOptions.Accounts(words["--developers"]);
    Screenshot? screenshot = Screenshot.From(words);
    LocalServer? local = null;
    // The callback has to be done when the constructor returns, because local is copied into
    // server right after. Declared later, server is disposed before the window.
    using var window = new WindowHost("ZEMB: Ridar!", folder, meanwhile: () =>
    {
        local = remote == null ? new(new()
        {
            DataFolder = Path.Combine(UserFolder.Path, "server"),
            Time = time,
            IsDeveloper = isDeveloper,
        }) : null;
        AllFeatures.Know();
        _ = HeadStart.Take();
    }, link: words["--link"] ?? "");
    using LocalServer? server = local;
    AllFeatures.Begin();
    BootStrap.OnLobby += static () => HeadStart.Remember();
    window.SetIcon("avatar/fox");
    window.RunFrame();
    // Address blocks until the own server has started and rethrows what stopped it, so such a
    // failure reaches the catches of the loop above. That is why a frame is run before.
    Config.Server = server?.Address ?? remote;
    Config.Visits = remote?.Authority ?? "";
    Scene.Load("Game");
    screenshot?.Begin(window);
    window.Run();
    // Null doesn't match the pattern, so a run without --screenshot ends with 0.
    return screenshot is { IsSaved: false } ? 1 : 0;
}
