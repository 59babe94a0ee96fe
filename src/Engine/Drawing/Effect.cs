using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Fills its rectangle by a <see cref="Engine.Shader"/>, for what no other graphic can draw: it costs more than a picture.
/// Points are counted in units from the top left corner down. What the program declares as <c>uniform float2 size</c> is
/// the rectangle's size, and <c>uniform shader picture</c> the picture, stretched over it.
/// </summary>
public sealed class Effect : Graphic
{
    static readonly SKSamplingOptions _smooth = new(SKFilterMode.Linear);

    readonly SKPaint _paint = new();
    List<string> _missing = [];
    SKRuntimeEffectUniforms? _values;
    SKRuntimeEffectChildren? _children;
    Coloring _coloring;
    Sight _sight;
    Texture? _texture;
    Vector2 _size;
    bool _isMade;

    [Field]
    public Shader Shader
    {
        get;
        set
        {
            field = value;
            _values = new(value.Program);
            _children = new(value.Program);
            _missing = [.. _values.Names];
            _texture = null;
            _size = default;
            _isMade = false;
        }
    } = null!;

    [Field] public Picture? Picture { get; set; }

    /// <summary>
    /// Gives a uniform of the program its numbers. It is drawn anew with them, and nothing is laid out for that. Nothing is seen
    /// before all uniforms have some.
    /// </summary>
    public void Set(string name, params ReadOnlySpan<float> numbers)
    {
        _values!.Add(name, numbers switch
        {
            [var x] => x,
            [var x, var y] => new SKPoint(x, y),
            [var x, var y, var z] => new SKPoint3(x, y, z),
            [var x, var y, var z, var w] => new SKColorF(x, y, z, w),
            _ => numbers,
        });
        _missing.Remove(name);
        _isMade = false;
    }

    protected internal override void Draw(Painter painter)
    {
        if (_size != painter.Size)
        {
            _size = painter.Size;
            if (_values!.Contains("size"))
                Set("size", _size.X, _size.Y);
        }
        if (Picture != null && _children!.Contains("picture") && _sight.Of(Picture, _size, painter.PixelScale, alone: true) is var now && now != _texture)
        {
            _texture = now;
            SKRect area = now.Area;
            _children.Add("picture", now.Sheet.Image.ToShader(SKShaderTileMode.Decal, SKShaderTileMode.Decal, _smooth,
                SKMatrix.CreateScale(_size.X / area.Width, _size.Y / area.Height).PreConcat(SKMatrix.CreateTranslation(-area.Left, -area.Top))));
            _isMade = false;
        }
        if (_missing.Count > 0)
            return;
        if (!_isMade)
        {
            _isMade = true;
            using SKShader made = Shader.Program.ToShader(_values, _children);
            _paint.Shader = made;
        }
        _paint.ColorF = new(0, 0, 0, painter.Tint.A);
        _paint.ColorFilter = _coloring.Filter(painter.Tint, painter.Shade.Grey);
        painter.Canvas.DrawRect(0, 0, _size.X, _size.Y, _paint);
    }
}
