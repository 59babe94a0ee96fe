using System.Globalization;
using System.Numerics;
using Engine;
using Ridar;
using SkiaSharp;
using Screen = Engine.Screen;

namespace App;

/// <summary>
/// <c>preview TEMPLATE FILE.png [WIDTHxHEIGHT] [SECONDS…] [STATE…] [live] [watch]</c>: draws a template with its sample values, without a
/// window, after that much play, a second if nothing is said. Several times give several pictures in one, to see how it moves.
/// One that does not fill the screen is shown alone and large. State machines usually need the game around them, so they don't
/// run; of their states those named are shown, otherwise the first. With "live" they run. With "watch" it goes on until it is
/// stopped, and draws anew whenever content is saved.
/// </summary>
public static class Preview
{
    const string Usage = "preview TEMPLATE FILE.png [WIDTHxHEIGHT] [SECONDS…] [STATE…] [live] [watch], such as: preview kit/Button button.png 1280x720 0.5";
    const float Margin = 40, Largest = 4;

    /// <summary>Editors save in several steps.</summary>
    static readonly TimeSpan _burst = TimeSpan.FromMilliseconds(50);

    public static int Run(ReadOnlySpan<string> args)
    {
        if (args.Length < 2 || !args[1].EndsWith(".png", StringComparison.OrdinalIgnoreCase))
        {
            Console.Error.WriteLine($"Expected {Usage}");
            return 2;
        }
        var size = new SKSizeI(1920, 1080);
        List<float> moments = [];
        HashSet<string> states = [];
        foreach (string option in args[2..])
            if (option.Split('x') is [var w, var h] && int.TryParse(w, out int width) && int.TryParse(h, out int height) && width > 0 && height > 0)
                size = new(width, height);
            else if (float.TryParse(option, CultureInfo.InvariantCulture, out float given))
                moments.Add(given);
            else
                states.Add(option);

        if (moments.Count == 0)
            moments.Add(1);

        string? content = Content();
        if (!states.Remove("watch"))
            return Draw(args[0], args[1], size, moments, states, content);
        if (content == null)
        {
            Console.Error.WriteLine("There is no folder \"content\" here that could be watched.");
            return 2;
        }
        string file = Path.GetFullPath(args[1]);
        using var saved = new AutoResetEvent(initialState: true);
        using var watcher = new FileSystemWatcher(content) { IncludeSubdirectories = true };
        watcher.Changed += Saved;
        watcher.Created += Saved;
        watcher.Renamed += Saved;
        watcher.EnableRaisingEvents = true;
        while (saved.WaitOne())
        {
            Thread.Sleep(_burst);
            saved.Reset();
            Draw(args[0], file, size, moments, states, content);
        }
        return 0;

        void Saved(object sender, FileSystemEventArgs change)
        {
            if (change.FullPath != file)
                saved.Set();
        }
    }

    /// <summary>The content of the checkout that this is called in, where it is newer than what was built.</summary>
    static string? Content()
    {
        for (DirectoryInfo? at = new(Environment.CurrentDirectory); at != null; at = at.Parent)
            if (Path.Combine(at.FullName, "content") is var content && Directory.Exists(Path.Combine(content, Template.Folder)))
                return content;
        return null;
    }

    static int Draw(string template, string file, SKSizeI size, List<float> moments, HashSet<string> states, string? content)
    {
        using var host = new HeadlessHost(size.Width, size.Height);
        if (content != null)
            _ = Assets.Mount(content);
        HashSet<string> errors = [];
        Log.Written += (kind, message, _) =>
        {
            if (kind is LogKind.Error or LogKind.Exception && errors.Add(message))
                Console.Error.WriteLine(message);
        };
        AllFeatures.Begin();
        SceneObject ground = Scene.Add("ground"), shown = Assets.Get<Template>(template).CreateSample();
        ground.Stretch();
        ground.Add<Shape>().Fill = new(new Color(0.36f, 0.28f, 0.62f));
        ground.Add<CanvasManager>();
        if (!states.Contains("live"))
            Show(shown, states);
        shown.SetCanvasLayer(CanvasManager.Layer.DoNotDestroy); // before whatever it puts behind itself
        List<SKImage> pictures = [];
        foreach (float moment in moments)
        {
            Play(host, moment - (float)Clock.Now);
            pictures.Add(Fills(shown) ? Renderer.Capture() : Alone(shown, host, size));
        }
        using SKImage picture = Together(pictures);
        if (!Screenshot.Save(picture, file))
            return 1;
        Console.WriteLine($"{file}: {picture.Width}x{picture.Height}");
        return errors.Count == 0 ? 0 : 1;
    }

    /// <summary>Lets a template stand still in the first of its states, or in one of those named.</summary>
    public static void Show(SceneObject shown, IReadOnlySet<string> states)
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

    /// <summary>In rows, all as large as the first of them would be alone.</summary>
    static SKImage Together(List<SKImage> pictures)
    {
        if (pictures.Count == 1)
            return pictures[0];
        int columns = (int)MathF.Ceiling(MathF.Sqrt(pictures.Count)), rows = (pictures.Count + columns - 1) / columns;
        float width = (float)pictures[0].Width / columns, height = (float)pictures[0].Height / columns;
        using SKSurface surface = SKSurface.Create(new SKImageInfo(pictures[0].Width, (int)(height * rows)));
        for (int i = 0; i < pictures.Count; i++)
            surface.Canvas.DrawImage(pictures[i], SKRect.Create(i % columns * width, i / columns * height, width - 4, height - 4),
                new SKSamplingOptions(SKCubicResampler.Mitchell));
        return surface.Snapshot();
    }

    /// <summary>As if the window were so large that the template fills the picture, which shows just that part.</summary>
    static SKImage Alone(SceneObject shown, HeadlessHost host, SKSizeI limit)
    {
        Vector2 room = shown.WorldRect.Size + new Vector2(Margin * 2);
        float scale = MathF.Min(Largest, MathF.Min(limit.Width / room.X, limit.Height / room.Y));
        Screen.Resize((int)(Screen.Design.X * scale), (int)(Screen.Design.Y * scale));
        Play(host, 0);
        Vector2 corner = Screen.ToPixels(shown.WorldRect.Center) - room * scale / 2;
        using SKImage all = Renderer.Capture();
        return all.Subset(SKRectI.Create((int)MathF.Max(0, corner.X), (int)MathF.Max(0, corner.Y), (int)(room.X * scale), (int)(room.Y * scale))) ?? Renderer.Capture();
    }
}
