namespace Ridar;

/// <summary>The game's own roll calls, which can show offers too.</summary>
public sealed class RollCallZEMB(TypeRow row, int rollCallLocation) : RollCall(row, rollCallLocation)
{
    const float Pause = 0.5f;

    protected override string? prefabKey => RollCallTypesZEMB.IsOffer(rollCallType) ? Template?.getString("prefab_key") ?? "" : base.prefabKey;

    /// <summary>Players see the lobby for a moment before something lies over it.</summary>
    protected override void call()
    {
        if (_triggerLocation == Constants.RollCallLocations.MainQueue && Context.Get<LobbyMainQueue>() is { } queue)
            Helpers.DelayedCallback(queue, base.call, Pause);
        else
            base.call();
    }

    /// <summary>Who didn't ask for an offer is shown it for a moment.</summary>
    protected override void HasMade(SceneObject made, bool isWindow)
    {
        if (isWindow || _triggerLocation == Constants.RollCallLocations.MainQueue)
            made.Get<AbstractModalLTO>()?.SetMainQueueBool(true);
    }

    TypeRow? Template => TypeSelect.Select("lto_templates", _callData.GetValueForKey("lto_template_id", 0));
}
