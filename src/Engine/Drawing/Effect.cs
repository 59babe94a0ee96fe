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
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    readonly SKPaint paint = new();
    List<string> missing = [];
    SKRuntimeEffectUniforms? values;
    SKRuntimeEffectChildren? children;
    Coloring coloring;
    Sight sight;
    Texture? texture;
    Vector2 size;
    bool isMade;

    [Field]
    public Shader Shader
    {
        get;
        set
        {
            field = value;
            values = new(value.Program);
            children = new(value.Program);
            missing = [.. values.Names];
            texture = null;
            size = default;
            isMade = false;
        }
    } = null!;

    [Field] public Picture? Picture { get; set; }

    /// <summary>
    /// Gives a uniform of the program its numbers. It is drawn anew with them, and nothing is laid out for that. Nothing is seen
    /// before all uniforms have some.
    /// </summary>
    public void Set(string name, params ReadOnlySpan<float> numbers)
    {
        values!.Add(name, numbers switch
        {
            [var x] => x,
            [var x, var y] => new SKPoint(x, y),
            [var x, var y, var z] => new SKPoint3(x, y, z),
            [var x, var y, var z, var w] => new SKColorF(x, y, z, w),
            _ => numbers,
        });
        missing.Remove(name);
        isMade = false;
    }

    protected internal override void Draw(Painter painter)
    {
        if (painter.Size.X <= 0 || painter.Size.Y <= 0)
            return;
        if (size != painter.Size)
        {
            size = painter.Size;
            if (values!.Contains("size"))
                Set("size", size.X, size.Y);
        }
        if (Picture != null && children!.Contains("picture") && sight.Of(Picture, size, painter.PixelScale, alone: true) is var now && now != texture)
        {
            texture = now;
            SKRect area = now.Area;
            children.Add("picture", now.Sheet.Image.ToShader(SKShaderTileMode.Decal, SKShaderTileMode.Decal, smooth,
                SKMatrix.CreateScale(size.X / area.Width, size.Y / area.Height).PreConcat(SKMatrix.CreateTranslation(-area.Left, -area.Top))));
            isMade = false;
        }
        if (missing.Count > 0)
            return;
        if (!isMade)
        {
            isMade = true;
            using SKShader made = Shader.Program.ToShader(values, children);
            paint.Shader = made;
        }
        paint.ColorF = new(0, 0, 0, painter.Tint.A);
        paint.ColorFilter = coloring.Filter(painter.Tint, painter.Shade.Grey);
        painter.Canvas.DrawRect(0, 0, size.X, size.Y, paint);
    }
}
