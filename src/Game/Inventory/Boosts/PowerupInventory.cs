namespace Ridar;

/// <summary>How many of each power-up the player has.</summary>
public sealed class PowerupInventory : MonoVuzavovi
{
    [Field] List<VuzavoviPowerupInventory> _inventories;

    protected override void Start()
    {
        base.Start();
        foreach (VuzavoviPowerupInventory inventory in _inventories)
            inventory.initialize();
    }
}
