using System.Numerics;

namespace Ridar;

/// <summary>What the data names becomes something that is there.</summary>
public static partial class Helpers
{
    /// <summary>The picture, sound or template that data names; null when it names none, or one that has not been downloaded yet.</summary>
    public static T? Create<T>(object? data) where T : class, IAsset<T> => AssetReference.Read(data) is { IsRemote: false } at ? Assets.Get<T>(at.Name) : null;

    /// <summary>The same once it is there: at once, or after its download.</summary>
    public static void Create<T>(object? data, Action<T> onCreated) where T : class, IAsset<T> // LATER: downloads the bundle or group
    {
        if (Create<T>(data) is { } asset)
            onCreated(asset);
    }

    /// <summary>
    /// A new object below the parent: a copy of a live one, or what the template makes that the data names. Without a parent it
    /// waits until it gets one. A position is one on the screen.
    /// </summary>
    public static SceneObject? CreateSceneObject(object? data, SceneObject? parent = null, Vector3? position = null) => data switch
    {
        SceneObject original => Place(original.Copy(), parent, position),
        Template template => Place(Make(template), parent, position),
        _ => Create<Template>(data) is { } template ? Place(Make(template), parent, position) : null,
    };

    /// <summary>The same once the template is there.</summary>
    public static void CreateSceneObject(object? data, Action<SceneObject> onCreate, SceneObject? parent = null)
    {
        if (data is SceneObject or Template)
            onCreate(CreateSceneObject(data, parent)!);
        else
            Create<Template>(data, template => onCreate(Place(Make(template), parent, null)));
    }

    /// <summary>
    /// Shows in an image what the data names: a picture, also from the web, or a template that takes the image's place:
    /// ["prefab", "kit/Badge"] or {"prefab": "kit/Badge"}. Of several requests the last one counts; its callback comes when the
    /// content is there. What names nothing leaves the picture as it is.
    /// </summary>
    public static void SetContent(Image? image, object? source, bool setNativeSize = false, Action? callback = null)
    {
        if (Exists(image))
            image.Object.GetOrAdd<ImageContent>().Show(image, source, setNativeSize, callback);
        else
            Engine.Log.Error("Calling SetContent on null image.");
    }

    static SceneObject Place(SceneObject made, SceneObject? parent, Vector3? position)
    {
        if (parent != null)
            made.SetParent(parent);
        if (position is { } at)
            made.WorldPosition = at;
        return made;
    }
}
