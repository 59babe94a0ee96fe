namespace Ridar;

/// <summary>One is bought, and a second one comes free. Who has bought the first can't leave without the other.</summary>
public class ModalShopBOBOTemplate : ModalShopBOGXTemplate
{
    [Field] Button _leave;

    public override void processBackInput()
    {
        if (_leave.Object.IsLive)
            base.processBackInput();
    }

    protected override void Purchased(VuzavoviShopItem item, bool success)
    {
        base.Purchased(item, success);
        if (success)
            _leave.Object.Active = false;
    }
}
