using SkiaSharp;

namespace Engine;

/// <summary>A panel, button or badge drawn from its description, with its shadow. It costs no more than a picture.</summary>
public class Shape : Graphic
{
    static readonly Fill white = new(Color.White);

    ShapeForm form;
    Contour? contour;
    Corners radius;
    Fill? fill = white;
    Stroke? stroke;
    Shadow shadow;
    Bevel bevel;
    ShapeLook? look;
    Sight sight;
    Coloring coloring;

    [Field] public ShapeForm Form { get => form; set { form = value; look = null; } }

    /// <summary>Takes the place of the form. The first of the radii rounds all its corners.</summary>
    [Field] public Contour? Contour { get => contour; set { contour = value; look = null; } }

    [Field] public Corners Radius { get => radius; set { radius = value; look = null; } }
    [Field] public Fill? Fill { get => fill; set { fill = value; look = null; } }
    [Field] public Stroke? Stroke { get => stroke; set { stroke = value; look = null; } }
    [Field] public Shadow Shadow { get => shadow; set { shadow = value; look = null; } }
    [Field] public Bevel Bevel { get => bevel; set { bevel = value; look = null; } }

    /// <summary>Blended in where it is opaque; the colour's alpha is how much.</summary>
    [Field] public Color Blend { get => coloring.Blend; set => coloring.Blend = value; }

    /// <summary>From 0, all its colours, to 1, none.</summary>
    [Field] public float Grey { get => coloring.Grey; set => coloring.Grey = value; }

    protected internal override float Reach => shadow.Reach;

    protected internal override void Draw(Painter painter)
    {
        if (painter.Size.X <= 0 || painter.Size.Y <= 0)
            return;
        look ??= new(form, contour, radius, fill, stroke, shadow, bevel);
        if (look.IsPlain && coloring is { Blend.A: 0, Grey: 0 })
        {
            painter.Fill(look.Fill!.First);
            return;
        }
        Texture texture = sight.Of(look, painter.Size, painter.PixelScale);
        if (sight.IsStretched && look.Sides(painter.Size) is { } sides)
            painter.DrawSliced(texture, sides, ref coloring);
        else
            painter.Draw(texture, SKRect.Create(painter.Size.X, painter.Size.Y), ref coloring);
    }
}
