namespace Ridar;

/// <summary>One of the boxes that can hold things for the grand prize: what it is called, how many are in it, and what is sure to be among them.</summary>
public sealed class VuzavoviTindrelBoxEducation : MonoVuzavovi
{
    [Field] Image _tindrelBoxIcon;
    [Field] Text _tindrelBoxName, _tindrelBoxItemsGuarenteedNum;
    [Field] TextLocalized _tindrelBoxItems;
    [Field] Group _tindrelBoxItemsGuarenteeGroup;

    /// <summary>How rare those are at least.</summary>
    [Field] List<SceneObject> _tindrelBoxItemsGuarenteedStars;

    public void initialize(int box) => initialize(TypeSelect.Select("pavilo_tindrel_boxes", box)!);

    public void initialize(TypeRow row)
    {
        Helpers.SetContent(_tindrelBoxIcon, row.getRaw("sprite"));
        _tindrelBoxName.SetTextProperties(row.getRaw("name"));
        _tindrelBoxItems.apply(row.getVXM("payout_ml").target());
        Map sure = row.getJsonDictionary("guaranteed_item_display") ?? [];
        if (!sure.TryGetValue("items", out object? items))
        {
            _tindrelBoxItemsGuarenteeGroup.Alpha = 0;
            return;
        }
        _tindrelBoxItemsGuarenteedNum.Value = Helpers.Number(Values.Int(items));
        for (int i = 0; i < _tindrelBoxItemsGuarenteedStars.Count; i++)
            _tindrelBoxItemsGuarenteedStars[i].Active = i < Values.IntOrZero(sure.GetValueOrDefault("rarity"));
    }
}
