/*
 * Holds SoftSprite.Draw to the result of Skia's own DrawAtlas. Both draw the same sprite with the
 * same place, colour and blend mode onto equal gold surfaces, which are then compared pixel by
 * pixel. SoftSprite.Begin is called before the drawing.
 */
using SkiaSharp;

namespace EngineTests;

public class SoftSpriteTests
{
    /// <summary>
    /// Close is the largest difference allowed in one colour channel, out of 255.
    /// </summary>
    const int Side = 64, Close = 4;

    static readonly SKRect whole = SKRect.Create(24, 32);

    /// <summary>Colours and half clear ones, with a clear line around them as textures have it.</summary>
    static SKImage Sprite()
    {
        using SKSurface surface = SKSurface.Create(new SKImageInfo(24, 32));
        using var paint = new SKPaint { Color = new(255, 40, 0) };
        surface.Canvas.DrawRect(2, 2, 20, 14, paint);
        paint.Color = new(0, 200, 255, 120);
        // Starts at row 12 while the first block ends at 16, so four rows mix both colours. Two
        // pixels stay clear on all sides.
        surface.Canvas.DrawRect(2, 12, 20, 18, paint);
        return surface.Snapshot();
    }

    /// <summary>
    /// The anchor 12, 16 is the sprite's middle, so x and y say where the middle lands, and the
    /// sprite turns and grows around it.
    /// </summary>
    static SKRotationScaleMatrix Turned(float degrees, float scale, float x, float y) => SKRotationScaleMatrix.CreateDegrees(scale, degrees, x, y, 12, 16);

    /// <summary>
    /// Besides ordinary places there are edge cases: partly off the surface, wholly off it (the
    /// middle at -60, while a corner is only 20 away from it), and a scale of 0. In the last two
    /// the gold should stay untouched.
    /// </summary>
    public static TheoryData<string, SKRotationScaleMatrix, SKColor, SKBlendMode> Cases => new()
    {
        { "turned", Turned(30, 1, 32, 32), SKColors.White, SKBlendMode.Modulate },
        { "turned far and grown", Turned(200, 1.7f, 30.3f, 32.8f), SKColors.White, SKBlendMode.Modulate },
        { "over the corner", Turned(-75, 1.2f, 3, 5), SKColors.White, SKBlendMode.Modulate },
        { "outside", Turned(10, 1, -60, 20), SKColors.White, SKBlendMode.Modulate },
        { "shrunk to nothing", Turned(0, 0, 32, 32), SKColors.White, SKBlendMode.Modulate },
        { "coloured and half clear", Turned(0, 1, 32, 32), new(255, 200, 60, 130), SKBlendMode.Modulate },
        { "blended", Turned(45, 0.8f, 32, 32), new(20, 60, 240, 170), SKBlendMode.DstATop },
    };

    [Theory, MemberData(nameof(Cases))]
    public void Sprites_look_as_the_drawing_library_draws_them(string what, SKRotationScaleMatrix place, SKColor color, SKBlendMode mode)
    {
        using SKImage sprite = Sprite();
        using var paint = new SKPaint();
        using SKSurface own = SKSurface.Create(new SKImageInfo(Side, Side)), library = SKSurface.Create(new SKImageInfo(Side, Side));
        // An opaque ground turns differences in alpha into differences in colour, which is why the
        // comparison can leave alpha out.
        own.Canvas.Clear(SKColors.Gold);
        library.Canvas.Clear(SKColors.Gold);
        SoftSprite.Begin();
        SoftSprite.Draw(own.Canvas, sprite, whole, place, color, mode, paint);
        library.Canvas.DrawAtlas(sprite, [whole], [place], [color], mode, new SKSamplingOptions(SKFilterMode.Linear), paint);
        using SKPixmap one = own.PeekPixels(), other = library.PeekPixels();
        for (int y = 0; y < Side; y++)
            for (int x = 0; x < Side; x++)
            {
                SKColor a = one.GetPixelColor(x, y), b = other.GetPixelColor(x, y);
                int apart = Math.Max(Math.Abs(a.Red - b.Red), Math.Max(Math.Abs(a.Green - b.Green), Math.Abs(a.Blue - b.Blue)));
                Assert.True(apart <= Close, $"{what}: {a} instead of {b} at {x}, {y}");
            }
    }
}
