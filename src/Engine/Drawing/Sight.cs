using System.Numerics;

namespace Engine;

/// <summary>
/// What a graphic keeps of its texture. While the wanted size changes from frame to frame the last texture is stretched;
/// a sharp one is made when the size has come to rest.
/// </summary>
struct Sight
{
    const int Rest = 3;

    Texture? _texture;
    IDrawn? _source;
    Vector2 _size, _wanted;
    float _scale;
    int _changedIn;

    /// <summary>Whether the last texture asked for was made for another size.</summary>
    public bool IsStretched { get; private set; }

    public Texture Of(IDrawn source, Vector2 size, float scale, bool alone = false)
    {
        if (_texture is { Sheet.IsDropped: false } && source.Equals(this._source))
        {
            IsStretched = size != this._size || scale != this._scale;
            if (!IsStretched || IsMoving(size * scale))
            {
                _texture.Sheet.UsedIn = Clock.Frame;
                return _texture;
            }
        }
        IsStretched = false;
        (this._source, this._size, this._scale, _wanted) = (source, size, scale, size * scale);
        return _texture = Textures.Get(source, size, scale, alone);
    }

    bool IsMoving(Vector2 pixels)
    {
        if (pixels != _wanted)
        {
            _wanted = pixels;
            _changedIn = Clock.Frame;
        }
        Vector2 growth = pixels / (_size * _scale);
        return Clock.Frame - _changedIn < Rest && growth.X is > 0.5f and < 2 && growth.Y is > 0.5f and < 2;
    }
}
