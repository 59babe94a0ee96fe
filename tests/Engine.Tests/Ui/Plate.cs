/*
 * Draws nothing, yet gives an object a graphic for the pointer to land on; At builds such an
 * object with its place and size, under the scene root unless a parent is given.
 */
namespace EngineTests;

/// <summary>Something that can be hit.</summary>
sealed class Plate : Graphic
{
    protected internal override void Draw(Painter painter) { }

    public static SceneObject At(string name, float x, float y, float width = 100, float height = 100, SceneObject? parent = null)
    {
        var o = new SceneObject(name, parent ?? Scene.Root) { Position = new(x, y, 0), Size = new(width, height) };
        o.Add<Plate>();
        return o;
    }
}
