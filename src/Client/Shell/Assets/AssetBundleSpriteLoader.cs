namespace Ridar;

/// <summary>Shows an image as the running skin has it: the setting "active_skin" names the skin's bundle.</summary>
public sealed class AssetBundleSpriteLoader : Component
{
    [Field] Image? _image;

    protected override void OnCreate() => Dress();

    /// <summary>For an image that has got another picture since.</summary>
    public void Dress()
    {
        if (Helpers.settingString("active_skin") is { Length: > 0 } skin && (_image ?? Get<Image>()) is { Picture: { } now } image &&
            AssetBundleLoader.LoadObjectFromBundle<Picture>(skin, $"{Object.Name}/{Path.GetFileNameWithoutExtension(now.Name)}") is { } picture)
            image.Picture = picture;
    }
}
