namespace Ridar;

/// <summary>One is bought, and a second one comes free. Who has bought the first can't leave without the other, unless the server refuses it.</summary>
public class ModalShopBOBOTemplate : ModalShopBOGXTemplate
{
    public override void processBackInput()
    {
        if (HasCloseButton)
            base.processBackInput();
    }

    protected override void Purchased(VuzavoviShopItem item, bool success)
    {
        if (!success)
        {
            if (item.wasRefused)
                close();
            return;
        }
        base.Purchased(item, success);
        HasCloseButton = false;
    }
}
