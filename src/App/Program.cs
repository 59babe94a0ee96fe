using App;
using Engine;
using Ridar;

if (args is ["preview", .. var what])
    return Preview.Run(what);
try
{
    using var window = new WindowHost("ZEMB: Ridar!", folder: "zemb-ridar");
    string? address = Arguments.Value(args, "--server");
    using LocalServer? server = address == null ? new(Path.Combine(UserFolder.Path, "server")) : null;
    Game.Begin();
    Config.Server = server?.Address ?? new(address!);
    window.SetIcon(Assets.Get<Picture>("avatar/fox"));
    Scene.Load("Game");
    Screenshot.Ask(args, window);
    window.Run();
    return 0;
}
catch (NoDisplayException none)
{
    Console.Error.WriteLine(none.Message);
    return 1;
}
