using App;
using Engine;
using GameServer;
using Ridar;

if (args is ["preview", .. var what])
    return Preview.Run(what);
string? address = Arguments.Value(args, "--server");
Uri? remote = null;
if (address != null && !(Uri.TryCreate(address, UriKind.Absolute, out remote) && remote.Scheme is "http" or "https"))
{
    Console.Error.WriteLine($"--server takes an address such as http://127.0.0.1:8420/, not '{address}'.");
    return 2;
}
try
{
    TimeProvider time = ShiftedTime.From(Arguments.Value(args, "--date"));
    LocalServer? local = null;
    using var window = new WindowHost("ZEMB: Ridar!", folder: "zemb-ridar", meanwhile: () =>
    {
        local = remote == null ? new(new()
        {
            DataFolder = Path.Combine(UserFolder.Path, "server"),
            Time = time,
            IsDeveloper = ServerOptions.Accounts(Arguments.Value(args, "--developers")),
        }) : null;
        AllFeatures.Know();
        _ = HeadStart.Take();
    }, link: Arguments.Value(args, "--link") ?? "");
    using LocalServer? server = local;
    AllFeatures.Begin();
    BootStrap.OnLobby += static () => HeadStart.Remember();
    window.SetIcon("avatar/fox");
    window.RunFrame();
    Config.Server = server?.Address ?? remote;
    Config.Visits = remote?.Authority ?? "";
    Scene.Load("Game");
    Screenshot.Ask(args, window);
    window.Run();
    return 0;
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
    WindowHost.Tell("ZEMB: Ridar! can't start", error.Message);
    return 1;
}
