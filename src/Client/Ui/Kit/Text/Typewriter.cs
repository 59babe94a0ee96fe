namespace Ridar;

/// <summary>Types a text letter by letter, with a breath after each sentence. A tap shows the rest at once.</summary>
public sealed class Typewriter : Component
{
    const string Punctuation = "!,-.:;?";
    const float ToReadLetter = 0.03f;

    [Field] Text _textBox;
    [Field] float _charactersPerSecond = 50;
    [Field] float _punctuationDelayTime = 0.3f;

    /// <summary>Heard over and over while it types.</summary>
    [Field] Sound? _typingSound;
    [Field] bool _playSoundOnTyping = true;
    [Field] float _fadeDurationOnStop = 0.25f;
    [Field] bool _skipDisabled;

    int _currentVisibleCharacterIndex;
    float _left;
    bool _typing, _soundPlaying;

    public event Action? OnTextRevealStarted;

    /// <summary>All is there, and was for a moment; or somebody didn't want to wait for it.</summary>
    public event Action? OnCompleteTextRevealed;

    public Text textBox => _textBox;

    /// <summary>There are letters to come.</summary>
    public bool isTyping => _typing && _textBox.VisibleCharacters < _textBox.CharacterCount;

    /// <summary>Players have tapped it to its end.</summary>
    public bool wasSkipped { get; private set; }

    /// <summary>Seconds for which a whole text stands before it counts as read, without those that its length takes.</summary>
    public static float autoSkipTime => Helpers.settingFloat("typewriter_auto_skip", 1);

    /// <summary>Seconds that this text needs to be read once it stands.</summary>
    public float readingTime => autoSkipTime + lengthTime;

    /// <summary>The longer a text, the longer it takes.</summary>
    public float lengthTime => _textBox.CharacterCount * ToReadLetter;

    /// <summary>Types what the text says now, from its first letter.</summary>
    public void typeOutText()
    {
        StopSound();
        hideText();
        wasSkipped = false;
        _currentVisibleCharacterIndex = 0;
        _left = 0;
        _typing = Object.IsLive;
        if (_typing)
            OnTextRevealStarted?.Invoke();
    }

    public void hideText() => _textBox.VisibleCharacters = 0;

    public void showText() => _textBox.VisibleCharacters = int.MaxValue;

    /// <summary>Shows the rest, and tells so. Does nothing when nothing is being typed.</summary>
    public void skip()
    {
        if (!_typing)
            return;
        wasSkipped = true;
        triggerCompleteWithoutFinishingType();
    }

    public void triggerCompleteWithoutFinishingType()
    {
        _typing = false;
        StopSound();
        showText();
        OnCompleteTextRevealed?.Invoke();
    }

    public void setDisableSound(bool disable)
    {
        if (disable)
            StopSound();
        _playSoundOnTyping = !disable;
    }

    public void setSkipDisabled(bool disabled) => _skipDisabled = disabled;

    protected override void Update()
    {
        if (!_typing)
            return;
        if (!_skipDisabled && IsTapped())
        {
            skip();
            return;
        }
        _left -= Clock.Delta;
        while (_typing && _left <= 1e-4f)
            Next();
    }

    static bool IsTapped()
    {
        foreach (Pointer pointer in Input.Pointers)
            if (pointer.WentDown)
                return true;
        return false;
    }

    /// <summary>Shows one letter more, or has shown them all for long enough.</summary>
    void Next()
    {
        int index = _currentVisibleCharacterIndex++, last = _textBox.CharacterCount - 1;
        if (index > last && index > 0)
        {
            triggerCompleteWithoutFinishingType();
            return;
        }
        _textBox.VisibleCharacters = index + 1;
        if (index >= last)
        {
            StopSound();
            _left += readingTime;
        }
        else if (EndsPart(index))
        {
            StopSound();
            _left += _punctuationDelayTime;
        }
        else
        {
            StartSound();
            _left += _charactersPerSecond > 0 ? 1 / _charactersPerSecond : 0;
        }
    }

    bool EndsPart(int index) => _textBox.Character(index) is [var sign] && Punctuation.Contains(sign)
        && _textBox.Character(index + 1) is [var next, ..] && char.IsWhiteSpace(next);

    void StartSound()
    {
        if (_soundPlaying || !_playSoundOnTyping || _typingSound == null)
            return;
        _soundPlaying = true;
        SoundPlayer.PlayLoopingSoundClip(_typingSound);
    }

    void StopSound()
    {
        if (_soundPlaying)
            SoundPlayer.StopSound(_typingSound!, _fadeDurationOnStop);
        _soundPlaying = false;
    }

    protected override void OnDisable()
    {
        _typing = false;
        StopSound();
    }
}
