namespace Ridar;

public partial class ModalItemsReceived
{
    const float MascotTime = 0.6f, VipInTime = 0.7f, VipOutTime = 0.85f;

    /// <summary>Stands beside the things and is happy with the player.</summary>
    [Field] RigPlayer? _mascot;

    SharedVipIcon? _vipIcon;

    AtoBReceiverAnimator? VipReceiver => Exists(_vipIcon) ? _vipIcon.atob : null;

    void MascotAppears()
    {
        if (_mascot == null)
            return;
        _mascot.Object.Active = mascotAppears;
        if (!mascotAppears)
            return;
        _mascot.Object.OffsetXTo(-_mascot.Object.Size.X, MascotTime).From().Ease(Ease.OutBack);
        _mascot.PlayAndReturn("cheer");
    }

    void MascotLeaves()
    {
        if (_mascot is { Object.Active: true })
            _sequence.Insert(0, _mascot.Object.OffsetXTo(-_mascot.Object.Size.X, BarTime).Ease(Ease.InBack));
    }

    void VipAppears()
    {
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
