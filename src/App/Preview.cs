using System.Globalization;
using System.Numerics;
using Engine;
using Ridar;
using SkiaSharp;
using Screen = Engine.Screen;

namespace App;

/// <summary>
/// <c>preview TEMPLATE FILE.png [WIDTHxHEIGHT] [SECONDS] [STATE…]</c>: draws a template with its sample values, without a
/// window, after that much play, a second if nothing is said. One that does not fill the screen is shown alone and large. State machines need the game
/// around them, so they don't run; of their states those named are shown, otherwise the first.
/// </summary>
public static class Preview
{
    const string Usage = "preview TEMPLATE FILE.png [WIDTHxHEIGHT] [SECONDS] [STATE…], such as: preview kit/Button button.png 1280x720 0.5";
    const float Margin = 40, Largest = 4;

    public static int Run(ReadOnlySpan<string> args)
    {
        if (args.Length < 2 || !args[1].EndsWith(".png", StringComparison.OrdinalIgnoreCase))
        {
            Console.Error.WriteLine($"Expected {Usage}");
            return 2;
        }
        var size = new SKSizeI(1920, 1080);
        float seconds = 1;
        HashSet<string> states = [];
        foreach (string option in args[2..])
            if (option.Split('x') is [var w, var h] && int.TryParse(w, out int width) && int.TryParse(h, out int height) && width > 0 && height > 0)
                size = new(width, height);
            else if (float.TryParse(option, CultureInfo.InvariantCulture, out float given))
                seconds = given;
            else
                states.Add(option);

        using var host = new HeadlessHost(size.Width, size.Height);
        HashSet<string> errors = [];
        Log.Written += (kind, message, _) =>
        {
            if (kind is LogKind.Error or LogKind.Exception && errors.Add(message))
                Console.Error.WriteLine(message);
        };
        AllFeatures.Begin();
        SceneObject ground = Scene.Add("ground"), shown = Assets.Get<Template>(args[0]).CreateSample();
        ground.Stretch();
        ground.Add<Shape>().Fill = new(new Color(0.36f, 0.28f, 0.62f));
        ground.Add<CanvasManager>();
        Show(shown, states);
        shown.SetCanvasLayer(CanvasManager.Layer.DoNotDestroy); // before whatever it puts behind itself
        Play(host, seconds);
        using SKImage picture = Fills(shown) ? host.Picture() : Alone(shown, host, size);
        picture.SavePng(args[1]);
        Console.WriteLine($"{args[1]}: {picture.Width}x{picture.Height}");
        return errors.Count == 0 ? 0 : 1;
    }

    static void Show(SceneObject shown, HashSet<string> states)
    {
        foreach (MonoStateMachine machine in shown.GetAllBelow<MonoStateMachine>(inactiveToo: true))
        {
            SceneObject? state = machine.stateObjects.FirstOrDefault(o => states.Contains(o.Name)) ?? machine.stateObjects.FirstOrDefault();
            machine.toStateEditor(state?.Name ?? "");
            machine.Remove();
        }
    }

    /// <summary>Goes on after errors, so that there is a picture all the same.</summary>
    static void Play(HeadlessHost host, float seconds)
    {
        double end = Clock.Now + seconds;
        do
            try { host.Step(); }
            catch (InvalidOperationException) { } // the errors were told already
        while (Clock.Now < end);
    }

    static bool Fills(SceneObject shown)
    {
        Vector2 size = shown.WorldRect.Size;
        return size.X >= Screen.Size.X || size.Y >= Screen.Size.Y || size.X <= 0 || size.Y <= 0;
    }

    /// <summary>As if the window were so large that the template fills the picture, which shows just that part.</summary>
    static SKImage Alone(SceneObject shown, HeadlessHost host, SKSizeI limit)
    {
        Vector2 room = shown.WorldRect.Size + new Vector2(Margin * 2);
        float scale = MathF.Min(Largest, MathF.Min(limit.Width / room.X, limit.Height / room.Y));
        Screen.Resize((int)(Screen.Design.X * scale), (int)(Screen.Design.Y * scale));
        Play(host, 0);
        Vector2 corner = Screen.ToPixels(shown.WorldRect.Center) - room * scale / 2;
        using SKImage all = host.Picture();
        return all.Subset(SKRectI.Create((int)MathF.Max(0, corner.X), (int)MathF.Max(0, corner.Y), (int)(room.X * scale), (int)(room.Y * scale))) ?? host.Picture();
    }
}
