namespace Ridar;

/// <summary>Asks the group above for the room that a picture needs at the height, or the width, that the object has.</summary>
public sealed class LayoutElementPreserveImageAspect : Component
{
    public enum MaintainSize { Height = 0, Width = 1 }

    [Field] LayoutElement _layoutElement;
    [Field] Image _image;
    [Field] MaintainSize _maintainSizeFor;

    public void setLayoutElement()
    {
        if (_image.Picture?.Size is not { X: > 0, Y: > 0 } picture)
            return;
        if (_maintainSizeFor == MaintainSize.Height)
            _layoutElement.PreferredWidth = _layoutElement.Object.Size.Y * picture.X / picture.Y;
        else
            _layoutElement.PreferredHeight = _layoutElement.Object.Size.X * picture.Y / picture.X;
    }

    protected override void Start() => setLayoutElement();

    protected override void OnResize() => setLayoutElement();
}
