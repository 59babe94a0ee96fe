/*
 * Presents one won frame or avatar and offers to equip it. Callers run setLook, then initialize,
 * then animateIn, because the flash in animateIn picks its image by what setLook made active.
 * Equipping sends the command that setLook was given; an accepted reply and a dismissal both end
 * in animateOut, which fades, hides the object and calls the completion callback.
 */
namespace Ridar;

/// <summary>Shows a frame or an avatar that the player has won, and lets them put it on at once.</summary>
public sealed class MIRDisplayFrameCollection : Component, IMIRDisplay, IBackReceiver
{
    const float InTime = 0.5f, OutTime = 0.4f, Offscreen = 500;

    [Field] Group _rootCanvas, _buttonCanvas;

    /// <summary>The player's own picture, which a frame is for, or the new one.</summary>
    [Field] Image _frame, _avatar;
    [Field] SceneObject _titleTransform, _buttonTransform, _godRaysTransfrom, _look;
    [Field] Sound? _equipSfx, _initSfx;

    /// <summary>A frame that was won leaves, wherever it is shown.</summary>
    public static event Action? OnAnimateClose;

    static MIRDisplayFrameCollection() => Statics.OnReset(static () => OnAnimateClose = null);

    Action _onComplete = static () => { };
    Func<ServerBase.ServerCommand> _equip = null!;

    /// <param name="isFrame">Or else it is an avatar.</param>
    public void setLook(TypeRow look, bool isFrame, Func<ServerBase.ServerCommand> equip)
    {
        _equip = equip;
        Helpers.SetContent(_avatar, isFrame ? Helpers.imageURL(Game.Me) : look.getRaw("sprite"));
        _frame.Object.Active = isFrame;
        if (isFrame)
            Helpers.SetContent(_frame, look.getRaw("sprite"));
    }

    /// <summary>
    /// Stays hidden from here until animateIn, so the look isn't seen at rest before it moves in.
    /// </summary>
    public void initialize(VexmorML? payout, int dataId, Action onComplete) => (_onComplete, Object.Active) = (Release.Once(onComplete), false);

    public Sequence animateIn()
    {
        Object.Active = true;
        (_titleTransform.Offset, _buttonTransform.Offset) = (new(0, Offscreen), new(0, -Offscreen));
        // The default scale is zero, so both grow from nothing to 1.
        _look.Scale = _godRaysTransfrom.Scale = default;
        return new Sequence().Owner(this).AppendSound(_initSfx).Append(_look.ScaleTo(1, InTime).Ease(Ease.OutBack)).Join(_godRaysTransfrom.ScaleTo(1, InTime))
            .Join(_titleTransform.OffsetYTo(0, InTime).Ease(Ease.OutBack)).Join(_buttonTransform.OffsetYTo(0, InTime).Ease(Ease.OutBack))
            .Join((_frame.Object.Active ? _frame : _avatar).DOFlashWhite(InTime));
    }

    public async void tapEquip()
    {
        // Off before the request is awaited, so that a second tap can't send it again. Back input
        // reads the same flag and is ignored meanwhile.
        _buttonCanvas.TakesTaps = false;
        SoundPlayer.PlaySoundClip(_equipSfx);
        ServerRequest reply = await _equip();
        // The display may be destroyed while the reply is on its way.
        if (!Exists(this))
            return;
        // After a refusal the display stays open and gives the buttons back for another try.
        if (!ModalMessage.TellsRefusal(reply))
            animateOut();
        else
            _buttonCanvas.TakesTaps = true;
    }

    public void tapDismiss()
    {
        _buttonCanvas.TakesTaps = false;
        animateOut();
    }

    public void processBackInput()
    {
        if (_buttonCanvas.TakesTaps)
            tapDismiss();
    }

    void animateOut()
    {
        if (_frame.Object.Active)
            OnAnimateClose?.Invoke();
        // The callback runs last, once the display is faded and hidden.
        _ = new Sequence().Owner(this).Append(_rootCanvas.FadeTo(0, OutTime)).Join(_look.ScaleTo(1.3f, OutTime)).Append(() =>
        {
            Object.Active = false;
            _onComplete();
        });
    }

    protected override void OnDestroy() => Tweens.Kill(this);
}
