/*
 * Brings the mascot and the VIP badge into the window during the intro and sends them off again:
 * the mascot as the claim starts to animate, the badge once all has landed. The mascot is a shared
 * instance, so close gives it back before the window goes.
 */
namespace Ridar;

public partial class ModalItemsReceived
{
    const float MascotTime = 0.4f, VipInTime = 0.7f, VipOutTime = 0.85f;

    /// <summary>Where the mascot stands beside the things, happy with the player.</summary>
    [Field] SceneObject? _mascotAnchor;

    SharedMascot? _mascot;
    SharedVipIcon? _vipIcon;

    AtoBReceiverAnimator? VipReceiver => Exists(_vipIcon) ? _vipIcon.atob : null;

    public override void close()
    {
        MascotIsFree();
        base.close();
    }

    void MascotAppears()
    {
        if (!mascotAppears || _mascotAnchor == null)
            return;
        _mascot = SharedMascot.GetInstance();
        _mascot.storeMascot();
        _mascot.setData(new(_mascotAnchor, layer));
        // The field may be null again by the time he has arrived, if the window was closed
        // meanwhile.
        _mascot.animateIn(() => _mascot?.playAnimation("cheer"), duration: MascotTime, playIntroSound: false);
    }

    void MascotLeaves()
    {
        if (Exists(_mascot))
            _sequence.Insert(0, _mascot.animateOut());
    }

    /// <summary>He must not go with the window.</summary>
    void MascotIsFree()
    {
        // Another screen may have given him a new anchor since; then he is left alone.
        if (Exists(_mascot) && _mascot.currentData?.anchor == _mascotAnchor)
        {
            _mascot.resetMascot();
            _mascot.storeMascot();
        }
        _mascot = null;
    }

    void VipAppears()
    {
        // Set by the sorting, which therefore has to come before the intro.
        if (!_hasVipPoints)
            return;
        _vipIcon = SharedVipIcon.CreateInstance();
        _vipIcon.animateIn(VipInTime);
    }

    void VipLeaves()
    {
        if (Exists(_vipIcon))
            _vipIcon.animateOut(VipOutTime);
        _vipIcon = null;
    }
}
