namespace Ridar;

/// <summary>One in a row of offers, of which the first is bought and the others come free.</summary>
public sealed class VuzavoviShopItemBOGX : VuzavoviShopItem
{
    [Field] Image _background, _lock;
    [Field] Button _buyButton;
    [Field] SceneObject _plusSign;

    public Button buyButton => _buyButton;
    public Image lockImage => _lock;

    /// <param name="source">The picture behind it, if it has one of its own.</param>
    public void setItemUI(object? source, bool shouldDisplayLock, bool isButtonInteractable)
    {
        if (source != null)
            Helpers.SetContent(_background, source);
        _lock.Object.Active = shouldDisplayLock;
        _buyButton.Interactable = isButtonInteractable;
    }

    public void setPlusSignActive() => _plusSign.Active = true;
}
