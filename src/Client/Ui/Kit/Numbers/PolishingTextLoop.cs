namespace Ridar;

/// <summary>Shows one text after another, each for its time.</summary>
public sealed class PolishingTextLoop : Component
{
    [Field] Text _text;

    /// <summary>None comes again before all have been seen.</summary>
    [Field] bool _randomOrder;

    /// <summary>How many are shown; below 0 it goes on for ever.</summary>
    [Field] int _loops = -1;
    [Field] float _duration = 1;

    IReadOnlyList<string> _textList = [];
    Bag<string>? _randomTextList;
    int _repeatCount;
    Sequence _next;

    public void setText(IReadOnlyList<string> texts, int loops, float duration, bool randomOrder)
    {
        (_textList, _loops, _duration, _randomOrder) = (texts, loops, duration, randomOrder);
        _randomTextList = randomOrder ? new(texts) : null;
    }

    /// <summary>Shows the next text, and from then on one after the other.</summary>
    public void loopText()
    {
        _next.Kill();
        if (!Exists(_text) || _textList.Count == 0 || _loops >= 0 && _repeatCount >= _loops)
            return;
        _repeatCount++;
        _text.SetTextProperties(getNextText());
        _next = new Sequence().AppendInterval(_duration).Append(loopText).Owner(this);
    }

    public string getNextText() => _randomTextList?.Pick() ?? _textList[_repeatCount % _textList.Count];
}
