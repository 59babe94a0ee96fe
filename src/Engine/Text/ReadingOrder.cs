namespace Engine;

/// <summary>
/// The order in which the letters of a line are seen where some are read from right to left, as those of Arabic and Hebrew. Numbers and words of
/// other scripts keep their own direction among them.
/// </summary>
static class ReadingOrder
{
    enum Way : byte { Open, Right, Left, Number }

    static readonly List<Way> _ways = [];
    static readonly List<int> _order = [];

    /// <summary>Whether a letter is read from right to left.</summary>
    public static bool IsBackwards(char c) => c >= '\u0590' &&
        c is <= '\u08ff' or >= '\ufb1d' and <= '\ufdff' or >= '\ufe70' and <= '\ufefe' or '\ud802' or '\ud803' or '\ud83a' or '\ud83b' && !char.IsDigit(c);

    /// <summary>The letters of a line from left to right, counted from its first. The list is the same at every call.</summary>
    /// <param name="isBackwards">The whole text is one that is read from right to left.</param>
    public static List<int> Of(ReadOnlySpan<Letter> line, ReadOnlySpan<char> text, bool isBackwards)
    {
        _ways.Clear();
        _order.Clear();
        Way own = isBackwards ? Way.Left : Way.Right, last = own;
        for (int i = 0; i < line.Length; i++)
        {
            Way way = WayOf(line[i], text);
            if (way == Way.Number && last == Way.Right)
                way = Way.Right;
            else if (way is Way.Left or Way.Right)
                last = way;
            _ways.Add(way);
            _order.Add(i);
        }
        for (int first = 0, end; first < line.Length; first = end)
        {
            for (end = first + 1; end < line.Length && _ways[first] == Way.Open && _ways[end] == Way.Open;)
                end++;
            if (_ways[first] != Way.Open)
                continue;
            // Signs and spaces go with the letters around them, or else with the whole text.
            bool before = first == 0 ? isBackwards : _ways[first - 1] != Way.Right, after = end == line.Length ? isBackwards : _ways[end] != Way.Right;
            for (int i = first; i < end; i++)
                _ways[i] = before != after ? own : before ? Way.Left : Way.Right;
        }
        if (isBackwards)
        {
            _order.Reverse();
            _ways.Reverse();
            Turn(static way => way != Way.Left);
        }
        else
        {
            Turn(static way => way != Way.Right);
            Turn(static way => way == Way.Number);
        }
        return _order;
    }

    static Way WayOf(in Letter letter, ReadOnlySpan<char> text) =>
        letter.Is(LetterKind.Backwards) ? Way.Left
        : char.IsDigit(text[letter.Start]) ? Way.Number
        : char.IsLetter(text[letter.Start]) ? Way.Right
        : Way.Open;

    /// <summary>Turns all stretches of such letters around.</summary>
    static void Turn(Predicate<Way> which)
    {
        for (int first = 0, end; first < _order.Count; first = end)
        {
            for (end = first; end < _order.Count && which(_ways[end]);)
                end++;
            _order.Reverse(first, end - first);
            _ways.Reverse(first, end - first);
            end = Math.Max(end, first + 1);
        }
    }
}
