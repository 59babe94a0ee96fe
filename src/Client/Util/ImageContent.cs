/*
 * Fills an image from a source that may take time to load. Show chooses a way by the kind of
 * source; each ends in Take, which sets the picture, or in Place, which hangs a made object here
 * and hides the image. Both ask IsLatest first, so that a slow answer to an earlier call can't
 * replace a newer one.
 */
namespace Ridar;

/// <summary>Keeps what <see cref="Helpers.SetContent"/> shows in the image beside it.</summary>
sealed class ImageContent : Component
{
    /// <summary>The object that stands in for the image, if there is one.</summary>
    [Field] SceneObject? _placed;

    int _requests;

    /// <summary>
    /// The callback comes before Show returns for a ready Picture, and not at all for a request
    /// that a newer one has overtaken.
    /// </summary>
    public void Show(Image image, object? source, bool setNativeSize, Action? callback)
    {
        int request = ++_requests;
        if (Exists(_placed))
        {
            _placed.Destroy();
            // Place switched the image off, and Take doesn't switch it on.
            image.Enabled = true;
        }
        _placed = null;

        if (source is string text)
            source = Helpers.PictureAddress(text);
        if (source is Picture given)
            Take(given);
        else if (TemplateIn(source) is { } template)
            Helpers.CreateSceneObject(template, Place);
        else if (AssetReference.Read(source) is { IsRemote: true } address)
            RemoteImageLoader.Load(address.Path, Take);
        else if (Helpers.settingBool("enable_auto_resolution") && SpriteResolution.TagOf(source) is { } tag)
            Game.WaitOneFrame(() => // when the image has its final size
            {
                if (IsLatest(request) && Exists(image))
                    Helpers.Create<Picture>(SpriteResolution.Choose((string)source!, tag, image.Object.Size), Take);
            });
        else
            Helpers.Create<Picture>(source, Take);

        void Take(Picture picture)
        {
            if (!IsLatest(request) || !Exists(image))
                return;
            image.Picture = picture;
            if (setNativeSize)
                image.SetNaturalSize();
            callback?.Invoke();
        }

        void Place(SceneObject made)
        {
            if (!IsLatest(request) || !Exists(image))
            {
                // The object is already made when its request is out of date, so it has to be
                // removed here.
                made.Destroy();
                return;
            }
            made.SetParent(Object);
            made.MoveToBack();
            image.Enabled = false;
            _placed = made;
            callback?.Invoke();
        }
    }

    bool IsLatest(int request) => Exists(this) && request == _requests;

    /// <summary>
    /// ["prefab", "shop/Card"] gives "shop/Card", as text or as a list; ["prefab"] alone gives
    /// null.
    /// </summary>
    static object? TemplateIn(object? source) => source switch
    {
        string text when text.StartsWith('[') || text.StartsWith('{') => TemplateIn(Json.Parse(text)),
        List<object?> { Count: > 1 } list when list[0] is "prefab" => list[1],
        Map map => map.GetValueOrDefault("prefab"),
        _ => null,
    };
}
