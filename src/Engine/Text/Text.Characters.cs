using System.Numerics;
using SkiaSharp;

namespace Engine;

// Where the characters are, and what animations do to them one by one. A character is what a reader takes for one: an
// emoji or a letter with its accents counts once, as do spaces, line breaks and sprites.
public sealed partial class Text
{
    CharacterLook[] _looks = [];

    /// <summary>After the text was laid out anew, before it is drawn.</summary>
    public event Action? Arranged;

    /// <summary>Grows whenever the text is laid out anew.</summary>
    public int Version { get; private set; }

    /// <summary>How many characters are shown; all keep their places.</summary>
    [Field] public int VisibleCharacters { get; set; } = int.MaxValue;

    public int CharacterCount
    {
        get
        {
            ShapeOnly();
            return _letters.Count;
        }
    }

    /// <summary>The string without its tags, which a sprite is one sign of.</summary>
    public ReadOnlySpan<char> Plain
    {
        get
        {
            ShapeOnly();
            return _letters.Plain;
        }
    }

    /// <summary>Words without the white space and punctuation around them.</summary>
    public IReadOnlyList<TextPart> Words
    {
        get
        {
            ShapeOnly();
            return _letters.Words;
        }
    }

    public int LineCount
    {
        get
        {
            Arrange();
            return _lines.All.Length;
        }
    }

    public TextPart Line(int index)
    {
        Arrange();
        return new(_lines.All[index].First, _lines.All[index].End);
    }

    /// <summary>Whether its reading begins on the right.</summary>
    public bool IsFromRight
    {
        get
        {
            ShapeOnly();
            return _letters.IsBackwards;
        }
    }

    /// <summary>What a character is written as.</summary>
    public ReadOnlySpan<char> Character(int index)
    {
        ShapeOnly();
        return _letters.Plain.Slice(_letters.All[index].Start, _letters.All[index].Length);
    }

    /// <summary>Where a character stands in the object's own space, before its look moves it.</summary>
    public Rect RectOf(int character)
    {
        Arrange();
        return ToLocal(_lines.PlaceOf(character));
    }

    /// <summary>From where a character is read, in the object's own space: its left edge, or the right one in Arabic and its like.</summary>
    public float StartOf(int character)
    {
        Rect place = RectOf(character);
        bool isBackwards = _letters.All[character].Is(LetterKind.Backwards) || _letters.IsBackwards && !char.IsLetterOrDigit(Character(character)[0]);
        return isBackwards ? place.Right : place.Left;
    }

    /// <summary>The height of a character's baseline in the object's own space.</summary>
    public float BaselineOf(int character)
    {
        Arrange();
        int line = Math.Max(0, _letters.All[character].Line);
        return Object.Rect.Top - _lines.All[line].Baseline;
    }

    /// <summary>The rectangle around all lines, in the object's own space.</summary>
    public Rect Bounds
    {
        get
        {
            Arrange();
            return ToLocal(_lines.Bounds);
        }
    }

    /// <summary>The size in use, between the smallest and the largest that are allowed.</summary>
    public float ShownSize
    {
        get
        {
            Arrange();
            return _lines.Size;
        }
    }

    /// <summary>Whether some of it had no room and is left out.</summary>
    public bool IsCut
    {
        get
        {
            Arrange();
            return _lines.IsCut;
        }
    }

    /// <summary>What may be changed of one character. That lasts until the string changes.</summary>
    public ref CharacterLook Look(int character)
    {
        ShapeOnly();
        if (_looks.Length != _letters.Count)
        {
            _looks = new CharacterLook[_letters.Count];
            ResetLooks();
        }
        return ref _looks[character];
    }

    public void ResetLooks() => Array.Fill(_looks, CharacterLook.Plain);

    /// <summary>What the link under a world point is called, or null.</summary>
    public string? LinkAt(Vector2 point)
    {
        Arrange();
        Vector2 at = Object.ToLocal(point);
        for (int i = 0; i < _letters.Count; i++)
            if (_letters.StyleOf(i).Link is { } link && RectOf(i).Contains(at))
                return link;
        return null;
    }

    internal Span<CharacterLook> Looks => _looks;

    void ShapeOnly()
    {
        if (_state == State.New)
            Shape();
    }

    Rect ToLocal(SKRect place) => new(Object.Rect.Left + place.Left, Object.Rect.Top - place.Bottom, place.Width, place.Height);
}
