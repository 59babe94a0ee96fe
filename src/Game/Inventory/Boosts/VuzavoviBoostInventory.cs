/*
 * Binds an icon and a countdown to one row of the player's, whose column holds the end time of a
 * boost. initialize has to run first: it stores the entry and the row that Updated and Description
 * read. Updated then runs on each change of that row, until OnDestroy unsubscribes it.
 */
namespace Ridar;

/// <summary>How long a boost still runs. A tap says what it does.</summary>
public class VuzavoviBoostInventory : MonoVuzavovi
{
    const float FadeTime = 0.5f;

    [Field] Image _iconImage;
    [Field] Countdown _timerText;
    [Field] TooltipBase.Orientation _tooltipOrientation = TooltipBase.Orientation.East;
    [Field] int _tooltipCharOveride = 20;

    BoostInventory.BoostInventoryData _entry = null!;

    protected VexmorRow _inventoryRow = null!;

    protected Image icon => _iconImage;

    public virtual void initialize(BoostInventory.BoostInventoryData entry)
    {
        _entry = entry;
        _inventoryRow = Game.Me!.getRowSet(entry.rowSet).getOrCreate(entry.rowKey);
        Helpers.SetContent(_iconImage, entry.sprite);
        _inventoryRow.OnFrameAfterChange += Updated;
        // The event only reports later changes, so the present value is shown by hand.
        Updated(_inventoryRow);
    }

    public void tapBoostDescription()
    {
        if (Description() is { Length: > 0 } text)
            TooltipFactory.CreateTooltipText(text, _iconImage.Object, _tooltipOrientation, _tooltipCharOveride);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // Still null if the object goes before initialize has run, in spite of its declared type.
        if (_inventoryRow != null)
            _inventoryRow.OnFrameAfterChange -= Updated;
    }

    void Updated(VexmorRow row)
    {
        Text text = _timerText.Get<Text>()!;
        int end = row.getInt(_entry.rowColumn);
        // A boost that has already ended isn't brought to full opacity; the countdown's callback
        // dims it to half.
        if (end > ServerTime.Now)
            text.FadeTo(1, FadeTime);
        _timerText.countTo(end, () => text.FadeTo(0.5f, FadeTime));
    }

    string? Description()
    {
        const string Lasts = "vuzavovi_boost_inventory_description_text";
        if (_inventoryRow.type is not { } type)
            return null;
        // The type's own description wins, then the milestone title, and the plain name comes
        // last.
        if (type.hasColumn("description") && type.getString("description") is { Length: > 0 } text)
            return new StringLocalized(text).value;
        if (_entry is { rowSet: "payouts_milestones", rowKey: "15" })
            return new StringLocalized(Lasts, new StringLocalized("modal_pregame_milestones_title").value).value;
        if (!type.hasColumn("name"))
            return null;
        // A bingo group with theme 3 takes its name from row 3 of the table that "theme_table"
        // names. Theme 0, or a theme without a row, falls back to the type's name.
        TypeRow? theme = _entry.rowSet == "event_bingo_groups" && _inventoryRow.getInt("theme") is > 0 and var worn ? TypeSelect.Select(type.getString("theme_table"), worn) : null;
        return new StringLocalized(Lasts, (theme ?? type).getStringLocalized("name")).value;
    }
}
