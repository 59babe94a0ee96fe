using System.Globalization;

namespace Engine;

/// <summary>
/// A string that is being written: where the caret stands and what is selected. Places count characters as a reader
/// sees them, so an emoji is passed or deleted as a whole.
/// </summary>
sealed class Writing
{
    readonly Stack<(string Value, int Caret)> _past = new(), _undone = new();
    int[] _starts = [];

    /// <summary>Where the last letter was typed: the next one there belongs to the same step back.</summary>
    int _typedTo = -1;

    public string Value { get; private set; } = "";

    public int Count => _starts.Length;

    /// <summary>From 0, before the first character, to <see cref="Count"/>.</summary>
    public int Caret { get; private set; }

    /// <summary>The other end of the selection; where the caret is when nothing is selected.</summary>
    public int Anchor { get; private set; }

    public int First => Math.Min(Caret, Anchor);
    public int End => Math.Max(Caret, Anchor);
    public string Selected => Value[StartOf(First)..StartOf(End)];

    /// <summary>Another text, from which no way leads back to the one before.</summary>
    public void Begin(string value)
    {
        _past.Clear();
        _undone.Clear();
        _typedTo = -1;
        Set(value);
    }

    void Set(string value)
    {
        Value = value;
        _starts = StringInfo.ParseCombiningCharacters(value);
        Caret = Anchor = Count;
    }

    public void Move(int to, bool select = false)
    {
        Caret = Math.Clamp(to, 0, Count);
        if (!select)
            Anchor = Caret;
    }

    public void Select(int first, int end)
    {
        Move(first);
        Move(end, select: true);
    }

    /// <summary>Puts text in place of what is selected, as much as there is room for. Lengths are those of the string; 0 has no end.</summary>
    public void Insert(string text, int maxLength)
    {
        int start = StartOf(First), end = StartOf(End);
        if (maxLength > 0)
            text = Cut(text, maxLength - (Value.Length - (end - start)));
        string rest = Value[end..], value = Value[..start] + text + rest;
        if (value == Value)
            return;
        bool isLetter = text.Length == 1 && !char.IsWhiteSpace(text[0]);
        if (!isLetter || start != end || Caret != _typedTo)
            _past.Push((Value, End));
        _undone.Clear();
        Set(value);
        // Counted from the end, since a sign can merge with the one before it.
        Move(Array.BinarySearch(_starts, Value.Length - rest.Length) is >= 0 and var at ? at : Count);
        _typedTo = isLetter ? Caret : -1;
    }

    public void Undo() => Go(_past, _undone);

    public void Redo() => Go(_undone, _past);

    void Go(Stack<(string Value, int Caret)> to, Stack<(string Value, int Caret)> from)
    {
        if (!to.TryPop(out (string Value, int Caret) moment))
            return;
        from.Push((Value, Caret));
        _typedTo = -1;
        Set(moment.Value);
        Move(moment.Caret);
    }

    /// <summary>The word that a character belongs to, or else just that character.</summary>
    public void SelectWord(int character)
    {
        int first = Math.Clamp(character, 0, Math.Max(0, Count - 1)), end = Math.Min(first + 1, Count);
        if (first < end && IsInWord(first))
            (first, end) = (WordBefore(end), WordAfter(first));
        Select(first, end);
    }

    /// <summary>Deletes what is selected, or else from the caret to that place.</summary>
    public void Delete(int to)
    {
        if (First == End)
            Move(to, select: true);
        Insert("", 0);
    }

    public int WordBefore(int at)
    {
        while (at > 0 && !IsInWord(at - 1))
            at--;
        while (at > 0 && IsInWord(at - 1))
            at--;
        return at;
    }

    public int WordAfter(int at)
    {
        while (at < Count && !IsInWord(at))
            at++;
        while (at < Count && IsInWord(at))
            at++;
        return at;
    }

    bool IsInWord(int character) => char.IsLetterOrDigit(Value, _starts[character]) || Value[_starts[character]] is '\'' or '’';

    int StartOf(int character) => character < Count ? _starts[character] : Value.Length;

    static string Cut(string text, int length)
    {
        if (text.Length <= length)
            return text;
        int end = 0;
        while (end + StringInfo.GetNextTextElementLength(text.AsSpan(end)) is var next && next <= length)
            end = next;
        return text[..end];
    }
}
