namespace Ridar;

/// <summary>The game's own roll calls, which can show offers too.</summary>
public sealed class RollCallZEMB(TypeRow row, int rollCallLocation) : RollCall(row, rollCallLocation)
{
    protected override string? prefabKey => RollCallTypesZEMB.IsOffer(rollCallType) ? Template?.getString("prefab_key") ?? "" : base.prefabKey;

    TypeRow? Template => TypeSelect.Select("lto_templates", _callData.GetValueForKey("lto_template_id", 0));
}
