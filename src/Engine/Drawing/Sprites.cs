using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Pictures of one sheet that are drawn together, so that hundreds cost little more than one.</summary>
sealed class Sprites
{
    const int Most = 512;

    static readonly SKSamplingOptions _smooth = new(SKFilterMode.Linear);

    // Skia draws whole arrays, so there is a set of them for each power of two.
    readonly Arrays[] _sizes = new Arrays[BitOperations.Log2(Most) + 1];
    readonly SKPaint _paint = new();
    readonly Arrays _all;
    SKImage? _image;
    SKBlendMode _mode;
    bool _glows;
    int _count;

    public Sprites() => _sizes[^1] = _all = new(Most);

    public bool IsEmpty => _count == 0;

    /// <summary>Whether parts of this image can be added before the others are drawn.</summary>
    public bool Takes(SKImage image, SKBlendMode mode, bool glows) =>
        _count == 0 || _count < Most && this._image == image && this._mode == mode && this._glows == glows;

    /// <summary>
    /// Adds a part of an image, placed in pixels of the canvas. The colour is multiplied in, or, with
    /// <see cref="SKBlendMode.DstATop"/>, blended in by its alpha. What glows adds its light to what lies behind.
    /// </summary>
    public void Add(SKImage image, SKRect part, SKRotationScaleMatrix place, SKColor color, SKBlendMode mode, bool glows)
    {
        this._image = image;
        this._mode = mode;
        this._glows = glows;
        _all.Parts[_count] = part;
        _all.Places[_count] = place;
        _all.Colors[_count++] = color;
    }

    /// <summary>Draws what was added, which is gone then, also when that fails. The canvas must be without a matrix.</summary>
    public void Flush(SKCanvas canvas)
    {
        int count = _count;
        _count = 0;
        _paint.BlendMode = _glows ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        if (Renderer.Context == null)
        {
            for (int i = 0; i < count; i++)
                SoftSprite.Draw(canvas, _image!, _all.Parts[i], _all.Places[i], _all.Colors[i], _mode, _paint);
            return;
        }
        int size = BitOperations.Log2((uint)count * 2 - 1);
        Arrays some = _sizes[size] ??= new(1 << size);
        if (some != _all)
        {
            _all.Parts.AsSpan(0, count).CopyTo(some.Parts);
            _all.Places.AsSpan(0, count).CopyTo(some.Places);
            _all.Colors.AsSpan(0, count).CopyTo(some.Colors);
        }
        // What is left over shrinks to nothing, at the first one's place so that the whole covers no more.
        some.Places.AsSpan(count).Fill(new(0, 0, some.Places[0].TX, some.Places[0].TY));
        canvas.DrawAtlas(_image!, some.Parts, some.Places, some.Colors, _mode, _smooth, _paint);
    }

    sealed class Arrays(int size)
    {
        public readonly SKRect[] Parts = new SKRect[size];
        public readonly SKRotationScaleMatrix[] Places = new SKRotationScaleMatrix[size];
        public readonly SKColor[] Colors = new SKColor[size];
    }
}
