namespace Engine;

/// <summary>Makes the links in the text of this object tappable.</summary>
public sealed class TextLinks : Component, IPointerClick
{
    /// <summary>Receives what the link is called.</summary>
    public event Action<string>? Tapped;

    protected override void OnCreate() => Get<Text>()?.CatchesPointer = true;

    void IPointerClick.OnPointerClick(Pointer pointer)
    {
        if (Get<Text>()?.LinkAt(pointer.Position) is { } link)
            Tapped?.Invoke(link);
    }
}
