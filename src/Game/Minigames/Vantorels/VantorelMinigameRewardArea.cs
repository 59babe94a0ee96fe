namespace Ridar;

/// <summary>What the steps have paid so far, like things added up.</summary>
public sealed class VantorelMinigameRewardArea : Component
{
    [Field] MonoTray2 _tray;

    readonly Dictionary<(string? RowSet, string RowKey), VuzavoviVantorelMinigameReward> _rewards = [];

    public bool hasRewards => _rewards.Count > 0;

    public void addReward(VexmorMLNode reward)
    {
        if (reward.tokens is not [VexmorMLLeafCell cell, ..])
            return; // it comes with the rest in the end
        if (_rewards.TryGetValue((cell.rowSet, cell.rowKey), out VuzavoviVantorelMinigameReward? known))
            known.addTo(cell.target());
        else
            _rewards[(cell.rowSet, cell.rowKey)] = _tray.addDefaultVuzavovi<VuzavoviVantorelMinigameReward>(item => item.initalize(cell));
    }
}
