/*
 * Shows up to three season prizes in one display and offers buttons to equip the avatar and the
 * frame. The initialize with ids fills the parts and hands over to the interface's initialize,
 * which stores the callback and hides the object; animateIn then brings it in. It leaves through
 * animateOut, reached by continuing, by back input or once both buttons report equipped. The flag
 * _leaves lets that happen once.
 */
namespace Ridar;

/// <summary>Shows what a season's grand prize has for a player's looks. Both can be worn at once, and then it leaves by itself.</summary>
public sealed class MIRDisplaySeasonRewardsCollection : Component, IMIRDisplay, IBackReceiver
{
    const float MoveTime = 1, PopTime = 0.5f, ButtonTime = 0.2f, Offscreen = 500, Swell = 1.2f;

    [Field] Group _rootCanvas;
    [Field] SceneObject _titleArea, _continueTextArea, _rewardArea;

    /// <summary>Those that aren't among the prizes are hidden.</summary>
    [Field] SceneObject _avatarParent, _frameParent, _pinataParent;

    /// <summary>The new avatar, and the player's own in the new frame.</summary>
    [Field] SharedAvatarDisplay _avatarDisplay, _frame;
    [Field] Image _pinata;
    [Field] WearLook _avatarEquipButton, _frameEquipButton;
    [Field] Sound? _dismissSfx, _initSfx;

    Action _onComplete = static () => { };
    /// <summary>
    /// Kept so that animateOut can finish the entrance early; animateIn has to run before anything
    /// leaves.
    /// </summary>
    Sequence _comesIn;
    bool _leaves;

    /// <summary>Ids below 1 are none.</summary>
    public void initialize(Action onComplete, int avatarId = 0, int frameId = 0, int pinataId = 0)
    {
        (_avatarParent.Active, _frameParent.Active, _pinataParent.Active) = (avatarId > 0, frameId > 0, pinataId > 0);
        if (avatarId > 0)
            _avatarDisplay.setAvatarAndFrame(avatarId, 0);
        if (frameId > 0)
            _frame.setAvatarAndFrame(0, frameId);
        if (pinataId > 0)
            Helpers.SetContent(_pinata, TypeSelect.Select("pinatas", pinataId)?.getRaw("sprite"));
        // Each button gets a function that builds its command, so nothing is sent at this point.
        // Both report back to LeaveWhenWorn.
        _avatarEquipButton.initialize(() => new Server.CustomizationEquip(avatarId, LooksFollowRewards.Avatars), LeaveWhenWorn);
        _frameEquipButton.initialize(() => new Server.AvatarFrameSet(frameId), LeaveWhenWorn);
        initialize(null, 0, onComplete);
    }

    public void initialize(VexmorML? payout, int dataId, Action onComplete) => (_onComplete, Object.Active) = (onComplete, false);

    public Sequence animateIn()
    {
        Object.Active = true;
        _titleArea.Offset = new(0, Offscreen);
        // Zero scale, so that these parts grow in from nothing.
        _rewardArea.Scale = _continueTextArea.Scale = _avatarEquipButton.Object.Scale = _frameEquipButton.Object.Scale = default;
        // Inserted steps go by time in the sequence: the rewards swell to 1.2 from 0 to 0.5 s and
        // settle at 1 from 0.5 to 1 s. The buttons are appended, so they come after the title has
        // moved in.
        return _comesIn = new Sequence().Owner(this).AppendSound(_initSfx)
            .Append(_titleArea.OffsetYTo(0, MoveTime).Ease(Ease.OutBack)).Join(_continueTextArea.ScaleTo(1, MoveTime))
            .Join(_avatarDisplay.flashAvatarWhite()).Join(_frame.flashAvatarWhite())
            .Insert(0, _rewardArea.ScaleTo(Swell, PopTime)).Insert(PopTime, _rewardArea.ScaleTo(1, PopTime))
            .Append(_avatarEquipButton.Object.ScaleTo(1, ButtonTime).Ease(Ease.OutBack)).Join(_frameEquipButton.Object.ScaleTo(1, ButtonTime).Ease(Ease.OutBack));
    }

    void LeaveWhenWorn()
    {
        // Runs after either button, but needs both to be equipped; after one alone the display
        // stays until the player continues.
        if (_avatarEquipButton.isEquipped && _frameEquipButton.isEquipped)
            animateOut();
    }

    public void tapContinue()
    {
        // Checked here as well as in animateOut, so that a tap during the exit doesn't play the
        // sound again.
        if (_leaves)
            return;
        SoundPlayer.PlaySoundClip(_dismissSfx);
        animateOut();
    }

    public void processBackInput() => tapContinue();

    void animateOut()
    {
        if (_leaves)
            return;
        _leaves = true;
        // Jumps to the end of the entrance first; otherwise two sequences would move the same
        // parts in opposite directions.
        _comesIn.Complete();
        _rootCanvas.TakesTaps = false;
        // The rewards swell until 0.5 s, then shrink to nothing by 1 s while the whole display
        // fades over that same second half.
        _ = new Sequence().Owner(this).Append(_titleArea.OffsetYTo(Offscreen, MoveTime)).Join(_continueTextArea.ScaleTo(0, MoveTime))
            .Join(_avatarDisplay.fadeAvatarWhite(1, PopTime)).Join(_frame.fadeAvatarWhite(1, PopTime)).Join(_pinata.DOFadeToWhite(1, PopTime))
            .Join(_avatarEquipButton.Object.ScaleTo(0, ButtonTime).Ease(Ease.InBack)).Join(_frameEquipButton.Object.ScaleTo(0, ButtonTime).Ease(Ease.InBack))
            .Insert(0, _rewardArea.ScaleTo(Swell, PopTime)).Insert(PopTime, _rewardArea.ScaleTo(0, PopTime)).Insert(PopTime, _rootCanvas.FadeTo(0, PopTime))
            .Append(() =>
            {
                Object.Active = false;
                _onComplete();
            });
    }

    protected override void OnDestroy() => Tweens.Kill(this);
}
