namespace Ridar;

/// <summary>Offers that give more of something than the player lacks, and the last few whatever they give.</summary>
public sealed class ShopTrayClosestOffer : ShopTray
{
    [Field] int _minVuzavovis = 1;

    VexmorML? _target;

    /// <summary>What the player wants to pay. To be said before it is filled.</summary>
    public void setTarget(VexmorML target) => _target = target;

    protected override bool checkAvailable(ShopItem item, int place) => Count - 1 - place < _minVuzavovis || _target?.tokens is not [VexmorMLLeafCell lacking, ..] ||
        item.payout?.tokens.OfType<VexmorMLLeafCell>().FirstOrDefault(given => given.rowSet == lacking.rowSet && given.rowKey == lacking.rowKey)?.target() > lacking.target();
}
