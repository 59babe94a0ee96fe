using System.Collections;
using SkiaSharp;

namespace AppTests;

/// <summary>Notices what flashes up for a moment: a frame that is unlike the one before and the one after it, while those are alike.</summary>
public sealed class Flashes : Component
{
    /// <summary>Pictures are compared in so many places.</summary>
    const int Columns = 64, Rows = 36, Channels = 4;

    /// <summary>Of these places, and how far their colours are from others and from the same.</summary>
    const int Many = Columns * Rows / 5, Other = 90, Same = 45;

    static readonly SKSamplingOptions _smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    readonly SKSurface small = SKSurface.Create(new SKImageInfo(Columns, Rows, SKColorType.Rgba8888));
    readonly List<(SKImage Picture, byte[] Colours, string Window)> last = [];
    Func<SKImage> draw = null!;
    Action<string, SKImage> show = null!;

    /// <param name="show">Is given the frame before, the flash and the one after.</param>
    public static void Watch(HeadlessHost host, Action<string, SKImage> show)
    {
        Flashes made = new SceneObject("flashes", Scene.Root) { Survives = true }.Add<Flashes>();
        (made.draw, made.show) = (host.Picture, show);
    }

    protected override void Start() => Run(Frames());

    IEnumerator Frames()
    {
        while (true)
        {
            yield return Wait.EndOfFrame; // what is made after that isn't drawn before it has moved
            Look();
        }
    }

    void Look()
    {
        SKImage picture = draw();
        small.Canvas.DrawImage(picture, SKRect.Create(Columns, Rows), _smooth);
        using SKPixmap pixels = small.PeekPixels();
        last.Add((picture, pixels.GetPixelSpan().ToArray(), $"{MonoModal.OpenModals.LastOrDefault()?.GetType().Name}"));
        if (last.Count < 3)
            return;
        if (Enumerable.Range(0, Columns * Rows).Count(IsFlash) > Many)
            foreach ((SKImage frame, _, string window) in last)
                show($"{window}-flash", frame);
        last[0].Picture.Dispose();
        last.RemoveAt(0);
    }

    bool IsFlash(int place) => Distance(place, 0, 1) > Other && Distance(place, 1, 2) > Other && Distance(place, 0, 2) < Same;

    int Distance(int place, int one, int other) => Enumerable.Range(place * Channels, Channels)
        .Sum(channel => Math.Abs(last[one].Colours[channel] - last[other].Colours[channel]));

    protected override void OnDestroy()
    {
        last.ForEach(static frame => frame.Picture.Dispose());
        small.Dispose();
    }
}
