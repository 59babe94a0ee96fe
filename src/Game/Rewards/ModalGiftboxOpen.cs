/*
 * Plays a gift's intro, waits for a tap, plays its opening and then hands the payout to the
 * rewards window. The static Make fills in the fields before make runs the intro, and waits until
 * the gift has closed. Whoever shows the rewards also takes over the pause on the screen's
 * numbers, so _opened decides who releases it.
 */
namespace Ridar;

/// <summary>A gift that the player opens with a tap; the window with the rewards says what was in it.</summary>
public sealed class ModalGiftboxOpen : MonoModal
{
    const float AppearTime = 0.3f, StaysOpen = 1;

    [Field] Button _button;
    [Field] AnimationSequenceSkeleton _giftboxAnim;

    /// <summary>What stands behind the gift.</summary>
    [Field] SceneObject _spikeyAnim;
    [Field] Particles _sparkleFountain, _confettiBurst;
    [Field] SceneObject _textTransform;
    [Field] Group _textCanvas, _giftCanvas;
    [Field] float _textGrowShrinkScale = 1.1f, _textFadeDuration = 0.5f;

    VexmorML _payout = null!;
    Action? _pause;
    bool _opened;

    /// <param name="pause">What lets the numbers on the screen go on, once all has landed.</param>
    public static async Task Make(VexmorML payout, Action? pause, Action<ModalGiftboxOpen>? initialization = null, string prefabKey = "modal_giftbox_open")
    {
        ModalGiftboxOpen? gift = null;
        await Make<ModalGiftboxOpen>(modal =>
        {
            (gift, modal._payout, modal._pause) = (modal, payout, pause);
            initialization?.Invoke(modal);
        }, prefabKey);
        // A gift that closes unopened, or a window that never came, leaves nobody else to release
        // the pause; an opened one has passed it on to the rewards window.
        if (gift is not { _opened: true })
            pause?.Invoke();
    }

    public override void make()
    {
        base.make();
        _giftboxAnim.skeleton.Happened += Happened;
        // Off until the intro has ended. tapOpen checks this too, since processInput reaches it
        // without the button.
        _button.Interactable = false;
        _textCanvas.Alpha = 0;
        _textTransform.DOGrowAndShrink(_textGrowShrinkScale);
        // With the default duration the text starts to show after 0.3 seconds and is full at 0.8.
        new Sequence().Owner(this)
            .Append(_giftCanvas.FadeTo(0, AppearTime).From())
            .Join(_giftboxAnim.play("intro"))
            .Join(_textCanvas.FadeTo(1, _textFadeDuration).Delay(AppearTime))
            .Append(() =>
            {
                _button.Interactable = true;
                _giftboxAnim.skeleton.Play("ready", loop: true);
            });
    }

    public void tapOpen()
    {
        if (_opened || !_button.Interactable)
            return;
        // Set before the animation starts, so that a second tap can't open a second rewards
        // window.
        _opened = true;
        interactabilityPause(0);
        new Sequence().Owner(this)
            .AppendSound("rewards/gift").Append(_giftboxAnim.play("open")).Join(_textCanvas.FadeTo(0, _textFadeDuration))
            .Append(() => ModalItemsReceived.Make(_payout, _pause))
            .AppendInterval(StaysOpen)
            .Append(close);
    }

    protected override void processInput() => tapOpen();

    /// <summary>
    /// The skeleton's animations name the moments at which the particles change, which keeps these
    /// in step with the drawing.
    /// </summary>
    void Happened(string name)
    {
        if (name == "particles_off")
        {
            _sparkleFountain.Stop();
            _spikeyAnim.Active = false;
        }
        else if (name == "burst")
            _confettiBurst.Restart();
    }
}
