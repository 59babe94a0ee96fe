using System.Numerics;

namespace Engine;

/// <summary>
/// What a graphic keeps of its texture. While the wanted size changes from frame to frame the last texture is stretched;
/// a sharp one is made when the size has come to rest.
/// </summary>
struct Sight
{
    const int Rest = 3;

    Texture? texture;
    IDrawn? source;
    Vector2 size, wanted;
    float scale;
    int changedIn;

    /// <summary>Whether the last texture asked for was made for another size.</summary>
    public bool IsStretched { get; private set; }

    public Texture Of(IDrawn source, Vector2 size, float scale, bool alone = false)
    {
        if (texture is { Sheet.IsDropped: false } && source.Equals(this.source))
        {
            IsStretched = size != this.size || scale != this.scale;
            if (!IsStretched || IsMoving(size * scale))
            {
                texture.Sheet.UsedIn = Clock.Frame;
                return texture;
            }
        }
        IsStretched = false;
        (this.source, this.size, this.scale, wanted) = (source, size, scale, size * scale);
        return texture = Textures.Get(source, size, scale, alone);
    }

    bool IsMoving(Vector2 pixels)
    {
        if (pixels != wanted)
        {
            wanted = pixels;
            changedIn = Clock.Frame;
        }
        Vector2 growth = pixels / (size * scale);
        return Clock.Frame - changedIn < Rest && growth.X is > 0.5f and < 2 && growth.Y is > 0.5f and < 2;
    }
}
