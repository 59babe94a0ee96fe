/*
 * Shows its on or off state by whether the daily pass is claimable, judged again when the pass's
 * requirement progresses or the server's day changes.
 */
namespace Ridar;

/// <summary>Marks where the player can take what the backstage pass gives today.</summary>
public sealed class SharedBackstagePassAlert : MonoStateMachine
{
    VexmorMLNode _reqML = null!;
    int _day;

    protected override void OnCreate()
    {
        base.OnCreate();
        _reqML = BackstagePass.Daily.getReq();
        _reqML.activateEvents(0);
        _reqML.onProgress += updateAlertStatus;
        updateAlertStatus(_reqML);
    }

    /// <summary>No row tells of a new day.</summary>
    protected override void Update()
    {
        base.Update();
        if (_day != ServerTime.getDay())
            updateAlertStatus(_reqML);
    }

    void updateAlertStatus(VexmorML changed)
    {
        // Stored along with each judgement, so Update asks again only once the day differs and not
        // in every frame.
        _day = ServerTime.getDay();
        toState(BackstagePass.Daily.isClaimable() ? typeof(StateOn) : typeof(StateOff));
    }

    protected override void OnDestroy()
    {
        _reqML.onProgress -= updateAlertStatus;
        _reqML.dispose();
        base.OnDestroy();
    }

    sealed class StateOn : MonoState;

    sealed class StateOff : MonoState;
}
