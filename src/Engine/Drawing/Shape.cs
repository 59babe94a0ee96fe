using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A panel, button or badge drawn from its description, with its shadow. It costs no more than a picture.</summary>
public class Shape : Graphic, IBlended
{
    static readonly Fill _white = new(Color.White);

    ShapeForm _form;
    Contour? _contour;
    Corners _radius;
    Fill? _fill = _white;
    Stroke? _stroke;
    Shadow _shadow;
    Bevel _bevel;
    ShapeLook? _look;
    Sight _sight;
    SKShader? _gradient;
    Vector2 _gradientSize;
    Coloring _coloring;

    [Field] public ShapeForm Form { get => _form; set { _form = value; _look = null; } }

    /// <summary>Takes the place of the form. The first of the radii rounds all its corners.</summary>
    [Field] public Contour? Contour { get => _contour; set { _contour = value; _look = null; } }

    [Field] public Corners Radius { get => _radius; set { _radius = value; _look = null; } }
    [Field] public Fill? Fill { get => _fill; set { _fill = value; _look = null; } }
    [Field] public Stroke? Stroke { get => _stroke; set { _stroke = value; _look = null; } }
    [Field] public Shadow Shadow { get => _shadow; set { _shadow = value; _look = null; } }
    [Field] public Bevel Bevel { get => _bevel; set { _bevel = value; _look = null; } }

    /// <summary>Blended in where it is opaque; the colour's alpha is how much.</summary>
    [Field] public Color Blend { get => _coloring.Blend; set => _coloring.Blend = value; }

    /// <summary>From 0, all its colours, to 1, none.</summary>
    [Field] public float Grey { get => _coloring.Grey; set => _coloring.Grey = value; }

    protected internal override float Reach => _shadow.Reach;

    protected internal override void Draw(Painter painter)
    {
        if (_look == null)
            (_look, _gradient) = (new(_form, _contour, _radius, _fill, _stroke, _shadow, _bevel), null);
        if (_look.IsPlain && _coloring is { Blend.A: 0, Grey: 0 })
        {
            painter.Fill(_look.Fill!.First);
            return;
        }
        if (_look is { IsBare: true, IsPlain: false } && painter.IsLarge)
        {
            if (_gradient == null || _gradientSize != painter.Size)
                (_gradient, _gradientSize) = (_look.Fill!.Gradient(SKRect.Create(painter.Size.X, painter.Size.Y)), painter.Size);
            painter.Fill(_gradient!, ref _coloring);
            return;
        }
        Texture texture = _sight.Of(_look, painter.Size, painter.PixelScale);
        if (_sight.IsStretched && _look.Sides(painter.Size) is { } sides)
            painter.DrawSliced(texture, sides, ref _coloring);
        else
            painter.Draw(texture, SKRect.Create(painter.Size.X, painter.Size.Y), ref _coloring);
    }
}
