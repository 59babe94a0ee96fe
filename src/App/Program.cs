using App;
using Engine;
using Ridar;

if (args is ["preview", .. var what])
    return Preview.Run(what);
try
{
    string? address = Arguments.Value(args, "--server");
    LocalServer? local = null;
    using var window = new WindowHost("ZEMB: Ridar!", folder: "zemb-ridar", meanwhile: () => local = address == null ? new(Path.Combine(UserFolder.Path, "server")) : null);
    using LocalServer? server = local;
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
