using App;
using Engine;

if (args is ["preview", .. var what])
    return Preview.Run(what);
try
{
    using var window = new WindowHost("ZEMB: Ridar!", folder: "zemb-ridar");
    Scene.Add("Backdrop").Add<Backdrop>();
    Screenshot.Ask(args, window);
    window.Run();
    return 0;
}
catch (NoDisplayException none)
{
    Console.Error.WriteLine(none.Message);
    return 1;
}
