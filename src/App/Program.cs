using App;
using Engine;
using Ridar;

if (args is ["preview", .. var what])
    return Preview.Run(what);
try
{
    string? address = Arguments.Value(args, "--server");
    LocalServer? local = null;
    Task firstScreen = Task.CompletedTask;
    using var window = new WindowHost("ZEMB: Ridar!", folder: "zemb-ridar", meanwhile: () =>
    {
        Game.Begin();
        local = address == null ? new(Path.Combine(UserFolder.Path, "server")) : null;
        firstScreen = Task.Run(static () => Assets.Get<Template>("modal/ModalWelcome").Check()); // its pictures are there then
    });
    using LocalServer? server = local;
    Config.Server = server?.Address ?? new(address!);
    firstScreen.Wait();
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
