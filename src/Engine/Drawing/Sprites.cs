using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Pictures of one sheet that are drawn together, so that hundreds cost little more than one.</summary>
sealed class Sprites
{
    const int Most = 512;

    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    // Skia draws whole arrays, so there is a set of them for each power of two.
    readonly Arrays[] sizes = new Arrays[BitOperations.Log2(Most) + 1];
    readonly SKPaint paint = new();
    readonly Arrays all;
    SKImage? image;
    SKBlendMode mode;
    bool glows;
    int count;

    public Sprites() => sizes[^1] = all = new(Most);

    public bool IsEmpty => count == 0;

    /// <summary>Whether parts of this image can be added before the others are drawn.</summary>
    public bool Takes(SKImage image, SKBlendMode mode, bool glows) =>
        count == 0 || count < Most && this.image == image && this.mode == mode && this.glows == glows;

    /// <summary>
    /// Adds a part of an image, placed in pixels of the canvas. The colour is multiplied in, or, with
    /// <see cref="SKBlendMode.DstATop"/>, blended in by its alpha. What glows adds its light to what lies behind.
    /// </summary>
    public void Add(SKImage image, SKRect part, SKRotationScaleMatrix place, SKColor color, SKBlendMode mode, bool glows)
    {
        this.image = image;
        this.mode = mode;
        this.glows = glows;
        all.Parts[count] = part;
        all.Places[count] = place;
        all.Colors[count++] = color;
    }

    /// <summary>Draws what was added. The canvas must be without a matrix.</summary>
    public void Flush(SKCanvas canvas)
    {
        int size = BitOperations.Log2((uint)count * 2 - 1);
        Arrays some = sizes[size] ??= new(1 << size);
        if (some != all)
        {
            all.Parts.AsSpan(0, count).CopyTo(some.Parts);
            all.Places.AsSpan(0, count).CopyTo(some.Places);
            all.Colors.AsSpan(0, count).CopyTo(some.Colors);
        }
        // What is left over shrinks to nothing, at the first one's place so that the whole covers no more.
        some.Places.AsSpan(count).Fill(new(0, 0, some.Places[0].TX, some.Places[0].TY));
        paint.BlendMode = glows ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        canvas.DrawAtlas(image!, some.Parts, some.Places, some.Colors, mode, smooth, paint);
        count = 0;
    }

    sealed class Arrays(int size)
    {
        public readonly SKRect[] Parts = new SKRect[size];
        public readonly SKRotationScaleMatrix[] Places = new SKRotationScaleMatrix[size];
        public readonly SKColor[] Colors = new SKColor[size];
    }
}
