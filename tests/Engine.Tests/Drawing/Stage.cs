using System.Numerics;
using System.Text;
using SkiaSharp;

namespace EngineTests;

/// <summary>A small window whose pixels can be read. Places are units from its middle; a unit is a pixel.</summary>
sealed class Stage : IDisposable
{
    readonly HeadlessHost host = new(1920, 1080);

    public HeadlessHost Host => host;

    public static T Put<T>(float x, float y, float width, float height, Action<T> prepare, SceneObject? parent = null) where T : Component, new()
    {
        var o = new SceneObject(typeof(T).Name, parent ?? Scene.Root) { Size = new(width, height), Position = new(x, y, 0) };
        return o.Add(prepare);
    }

    /// <summary>Left half red, right half green, the bottom quarter blue.</summary>
    public static Picture Flag { get; } = Svg("""
        <rect width="10" height="20" fill="red"/><rect x="10" width="10" height="20" fill="lime"/><rect y="15" width="20" height="5" fill="blue"/>
        """);

    public static Picture Svg(string content) => Picture.Load("test.svg", new MemoryStream(Encoding.UTF8.GetBytes(
        $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 20 20">{content}</svg>""")));

    /// <summary>The colours at these places, as RRGGBB.</summary>
    public string At(params ReadOnlySpan<Vector2> places)
    {
        using SKImage picture = host.Picture();
        using SKPixmap pixels = picture.PeekPixels();
        var colors = new List<string>();
        foreach (Vector2 place in places)
        {
            Vector2 at = Screen.ToPixels(place);
            SKColor color = pixels.GetPixelColor((int)at.X, (int)at.Y);
            colors.Add($"{color.Red:x2}{color.Green:x2}{color.Blue:x2}");
        }
        return string.Join(' ', colors);
    }

    public void Dispose() => host.Dispose();
}
