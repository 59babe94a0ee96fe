using System.Globalization;
using System.Numerics;
using Engine;
using Ridar;
using SkiaSharp;

namespace App;

/// <summary>
/// <c>preview TEMPLATE FILE.png [WIDTHxHEIGHT] [SECONDS]</c>: draws a template with its sample values, without a window,
/// after that much play. One that does not fill the screen is shown alone and large.
/// </summary>
static class Preview
{
    const string Usage = "preview TEMPLATE FILE.png [WIDTHxHEIGHT] [SECONDS], such as: preview kit/ButtonGreen button.png 1280x720 0.5";
    const float Margin = 40, Largest = 4;

    public static int Run(ReadOnlySpan<string> args)
    {
        if (args.Length < 2 || !Read(args[2..], out int width, out int height, out float seconds))
        {
            Console.Error.WriteLine($"Expected {Usage}");
            return 2;
        }
        using var host = new HeadlessHost(width, height);
        Classes.Add(typeof(Game).Assembly, "Ridar");
        if (!Assets.Has<Template>(args[0]))
        {
            Console.Error.WriteLine($"There is no template '{args[0]}'. There are: {string.Join(", ", Assets.Names<Template>())}");
            return 1;
        }
        SceneObject shown = Assets.Get<Template>(args[0]).CreateSample(Scene.Root);
        bool whole = Play(host, seconds);
        Rect frame = shown.WorldRect;
        if (frame.Width < Screen.Size.X && frame.Height < Screen.Size.Y && frame.Width > 0 && frame.Height > 0)
        {
            // As if the window were so large that the template fills the picture, which shows just that part.
            Vector2 room = frame.Size + new Vector2(Margin * 2);
            float scale = MathF.Min(Largest, MathF.Min(width / room.X, height / room.Y));
            Screen.Resize((int)(Screen.Design.X * scale), (int)(Screen.Design.Y * scale));
            whole &= Play(host, 0);
            frame = shown.WorldRect;
            Vector2 middle = Screen.ToPixels(frame.Center);
            SKSizeI size = new((int)(room.X * scale), (int)(room.Y * scale));
            using SKImage all = host.Picture();
            using SKSurface cut = SKSurface.Create(new SKImageInfo(size.Width, size.Height));
            cut.Canvas.DrawImage(all, size.Width / 2f - middle.X, size.Height / 2f - middle.Y, SKSamplingOptions.Default);
            Save(cut.Snapshot(), args[1]);
        }
        else
            Save(host.Picture(), args[1]);
        return whole ? 0 : 1;
    }

    static bool Read(ReadOnlySpan<string> options, out int width, out int height, out float seconds)
    {
        (width, height, seconds) = (1920, 1080, 0);
        foreach (string option in options)
            if (option.Split('x') is [var w, var h] && int.TryParse(w, out width) && int.TryParse(h, out height) && width > 0 && height > 0)
                continue;
            else if (!float.TryParse(option.TrimEnd('s'), CultureInfo.InvariantCulture, out seconds))
                return false;
        return true;
    }

    /// <summary>Goes on after errors, so that there is a picture all the same.</summary>
    static bool Play(HeadlessHost host, float seconds)
    {
        HashSet<string> errors = [];
        double end = Clock.Now + seconds;
        do
            try
            {
                host.Step();
            }
            catch (Exception error)
            {
                if (errors.Add(error.Message))
                    Console.Error.WriteLine(error.Message);
            }
        while (Clock.Now < end);
        return errors.Count == 0;
    }

    static void Save(SKImage picture, string path)
    {
        using SKImage shown = picture;
        using SKData png = shown.Encode(SKEncodedImageFormat.Png, 100);
        using FileStream file = File.Create(path);
        png.SaveTo(file);
        Console.WriteLine($"{path}: {shown.Width}x{shown.Height}");
    }
}
