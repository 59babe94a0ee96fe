namespace Ridar;

/// <summary>One is bought, and a second one comes free. Who has bought the first can't leave without the other.</summary>
public class ModalShopBOBOTemplate : ModalShopBOGXTemplate
{
    public override void processBackInput()
    {
        if (HasCloseButton)
            base.processBackInput();
    }

    protected override void Purchased(VuzavoviShopItem item, bool success)
    {
        base.Purchased(item, success);
        if (success)
            HasCloseButton = false;
    }
}
