/*
 * Draws the living particles as sprites, from the state that the updates leave in the shared
 * array. For each particle, Draw works out size, colour and flatness from its age and tumbling,
 * then hands the painter a place in pixels. See fetches a texture once per frame for each picture
 * and flatness in use, through sights that last between frames.
 */
using System.Numerics;

namespace Engine;

public sealed partial class Particles
{
    // Tumbling shows as a picture that gets flatter; it is kept in this many heights.
    const int Heights = 6;

    static readonly Picture _dot = Picture.Load("dot.svg", new MemoryStream("""
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64">
          <radialGradient id="g"><stop offset=".3" stop-color="#fff"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>
          <circle cx="32" cy="32" r="32" fill="url(#g)"/>
        </svg>
        """u8.ToArray()));

    Sight[] _sights = [];
    Texture?[] _textures = [];

    protected internal override float Reach => float.PositiveInfinity;
    protected internal override bool NeedsRoom => false;

    protected internal override void Draw(Painter painter)
    {
        if (_count == 0)
            return;
        int kinds = Math.Max(1, Pictures.Count) * Heights;
        if (_sights.Length < kinds)
        {
            _sights = new Sight[kinds];
            _textures = new Texture[kinds];
        }
        // Size or pixel scale may have changed since the last frame, so each texture is asked for
        // anew.
        _textures.AsSpan().Clear();

        Matrix3x2 toPixels = InWorld ? Renderer.WorldToPixels : Object.World * Renderer.WorldToPixels;
        // The root of the determinant is the mean scale: 2 across and 8 down give 4.
        float height = MathF.Max(1, Size.Max), growth = MathF.Sqrt(MathF.Abs(toPixels.GetDeterminant()));
        float turn = MathF.Atan2(toPixels.M12, toPixels.M11);
        for (int i = 0; i < _count; i++)
        {
            ref Particle p = ref _all[i];
            float life = p.Age / p.Life, size = p.Size * (SizeOverLife?.At(life) ?? 1);
            Color color = p.Color * painter.Tint;
            if (_colorOverLife != null)
                color *= _colorTable[(int)(life * (TableLength - 1))];
            if (size <= 0 || color.A < 0.01f)
                continue;
            // Edge on, 5.99 is cut to 5, the last height; without the 0.01 it would be 6, the next
            // picture's first. A tumble of 60 degrees gives 2.
            int flat = p.TumbleSpeed == 0 ? 0 : (int)((1 - MathF.Abs(MathF.Cos(float.DegreesToRadians(p.Tumble)))) * (Heights - 0.01f));
            Texture texture = _textures[p.Picture * Heights + flat] ??= See(painter, p.Picture, flat, height);
            float angle = turn - float.DegreesToRadians(p.Angle), scale = size / height * growth / texture.Scale;
            painter.DrawSprite(texture, Vector2.Transform(p.Position, toPixels), scale * MathF.Cos(angle), scale * MathF.Sin(angle), color, Glows);
        }
    }

    Texture See(Painter painter, int kind, int flat, float height)
    {
        // A particle may have picked from a longer list than there is now; it then shows the last
        // picture.
        Picture picture = Pictures.Count == 0 ? _dot : Pictures[Math.Min(kind, Pictures.Count - 1)];
        float width = height * picture.Size.X / picture.Size.Y;
        return _sights[kind * Heights + flat].Of(picture, new(width, height * (1 - flat / (float)Heights)), painter.PixelScale);
    }
}
