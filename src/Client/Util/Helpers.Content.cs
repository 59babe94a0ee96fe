using System.Numerics;

namespace Ridar;

/// <summary>What the data names becomes something that is there.</summary>
public static partial class Helpers
{
    /// <summary>The picture, sound or template that data names; null when it names none, or one whose bundle has not been downloaded yet.</summary>
    public static T? Create<T>(object? data) where T : class, IAsset<T> => AssetReference.Read(data) switch
    {
        null or { IsRemote: true } => null,
        { Bundle: { } bundle } at => AssetBundleLoader.LoadObjectFromBundle<T>(bundle, at.Path),
        var at => Assets.Get<T>(at.Name) is var asset && asset != T.Placeholder ? asset : null, // the log has said what is missing
    };

    /// <summary>The same once it is there: at once, or after its download.</summary>
    public static async void Create<T>(object? data, Action<T> onCreated) where T : class, IAsset<T>
    {
        string? group = await Fetch<T>(data);
        if (Create<T>(data) is { } asset)
            onCreated(asset);
        if (group != null)
            AddressableLoader.unloadAssets([group]);
    }

    /// <summary>Downloads what it takes to make what the data names; gives the group that was loaded for that, if any.</summary>
    internal static async Task<string?> Fetch<T>(object? data) where T : class, IAsset<T>
    {
        switch (AssetReference.Read(data))
        {
            case { Bundle: { } bundle } when !AssetBundleLoader.BundleExists(bundle): await AssetBundleLoader.Load(bundle); return null;
            case { IsRemote: false, Bundle: null } at when !Assets.Has<T>(at.Name): return await AddressableLoader.LoadGroupOf<T>(at.Name);
            default: return null;
        }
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

    /// <summary>The same once the template is there, or the other action when there is none.</summary>
    public static async void CreateSceneObject(object? data, Action<SceneObject> onCreate, SceneObject? parent = null, Action? onMissing = null)
    {
        string? group = data is SceneObject or Template ? null : await Fetch<Template>(data);
        if (CreateSceneObject(data, parent) is not { } made)
        {
            onMissing?.Invoke();
            return;
        }
        if (group != null)
            made.Add<AddressableAutoReleaser>(releaser => releaser.Label = group);
        onCreate(made);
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
