/*
 * Opens ModalPickEmoji for a neighbouring text field, except on Android and iOS, and cleans that
 * field's text at each change. Start finds the field below the parent and enters the closed state.
 * A tap leads to the opened state, which keeps the button off until the window's onClose leads
 * back.
 */
namespace Ridar;

/// <summary>The button beside a text field that opens the emoji, where the keyboard has none. It also keeps halves of characters out of the field.</summary>
public sealed class EmojiPlacer : MonoStateMachine
{
    [Field] Button _button;

    TextField _input = null!;

    public void tapEmoji()
    {
        if (state is StateModalClosed)
            toState<StateModalOpened>();
    }

    protected override void Start()
    {
        if (Config.HardwarePlatform is PublishingEngine.HardwarePlatform.Android or PublishingEngine.HardwarePlatform.iOS)
        {
            // No state is entered on these platforms, so tapEmoji has no effect.
            Object.Active = false;
            return;
        }
        _input = Object.Parent!.GetBelow<TextField>()!;
        _input.Changed += Clean;
        toState<StateModalClosed>();
    }

    void Clean(string text)
    {
        // Characters beyond the first 65536 take two UTF-16 units, a high and then a low
        // surrogate. Each is kept only beside its partner: D83D DE00 stays whole, while "a"
        // followed by a lone D83D becomes "a".
        string whole = string.Concat(text.Where((c, i) => char.IsHighSurrogate(c)
            ? i + 1 < text.Length && char.IsLowSurrogate(text[i + 1])
            : !char.IsLowSurrogate(c) || i > 0 && char.IsHighSurrogate(text[i - 1])));
        // Assigned only on a difference, so a Changed raised by the assignment itself finds whole
        // text and ends there.
        if (whole != text)
            _input.Value = whole;
    }

    sealed class StateModalClosed : MonoState<EmojiPlacer>
    {
        public override void enter(Map? parameters = null) => _m._button.Interactable = true;
    }

    sealed class StateModalOpened : MonoState<EmojiPlacer>
    {
        ModalPickEmoji? _modal;

        public override void enter(Map? parameters = null)
        {
            _m._button.Interactable = false;
            ModalPickEmoji.Make(_m._input, modal =>
            {
                _modal = modal;
                modal.onClose += Closed;
            });
        }

        public override void exit()
        {
            base.exit();
            if (_modal != null)
                _modal.onClose -= Closed;
        }

        void Closed() => toState<StateModalClosed>();
    }
}
