/*
 * Dresses the cloud once, when it is created, with a random picture, size and scale. Without an
 * image, a layout or pictures to choose from, it stays as it is.
 */
namespace Ridar;

/// <summary>A cloud that looks different whenever the map is opened.</summary>
public sealed class VuzavoviEpisodeMapCloud : MonoVuzavovi
{
    [Field] List<Picture> _cloudSprites = [];
    [Field] Image? _imageContainer;
    [Field] SceneObject? _imageLayout, _image;
    [Field] Between _widthRange, _heightRange, _scaleRangeX = 1, _scaleRangeY = 1;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (_imageContainer == null || _imageLayout == null || _cloudSprites.Count == 0)
            return;
        _imageContainer.Picture = Rng.Pick(_cloudSprites);
        // A scale of -1 mirrors the picture, which happens to about half of the clouds.
        _imageContainer.Object.Scale = new(Rng.Float(0, 1) < 0.5f ? -1 : 1, 1, 1);
        _imageLayout.Size = new(_widthRange.Pick(), _heightRange.Pick());
        _image?.Scale = new(_scaleRangeX.Pick(), _scaleRangeY.Pick(), 1);
    }
}
