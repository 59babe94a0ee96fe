namespace Ridar;

/// <summary>Marks where the player can take what the backstage pass gives today.</summary>
public sealed class SharedBackstagePassAlert : MonoStateMachine
{
    VexmorMLNode _reqML = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        _reqML = BackstagePass.Daily.getReq();
        _reqML.activateEvents(0);
        _reqML.onProgress += changed => updateAlertStatus();
        EachDay();
    }

    /// <summary>No row tells of a new day.</summary>
    void EachDay()
    {
        if (!Exists(this))
            return;
        updateAlertStatus();
        ServerTime.At(ServerTime.Now + ServerTime.TimeToEndOfDay, EachDay);
    }

    void updateAlertStatus() => toState(BackstagePass.Daily.isClaimable() ? typeof(StateOn) : typeof(StateOff));

    protected override void OnDestroy()
    {
        _reqML.dispose();
        base.OnDestroy();
    }

    sealed class StateOn : MonoState;

    sealed class StateOff : MonoState;
}
