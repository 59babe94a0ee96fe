/*
 * Draws one player on the road and moves the picture: idle hops, the jump to the next step and the
 * fall with a balloon. initialize and setAnimationParents come first, then the node passes a slot
 * through setInfoFromNode, which Place, the jump and setAvatarParentToNode use. Idle hops must be
 * stopped before a jump or fall, since they move the same object. The animations are owned by this
 * component and killed in OnDestroy.
 */
using System.Numerics;

namespace Ridar;

/// <summary>Somebody on the road. Who falls from it hangs on a balloon soon.</summary>
public sealed class VuzavoviMirrendoAvatar : MonoVuzavovi
{
    const float Bounce = 8, BounceTime = 0.1f, Hop = 15, HopUp = 0.1f, HopDown = 0.3f, Longest = 2.6f, Between = 3, BalloonAt = 0.2f, BalloonTime = 0.3f, JumpHeight = 0.5f;

    [Field] SharedAvatarDisplay _avatarDisplay;
    [Field] List<SceneObject> _balloons;
    [Field] SceneObject _balloonParent, _loadingSpinner;
    [Field] Curve _horizonalFallEasingCurve, _verticalFallEasingCurve;
    [Field] float _jumpDuration = 0.1f, _fallDuration = 1;

    SceneObject _jumpAnimationParent = null!, _fallAnimationParent = null!, _nodeAvatarSlot = null!;
    Vector2 _fallOffsetRangeLeft = new(-100, -200), _fallOffsetRangeRight = new(100, 200);
    Vector3 _rest;
    Sequence _idleBounceSequence;
    string _userId = "";
    /// <summary>
    /// False from the start of a fall, which keeps Rest from setting a fallen avatar hopping again.
    /// </summary>
    bool _active = true;

    User? Who => VexmorAuthorityServer.Singleton.get<User>(_userId);

    public void initialize(string userId, bool showLoadingSpinner)
    {
        _userId = userId;
        ShowUser();
        // One balloon is picked at random for this avatar. It stays at scale zero until
        // animateFall lets it grow.
        int balloon = Rng.Int(0, _balloons.Count);
        for (int i = 0; i < _balloons.Count; i++)
            _balloons[i].Active = i == balloon;
        _balloonParent.Scale = default;
        _loadingSpinner.Active = showLoadingSpinner;
    }

    public void gotUserInfo()
    {
        ShowUser();
        _loadingSpinner.Active = false;
    }

    public void tapMe() => ModalProfile.Make(ModalProfile.ProfileTabs.Profile, Who);

    public void setAnimationParents(SceneObject jump, SceneObject fall) => (_jumpAnimationParent, _fallAnimationParent) = (jump, fall);

    /// <summary>Where to stand, and how far to the sides a fall from there leads.</summary>
    public void setInfoFromNode(SceneObject slot, Vector2 left, Vector2 right) => (_nodeAvatarSlot, _fallOffsetRangeLeft, _fallOffsetRangeRight) = (slot, left, right);

    public void setAvatarParentToNode() => Object.SetParent(_nodeAvatarSlot, keepPlace: true);

    /// <summary>Stands there at once.</summary>
    public void Place()
    {
        Object.SetParent(_nodeAvatarSlot);
        (Object.Size, Object.Offset, Object.Scale) = (_nodeAvatarSlot.Size, default, Vector3.One);
    }

    /// <summary>
    /// The curve is started inside a callback and isn't part of the sequence, so the interval of
    /// the same length holds back the bounce until landing. The parent changes first, with the
    /// place kept, so that the flight is free of the old slot.
    /// </summary>
    public Sequence animateToNodeJump() => new Sequence().Owner(this).Append(() =>
    {
        Object.SetParent(_jumpAnimationParent, keepPlace: true);
        Object.MoveToBack();
        ABAnimation.bezierTweenTransformParabola(Object, _jumpDuration, _nodeAvatarSlot, JumpHeight);
    }).AppendInterval(_jumpDuration).Append(() =>
    {
        Object.OffsetYTo(Bounce, BounceTime).Relative().Ease(Ease.OutBounce).Loops(2, LoopKind.YoYo);
    }).AppendInterval(2 * BounceTime);

    public Sequence animateFall() => new Sequence().Owner(this).Append(() =>
    {
        _active = false;
        Object.SetParent(_fallAnimationParent, keepPlace: true);
        Object.MoveToBack();
        Vector2 range = Rng.Int(0, 2) == 0 ? _fallOffsetRangeLeft : _fallOffsetRangeRight;
        // The ends are sorted because the left range is given as -100 to -200, with the larger
        // number first. The result is a distance from where the avatar stands, not a place.
        Object.MoveXTo(Rng.Float(MathF.Min(range.X, range.Y), MathF.Max(range.X, range.Y)), _fallDuration).Relative().Ease(_horizonalFallEasingCurve);
        Object.MoveYTo(0, _fallDuration).Ease(_verticalFallEasingCurve);
    }).Insert(BalloonAt, _balloonParent.ScaleTo(1, BalloonTime).Ease(Ease.OutBounce)).Insert(_fallDuration, () => Object.Active = false);

    /// <summary>Now and then a little hop.</summary>
    public void animateIdleBounce()
    {
        if (!_active)
            return;
        // Remembered because the hops are relative: stopIdleBounce may cut one off in mid-air and
        // puts the avatar back here.
        _rest = Object.Position;
        // The random wait sets avatars out of step, and the rest of the pause makes up for it. A
        // wait of 1 is followed by 0.4 of hopping and 2 of pause, so a loop lasts 3.4 seconds
        // whatever the wait.
        float wait = Rng.Float(0, Longest);
        _idleBounceSequence = new Sequence().Owner(this).AppendInterval(wait).Append(Object.MoveYTo(Hop, HopUp).Relative().Ease(Ease.OutCirc))
            .Append(Object.MoveYTo(-Hop, HopDown).Relative().Ease(Ease.OutBounce)).AppendInterval(Between - wait).Loops(-1);
    }

    public void stopIdleBounce()
    {
        // Also covers an avatar that has not yet hopped, whose _rest is not set and must not be
        // used.
        if (!_idleBounceSequence.IsAlive)
            return;
        _idleBounceSequence.Kill();
        Object.Position = _rest;
    }

    /// <summary>For whoever arranges the road: falls, and stands there again.</summary>
    public async void testFall()
    {
        if (!_active)
            return;
        (SceneObject? parent, Vector3 place) = (Object.Parent, Object.Position);
        await animateFall();
        Object.SetParent(parent);
        (Object.Position, _balloonParent.Scale, Object.Active, _active) = (place, default, true, true);
    }

    void ShowUser() => _avatarDisplay.initUserAvatar(Who, showUserFrame: Who == Game.Me);

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }
}
