using System.Numerics;

namespace Ridar;

/// <summary>A title whose words rise and fall along a curve, each letter a little after the one before it, and appear on the way.</summary>
public sealed class VertexWordAnimationCurve : Component
{
    /// <summary>How far up a letter is at each time; at the last one all is over.</summary>
    [Field] Curve _curveData = Curve.Parse("0 0, 0.25 1, 0.5 -0.25, 0.7 0.1, 0.85 0, 1.6 0");
    [Field] float _curveAmplitudeScale = 10;

    /// <summary>So many letters begin in a second.</summary>
    [Field] float _delayBetweenLetters = 8;
    [Field] float _speed = 1;

    /// <summary>The time on its curve at which a letter takes its own colours, or gives them back on the way out.</summary>
    [Field] float _changeColorLetterThreshold;
    [Field] float _reverseChangeColorLetterThreshold = 0.5f;
    [Field] Color _colorStart = Color.White.WithAlpha(0);

    float _time;
    bool _playing, _reverse, _shown;
    Action? _afterAnimation;

    Text Title => field ??= Get<Text>()!;

    public void playAnimation(Action? afterAnimation = null) => Play(false, afterAnimation);

    /// <summary>The letters move once more and are gone.</summary>
    public void playReverseAnimation(Action? afterAnimation = null) => Play(true, afterAnimation);

    /// <summary>As it was before it appeared.</summary>
    public void resetTextColor() => ShowAll(false);

    void Play(bool reverse, Action? afterAnimation)
    {
        (_time, _reverse, _playing, _afterAnimation) = (0, reverse, true, afterAnimation);
        Move();
    }

    protected override void OnCreate()
    {
        ShowAll(false);
        Title.Arranged += Keep;
    }

    protected override void OnDestroy() => Title.Arranged -= Keep;

    /// <summary>Another string, or a new language, has letters of its own.</summary>
    void Keep()
    {
        if (!_playing)
            ShowAll(_shown);
    }

    protected override void Update()
    {
        if (_playing)
            Move();
    }

    void Move()
    {
        foreach (TextPart word in Title.Words)
        {
            for (int i = word.First, end = EndOf(word); i < end; i++)
            {
                float time = _time - (i - word.First) / _delayBetweenLetters;
                ref CharacterLook look = ref Title.Look(i);
                look.Offset = new(0, At(time) * _curveAmplitudeScale);
                Show(ref look, _reverse ? time <= _reverseChangeColorLetterThreshold : time > _changeColorLetterThreshold);
            }
            _time += Clock.Delta * _speed;
        }
        if (_time < _curveData.End && Title.Words.Count > 0)
            return;
        _playing = false;
        ShowAll(!_reverse);
        Action? after = _afterAnimation;
        _afterAnimation = null;
        after?.Invoke();
    }

    /// <summary>Before its beginning the curve repeats.</summary>
    float At(float time) => _curveData.At(time >= _curveData.Start ? time : _curveData.End + (time - _curveData.Start) % (_curveData.End - _curveData.Start));

    /// <summary>Signs that follow a word belong to it.</summary>
    int EndOf(TextPart word)
    {
        int end = word.End;
        while (end < Title.CharacterCount && Title.Character(end) is [var sign] && char.IsPunctuation(sign))
            end++;
        return end;
    }

    void ShowAll(bool shown)
    {
        _shown = shown;
        for (int i = 0; i < Title.CharacterCount; i++)
        {
            ref CharacterLook look = ref Title.Look(i);
            look.Offset = Vector2.Zero;
            Show(ref look, shown);
        }
    }

    void Show(ref CharacterLook look, bool shown)
    {
        look.Color = shown ? null : _colorStart.WithAlpha(1);
        look.Alpha = shown ? 1 : _colorStart.A;
    }
}
