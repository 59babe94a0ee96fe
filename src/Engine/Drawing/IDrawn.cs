using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Something that is drawn into a texture once and then only copied. Equal ones share their textures.</summary>
interface IDrawn
{
    /// <summary>How far it draws beyond its size, in units.</summary>
    float Reach { get; }

    /// <summary>The most pixels along its longer side that show more of it. What has no edges can be stretched.</summary>
    float Finest => float.PositiveInfinity;

    /// <summary>Draws it to fill that size, from the top left corner downwards.</summary>
    void DrawTo(SKCanvas canvas, Vector2 size);
}
