using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Engine;

/// <summary>
/// Lets the player write. The text's parent is the window that it is seen through, and usually has a mask; the text
/// fills it, and moves in it so that the caret is seen.
/// </summary>
public sealed class TextField : Control, IPointerClick, IPointerDrag, IKeyboard
{
    /// <summary>Follows the text without being seen, so that every place of the caret is before some character.</summary>
    const string End = "\u200b";

    const double DoubleClick = 0.35;

    readonly Writing _writing = new();
    TextMarks? _marks;
    Vector2 _shift;
    double _clickedAt = double.NegativeInfinity;
    bool _focused;

    /// <summary>The player has changed the text, or the code has.</summary>
    public event Action<string>? Changed;

    /// <summary>Enter, in a field of one line.</summary>
    public event Action<string>? Submitted;

    /// <summary>The player turned to something else.</summary>
    public event Action<string>? Ended;

    [Field, AllowNull] public Text Text { get; set; } = null!;

    /// <summary>Seen while nothing is written.</summary>
    [Field] public SceneObject? Placeholder { get; set; }

    /// <summary>The most that fits, as the length of the string; 0 for no end.</summary>
    [Field] public int MaxLength { get; set; }

    [Field] public bool IsPassword { get; set; }

    [Field] public bool HasManyLines { get; set; }

    [Field] public Color SelectionColor { get; set; } = new(0.35f, 0.66f, 1, 0.45f);

    /// <summary>What is written. Setting it moves the caret to its end.</summary>
    [Field]
    public string Value
    {
        get => _writing.Value;
        set
        {
            if (value == _writing.Value)
                return;
            _writing.Begin(value);
            Show();
            if (IsRunning)
                Changed?.Invoke(value);
        }
    }

    public bool IsFocused => _focused;

    /// <summary>The objects "window/text" and "window/placeholder".</summary>
    public override void FillDefaults()
    {
        base.FillDefaults();
        Text ??= Object.Find("window/text")?.Get<Text>()!;
        Placeholder ??= Object.Find("window/placeholder");
    }

    /// <summary>Takes the keyboard, with the caret at the end.</summary>
    public void Focus()
    {
        Input.Focus = Object;
        MoveTo(_writing.Count);
    }

    public void SelectAll()
    {
        _writing.Select(0, _writing.Count);
        ShowCaret();
    }

    public void OnPointerClick(Pointer pointer)
    {
        if (!Heeds(pointer))
            return;
        bool again = Clock.Real - _clickedAt < DoubleClick;
        Input.Focus = Object;
        if (again)
            _writing.SelectWord(CharacterAt(pointer.Position, isUnder: true));
        else
            _writing.Move(CharacterAt(pointer.Position));
        ShowCaret();
        _clickedAt = Clock.Real;
    }

    /// <summary>Selects along the line, and leaves a list around the field the drags across it.</summary>
    public bool TakesDrag(Pointer pointer)
    {
        Vector2 way = Vector2.Abs(pointer.Position - pointer.PressedAt);
        return Heeds(pointer) && (way.X > way.Y || HasManyLines && _focused);
    }

    public void OnDragBegin(Pointer pointer)
    {
        Input.Focus = Object;
        _writing.Move(CharacterAt(pointer.PressedAt));
    }

    public void OnDrag(Pointer pointer) => MoveTo(CharacterAt(pointer.Position), select: true);

    void IKeyboard.OnFocus(bool has)
    {
        _focused = has;
        IsSelected = has;
        if (_marks != null)
            _marks.Enabled = has;
        if (has)
        {
            Rect place = Object.WorldRect;
            Vector2 topLeft = Screen.ToPixels(new(place.Left, place.Top));
            Input.Host?.BeginWriting(new(topLeft, place.Size * Screen.Scale));
            ShowCaret();
            return;
        }
        Input.Host?.EndWriting();
        Arrange();
        Ended?.Invoke(Value);
    }

    void IKeyboard.OnWrite(string text) => Insert(text);

    bool IKeyboard.OnKey(KeyPress key)
    {
        int caret = _writing.Caret;
        switch (key.Key)
        {
            case Key.Escape:
                Input.Focus = null;
                break;
            case Key.Enter when HasManyLines && !key.Control:
                Insert("\n");
                break;
            case Key.Enter:
                Submitted?.Invoke(Value);
                break;
            case Key.Left when _writing.First < _writing.End && !key.Shift:
                MoveTo(_writing.First);
                break;
            case Key.Right when _writing.First < _writing.End && !key.Shift:
                MoveTo(_writing.End);
                break;
            case Key.Left:
                MoveTo(key.Control ? _writing.WordBefore(caret) : caret - 1, key.Shift);
                break;
            case Key.Right:
                MoveTo(key.Control ? _writing.WordAfter(caret) : caret + 1, key.Shift);
                break;
            case Key.Up or Key.Down when HasManyLines:
                Rect place = Text.RectOf(caret);
                float way = key.Key == Key.Up ? place.Height : -place.Height;
                MoveTo(CharacterAt(Text.Object.ToWorld(new(Text.StartOf(caret), place.Center.Y + way))), key.Shift);
                break;
            case Key.Home or Key.Up:
                MoveTo(HasManyLines && !key.Control ? LineOf(caret).First : 0, key.Shift);
                break;
            case Key.End or Key.Down:
                MoveTo(HasManyLines && !key.Control ? LastIn(LineOf(caret)) : _writing.Count, key.Shift);
                break;
            case Key.Backspace:
                Delete(key.Control ? _writing.WordBefore(caret) : caret - 1);
                break;
            case Key.Delete:
                Delete(key.Control ? _writing.WordAfter(caret) : caret + 1);
                break;
            case Key.A when key.Control:
                SelectAll();
                break;
            case Key.C or Key.X when key.Control && _writing.First < _writing.End && !IsPassword:
                Clipboard = _writing.Selected;
                if (key.Key == Key.X)
                    Delete(caret);
                break;
            case Key.V when key.Control:
                Insert(Clipboard);
                break;
            case Key.Z or Key.Y when key.Control:
                Edit(key.Key == Key.Y || key.Shift ? _writing.Redo : _writing.Undo);
                break;
            case Key.Tab:
                return false;
            default:
                return key.Key is < Key.F1 or > Key.F12; // letters arrive as text
        }
        return true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Text?.Object.Parent == null)
            throw new InvalidOperationException("A text field needs its Text, which hangs in the window that it is seen through. Set it while adding the field.");
        Text.Tags = false;
        Text.Wraps = HasManyLines;
        Text.Mirrors = true;
        Text.Padding = Text.Padding with { Right = Text.Padding.Right + TextMarks.CaretWidth }; // it stands right of where a text from right to left begins
        _marks = Text.Object.GetOrAdd<TextMarks>();
        _marks.Follow(Text, _writing, SelectionColor);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Show();
    }

    protected override void ShowState(bool atOnce)
    {
        base.ShowState(atOnce);
        if (State == ControlState.Disabled && _focused)
            Input.Focus = null;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (!_focused)
            return;
        _focused = IsSelected = false;
        _marks!.Enabled = false;
        if (Input.Focus == Object)
            Input.Focus = null;
        Input.Host?.EndWriting();
    }

    protected override void OnResize() => Arrange();

    static string Clipboard
    {
        get => Input.Host?.Clipboard ?? "";
        set
        {
            Input.Host?.Clipboard = value;
        }
    }

    void Insert(string text)
    {
        if (text.Length > 0)
            Edit(() => _writing.Insert(Writable(text), MaxLength));
    }

    void Delete(int to) => Edit(() => _writing.Delete(to));

    void Edit(Action change)
    {
        string before = Value;
        change();
        if (Value == before)
            return;
        Show();
        Changed?.Invoke(Value);
    }

    /// <summary>Without what cannot be written here, such as the line breaks of a pasted text.</summary>
    string Writable(string text)
    {
        text = text.ReplaceLineEndings(HasManyLines ? "\n" : " ");
        return string.Concat(text.Where(c => c == '\n' || !char.IsControl(c)));
    }

    void MoveTo(int place, bool select = false)
    {
        _writing.Move(place, select);
        ShowCaret();
    }

    void Show()
    {
        if (!IsRunning)
            return;
        Text.Value = (IsPassword ? new string('•', _writing.Count) : Value) + End;
        if (Exists(Placeholder))
            Placeholder.Active = Value.Length == 0;
        ShowCaret();
    }

    void ShowCaret()
    {
        _clickedAt = double.NegativeInfinity; // what comes between two clicks makes them single ones
        _marks?.Moved();
        Arrange();
    }

    /// <summary>Makes the text as large as it is, and moves it as little as it takes to see the caret, or to its start.</summary>
    void Arrange()
    {
        if (!IsRunning || Text.Object.Parent is not { } window)
            return;
        Vector2 room = window.Size;
        Vector2 size = HasManyLines
            ? Vector2.Max(room, new(room.X, Text.LayoutHeight(room.X).Preferred))
            : Vector2.Max(room, new(Text.LayoutWidth.Preferred, room.Y));
        Text.Object.PlaceInside(-_shift, size);
        if (_focused)
        {
            Rect caret = Text.RectOf(_writing.Caret), all = Text.Object.Rect;
            var at = new Vector2(Text.StartOf(_writing.Caret) - all.Left, all.Top - caret.Top);
            _shift = Vector2.Clamp(_shift, at + new Vector2(TextMarks.CaretWidth, caret.Height) - room, at);
        }
        _shift = _focused ? Vector2.Clamp(_shift, Vector2.Zero, size - room) : new(Text.IsFromRight ? size.X - room.X : 0, 0);
        Text.Object.PlaceInside(-_shift, size);
    }

    /// <summary>The place between two characters that is nearest to a point of the world, or else the character under it.</summary>
    int CharacterAt(Vector2 point, bool isUnder = false)
    {
        Vector2 at = Text.Object.ToLocal(point);
        int line = 0;
        while (line < Text.LineCount - 1 && Text.RectOf(Text.Line(line).First).Bottom > at.Y)
            line++;
        TextPart part = Text.Line(line);
        int nearest = LastIn(part);
        for (int i = nearest - 1; i >= part.First; i--)
            if (isUnder ? Text.RectOf(i).Contains(at with { Y = Text.RectOf(i).Center.Y }) : MathF.Abs(at.X - Text.StartOf(i)) <= MathF.Abs(at.X - Text.StartOf(nearest)))
                nearest = i;
        return nearest;
    }

    TextPart LineOf(int character)
    {
        int line = 0;
        while (Text.Line(line).End <= character)
            line++;
        return Text.Line(line);
    }

    /// <summary>The last place for the caret in a line: before the break that ends it.</summary>
    static int LastIn(TextPart line) => line.End - 1;
}
