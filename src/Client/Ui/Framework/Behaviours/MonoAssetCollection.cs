namespace Ridar;

/// <summary>The images of a template by names, for code that fills them.</summary>
public sealed class MonoAssetCollection : Component
{
    [Field] Dictionary<string, Image> _imageCollection = [];

    public Image? getImage(string key) => _imageCollection.GetValueOrDefault(key);
}
