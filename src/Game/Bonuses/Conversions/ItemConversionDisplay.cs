namespace Ridar;

/// <summary>What a group of conversions has made of the player's things.</summary>
public sealed class ItemConversionDisplay(int groupId, int itemsConverted, VexmorMLNode itemsCharged, VexmorMLNode itemsAcquired, CanvasManager.Layer layer)
{
    /// <summary>The "payout_mode" of groups that are shown. Others work in silence.</summary>
    internal const string InWindow = "Modal";

    public TypeRow? itemConversionGroup { get; } = TypeSelect.Select("item_conversion_groups", groupId);
    public int itemsConverted { get; } = itemsConverted;
    public VexmorMLNode itemsCharged { get; } = itemsCharged;
    public VexmorMLNode itemsAquired { get; } = itemsAcquired;
    public CanvasManager.Layer itemConversionLayer { get; } = layer;

    /// <summary>Where it may come from.</summary>
    public ScreenPosition? originPoint { get; private set; }

    public void setOrigin(ScreenPosition? origin) => originPoint = origin;

    public void run(Action doNext)
    {
        if (Context.Get<ItemConversionSync>() is { } sync)
            sync.displayConversionResult(this, doNext);
        else
            doNext();
    }
}
