/*
 * Runs through three states: waiting with the text hidden, typing, and idle with all of it shown.
 * Play starts the round, a delayed sequence moves it on to typing, and StateTyping counts time
 * until the last letter is out.
 */
namespace Ridar;

/// <summary>Types a text that it is given, after a moment, and then calls back. Data can give it one too.</summary>
public sealed class Teletype : MonoStateMachine, ITieInReceiver
{
    [Field] float charactersPerSecond = 50;

    /// <summary>Types what the template says there.</summary>
    [Field] bool autoPlay;
    [Field] float autoPlayDelay, regularPlayDelay;
    [Field] Text? _text;

    Sequence _waiting;

    public Text text => _text ??= Get<Text>()!;
    public bool isTyping => state is StateTyping;
    public bool isIdle => state is StateIdle;

    public void play(string text, Action? callback = null) => Play(text, callback, regularPlayDelay);

    public void process(object? value) => play(Values.Text(value));

    /// <summary>Shows the rest, and calls nobody.</summary>
    public void endNow()
    {
        // During the delay this does nothing, and typing still starts after it.
        if (isTyping)
            toState<StateIdle>();
    }

    void Play(string value, Action? callback, float delay)
    {
        // Drops a start that is still pending, or the earlier call would begin typing the new text
        // with its own callback.
        _waiting.Kill();
        text.SetTextProperties(value);
        text.VisibleCharacters = 0;
        toState<StateWaiting>();
        _waiting = new Sequence().Owner(this).AppendInterval(delay).Append(() => toState<StateTyping>()!.callback = callback);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (autoPlay)
            Play(text.Value, null, autoPlayDelay);
        else
            toState<StateIdle>();
    }

    public sealed class StateIdle : MonoState<Teletype>
    {
        public override void enter(Map? parameters = null) => _m.text.VisibleCharacters = int.MaxValue;
    }

    public sealed class StateWaiting : MonoState<Teletype>;

    public sealed class StateTyping : MonoState<Teletype>
    {
        float _delta;

        public Action? callback { get; set; }

        public override void frameUpdate()
        {
            _delta += Clock.Delta;
            // At 50 a second, 0.1 seconds show 5 letters; the small addition keeps a sum just
            // below 5 from showing 4. An empty text is done in its first frame.
            _m.text.VisibleCharacters = (int)(_delta * _m.charactersPerSecond + 1e-3f);
            if (_m.text.VisibleCharacters < _m.text.CharacterCount)
                return;
            // Idle comes before the callback, which may call play again: the other way round, idle
            // would end that new round and show its text whole.
            _m.toState<StateIdle>();
            callback?.Invoke();
        }
    }
}
