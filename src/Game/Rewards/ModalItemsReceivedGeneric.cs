/*
 * Shows one picture with a subtitle and up to two buttons, brought in by an animation. Make passes
 * the content to initialize, which fills the parts and wires the buttons. The override of make
 * notes where title and buttons rest, moves them apart and hides the rest; after WaitTime,
 * animateIn brings everything to those places and ends with Light. Either button runs its action
 * and then animateOut, which fades the window and closes it.
 */
using System.Numerics;

namespace Ridar;

/// <summary>Presents one thing with a few words, and up to two buttons that say what to do about it.</summary>
public sealed class ModalItemsReceivedGeneric : MonoModalAnimated, ILocalized
{
    const float WaitTime = 0.5f, SlideTime = 1, JumpPower = 500, LightTime = 0.2f, OutTime = 0.5f;

    [Field] Text _subtitle;
    [Field] SceneObject _title, _buttons;
    [Field] Group _subtitleGroup;

    /// <summary>Come on when the thing has landed.</summary>
    [Field] List<Group> _godrayGroups = [];
    [Field] List<Particles> _sparticles = [];
    [Field] SceneObject _IconParent;
    [Field] Image _IconImage;
    [Field] Button _checkButton, _dismissButton;
    [Field] Sound? _awardFlourish, _introAnimationSfx;
    [Field] Curve _easeOut = AnimationCurveLibrary.GetCurve(AnimationEase.BounceDiminish2);

    StringLocalized _subtitleContent = new();
    Vector2 _titlePlace, _buttonsPlace;

    /// <param name="iconSprite">What data says of its picture.</param>
    /// <param name="onCheck">Without an action there is no such button.</param>
    public static Task Make(object iconSprite, StringLocalized subtitleContent, Action? onCheck, Action? onDismiss, Action<ModalItemsReceivedGeneric>? initialization = null,
        Action<ModalItemsReceivedGeneric>? afterMake = null, string prefabKey = "modal_items_received_generic") =>
        Make<ModalItemsReceivedGeneric>(modal =>
        {
            // The caller's hook runs before picture, subtitle and buttons are filled in, so it
            // can't count on them yet.
            initialization?.Invoke(modal);
            modal.initialize(iconSprite, subtitleContent, onCheck, onDismiss);
        }, prefabKey, afterMake);

    public void initialize(object iconSprite, StringLocalized subtitleContent, Action? onCheck, Action? onDismiss)
    {
        Held.By(this, MonoShared.PauseUpdates(-1));
        Helpers.SetContent(_IconImage, iconSprite);
        _subtitleContent = subtitleContent;
        updateLanguage();
        // Answer adds a handler and replaces none, so initialize belongs to one call per window;
        // after a second call, one click would run both actions.
        Answer(_checkButton, onCheck);
        Answer(_dismissButton, onDismiss);
    }

    public void updateLanguage() => _subtitle.Value = _subtitleContent.value;

    public override void make()
    {
        base.make();
        (_titlePlace, _buttonsPlace) = (_title.Offset, _buttons.Offset);
        // The resting places are saved just above, before this shift; animateIn would otherwise
        // have nothing to return to. With a canvas 1920 high, the title moves by +960 and the
        // buttons by -960.
        _title.Offset += new Vector2(0, CanvasManager.SizeDelta.Y / 2);
        _buttons.Offset -= new Vector2(0, CanvasManager.SizeDelta.Y / 2);
        _subtitleGroup.Alpha = 0;
        _IconParent.Scale = default;
        foreach (Group rays in _godrayGroups)
            rays.Alpha = 0;
        Helpers.DelayedCallback(this, animateIn, WaitTime);
    }

    void animateIn()
    {
        SoundPlayer.PlaySoundClip(_introAnimationSfx);
        // make left the scale at zero; starting from half lets the icon be seen from the first
        // moment of its jump.
        _IconParent.Scale = new(0.5f);
        // The icon jumps to the place it already has, so it goes up and lands where it was.
        // Whatever is joined shares that one second, and Light comes only after the landing.
        new Sequence().Owner(this)
            .Append(_IconParent.JumpTo(_IconParent.Position, JumpPower, SlideTime).Ease(_easeOut)).Join(_IconParent.ScaleTo(1, SlideTime))
            .Join(_title.OffsetTo(_titlePlace, SlideTime).Ease(Ease.OutCubic)).Join(_buttons.OffsetTo(_buttonsPlace, SlideTime).Ease(Ease.OutCubic))
            .Join(_subtitleGroup.FadeTo(1, SlideTime))
            .Append(Light);
    }

    void Light()
    {
        SoundPlayer.PlaySoundClip(_awardFlourish);
        _IconImage.DOFlashWhite(LightTime);
        foreach (Group rays in _godrayGroups)
            rays.FadeTo(1, LightTime);
        Helpers.PlayParticles(_sparticles);
    }

    void animateOut()
    {
        interactabilityPause(0);
        rootCanvasGroup.FadeTo(0, OutTime).OnComplete(close);
    }

    void Answer(Button button, Action? action)
    {
        // A null action hides its button, so the handler below matters only for a button with an
        // action.
        button.Object.Active = action != null;
        button.Clicked += () =>
        {
            action?.Invoke();
            animateOut();
        };
    }
}
