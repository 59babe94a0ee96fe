/*
 * Checks typing, focus, clipboard, selection and caret of a text field through simulated keys and
 * taps. Start makes the host and puts a Board in Input.Host, Make builds a field with its window
 * and text, and Type turns a line of key names into presses and writing. Where the caret matters,
 * a test writes a bar and looks for it in the value. Text reaches a field while it has the focus,
 * so tests call Focus or tap before they write.
 */
using System.Numerics;

namespace EngineTests;

public class TextFieldTests
{
    /// <summary>
    /// Records whether a field has asked for writing to begin or end, and keeps the clipboard in
    /// memory, where tests can fill and read it.
    /// </summary>
    sealed class Board : IInputHost
    {
        public bool IsWriting;
        public string Clipboard { get; set; } = "";
        public void BeginWriting(Rect pixels) => IsWriting = true;
        public void EndWriting() => IsWriting = false;
    }

    static TextField Make(float y = 0, Action<TextField>? set = null)
    {
        SceneObject o = Plate.At("field", 0, y, 400, 60), window = new("window", o), text = new("text", window);
        // Leaves a window of 380 by 40 inside the field; long texts are moved within it.
        window.Stretch(10, 10, 10, 10);
        text.Stretch();
        return o.Add<TextField>(f =>
        {
            // The text doesn't catch the pointer, so taps reach the field behind it.
            f.Text = text.Add<Text>(t => (t.Size, t.Align, t.CatchesPointer) = (30, Alignment.Left, false));
            f.Placeholder = new("placeholder", window);
            // Runs last, so a test's settings, such as a value, find the text and the placeholder
            // in place.
            set?.Invoke(f);
        });
    }

    static HeadlessHost Start(out Board board)
    {
        var host = new HeadlessHost();
        Input.Host = board = new();
        return host;
    }

    /// <summary>
    /// Takes words parted by spaces, ^ for control and + for shift. A name in Key is pressed,
    /// anything else is written, and Space is both. Names are matched by case: "^X" presses X with
    /// control, while "a" is written. A word of digits would parse as a key's number, so such words
    /// don't belong here.
    /// </summary>
    static void Type(HeadlessHost host, string keys)
    {
        foreach (string key in keys.Split(' '))
        {
            string name = key.TrimStart('^', '+');
            if (Enum.TryParse(name, out Key known) && known != Key.None)
                host.Press(known, control: key.Contains('^'), shift: key.Contains('+'));
            // A failed parse leaves the default key, which is treated as None and so leads to
            // writing.
            if (known is Key.None or Key.Space)
                host.Write(known is Key.Space ? " " : name);
        }
    }

    /// <summary>
    /// Letters typed in a row are undone together, so one ^Z takes back "a b" and further ones
    /// change nothing; after a space, "c" goes alone. The assigned "hello" is no step to undo,
    /// which is why the second ^Z after a cut has no effect and ^Y cuts again. The joined family
    /// counts as one character for Backspace.
    /// </summary>
    [Theory]
    [InlineData("Left Left y", "hely|lo")]
    [InlineData("Home Delete Delete End Backspace", "ll|")]
    [InlineData("Space two ^Left", "hello |two")]
    [InlineData("Space two ^Backspace", "hello |")]
    [InlineData("+Left +Left a", "hela|")]
    [InlineData("+Left +Left Left Backspace", "he|lo")]
    [InlineData("+Home ^X", "|")]
    [InlineData("a b Space c ^Z", "helloab |")]
    [InlineData("a b ^Z ^Z ^Z", "hello|")]
    [InlineData("a Backspace Backspace ^Z ^Z ^+Z", "hello|")]
    [InlineData("^A ^X ^Z ^Z ^Y", "|")]
    [InlineData("^A ^C Right ^V", "hellohello|")]
    [InlineData("👨‍👩‍👧 é Left Backspace", "hello|é")]
    public void Keys_edit(string keys, string expected)
    {
        using HeadlessHost host = Start(out _);
        TextField field = Make();
        field.Value = "hello";
        field.Focus();
        Type(host, keys);
        // The bar lands at the caret and would replace a selection that was left over.
        host.Write("|");
        Assert.Equal(expected, field.Value);
    }

    [Fact]
    public void Focus_follows_taps_tab_and_escape()
    {
        using HeadlessHost host = Start(out Board board);
        TextField a = Make(100), b = Make(-100);
        List<string> heard = [];
        int backs = 0;
        Input.Back += () => backs++;
        a.Ended += v => heard.Add($"ended {v}");
        a.Submitted += v => heard.Add($"submitted {v}");
        b.Changed += v => heard.Add(v);
        // No field has the focus yet, so this must not turn up in either value.
        host.Write("lost");
        host.Tap(a.Object);
        Assert.True(a.IsFocused && board.IsWriting);
        host.Write("Ann");
        Assert.False(a.Placeholder!.Active);
        host.Press(Key.Enter);
        host.Press(Key.Tab);
        host.Write("B");
        Assert.Equal(["submitted Ann", "ended Ann", "B"], heard);
        host.Press(Key.Escape);
        // The first Escape is used up by leaving the field and isn't heard as Back; the second one
        // is.
        Assert.Equal((false, false, 0), (b.IsFocused, board.IsWriting, backs));
        host.Press(Key.Escape);
        Assert.Equal(1, backs);

        host.Tap(a.Object);
        // Losing the right to interact takes the focus as well, and the text written next goes
        // nowhere.
        a.Interactable = false;
        host.Write("lost");
        Assert.False(a.IsFocused);
        a.Interactable = true;
        host.Tap(a.Object);
        // Switching the object off must also tell the host that writing has ended.
        a.Object.Active = false;
        Assert.False(board.IsWriting);
        host.Write("lost");
        Assert.Equal("Ann", a.Value);
    }

    /// <summary>
    /// The pasted line break becomes one space, and "one two" is cut to 6 characters. After
    /// Backspace 5 are left, and the thumb, which takes two UTF-16 units, would make 7, so it is
    /// left out whole instead of being split.
    /// </summary>
    [Fact]
    public void Only_what_fits_is_written()
    {
        using HeadlessHost host = Start(out Board board);
        TextField field = Make(set: f => f.MaxLength = 6);
        field.Focus();
        board.Clipboard = "one\r\ntwo";
        host.Press(Key.V, control: true);
        Assert.Equal("one tw", field.Value);
        host.Press(Key.Backspace);
        host.Write("👍");
        Assert.Equal("one t", field.Value);
    }

    [Fact]
    public void A_double_click_takes_one_word()
    {
        using HeadlessHost host = Start(out _);
        TextField field = Make();
        field.Value = "one two";
        host.Run(1);
        Rect letter = field.Text.RectOf(2);
        // One unit inside the right edge of the "e", so the taps land at the very end of the word
        // and still have to select "one" without the space.
        Vector2 end = field.Text.Object.ToWorld(new(letter.Right - 1, letter.Center.Y));
        host.Tap(end);
        host.Tap(end);
        host.Write("1");
        Assert.Equal("1 two", field.Value);
    }

    [Fact]
    public void A_password_is_neither_shown_nor_copied()
    {
        using HeadlessHost host = Start(out Board board);
        TextField field = Make(set: f => (f.IsPassword, f.Value) = (true, "secret"));
        field.Focus();
        // Copying must leave the clipboard as it was, while the value keeps the real text and the
        // shown text has one dot for each of its 6 letters.
        Type(host, "^A ^C");
        Assert.Equal(("", "secret"), (board.Clipboard, field.Value));
        Assert.StartsWith("••••••", field.Text.Value);
        Assert.DoesNotContain("secret", field.Text.Value);
    }

    [Fact]
    public void A_long_text_moves_with_the_caret_and_taps_place_it()
    {
        using HeadlessHost host = Start(out _);
        TextField field = Make();
        Rect window = field.Text.Object.Parent!.WorldRect;
        host.Tap(field.Object);
        host.Write(new('w', 60));
        Rect text = field.Text.Object.WorldRect;
        // The caret stands at the end, so the text is moved until its end meets the right edge of
        // the window.
        Assert.Equal(window.Right, text.Right, 0.5);
        Assert.True(text.Width > 1000);
        host.Press(Key.Home);
        Assert.Equal(window.Left, field.Text.Object.WorldRect.Left, 0.5);
        host.Tap(new Vector2(window.Left + 2, 0));
        host.Write("|");
        Assert.StartsWith("|w", field.Value);
        host.Run(1);
        // Selects from the left edge to beyond the right one, and the dash replaces the selection.
        // Of 61 characters 30 to 50 may remain, so 12 to 32 were selected, about what the window
        // shows.
        host.Drag(new Vector2(window.Left, 0), new Vector2(window.Right + 50, 0));
        host.Write("-");
        Assert.InRange(field.Value.Length, 30, 50);
        host.Press(Key.Escape);
        // Leaving the field brings the beginning of the text back into view.
        Assert.Equal(window.Left, field.Text.Object.WorldRect.Left, 0.5);
    }

    /// <summary>
    /// The first character has to stand at the window's right edge whether the text is short, runs
    /// out of the window or wraps, both while writing and after leaving.
    /// </summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(60, false)]
    [InlineData(60, true)]
    public void Hebrew_begins_on_the_right(int words, bool hasManyLines)
    {
        using HeadlessHost host = Start(out _);
        TextField field = Make(set: f => f.HasManyLines = hasManyLines);
        Rect window = field.Text.Object.Parent!.WorldRect;
        host.Tap(field.Object);
        host.Write(string.Join(' ', Enumerable.Repeat("שלום", words)));
        host.Press(Key.Home);
        Assert.Equal(window.Right, Begin(0), 4.0);
        host.Press(Key.Escape);
        Assert.Equal(window.Right, Begin(0), 4.0);

        // StartOf counts within the text object, so the place is converted to the world, where it
        // can be compared with the window.
        float Begin(int character) => field.Text.Object.ToWorld(new(field.Text.StartOf(character), 0)).X;
    }

    /// <summary>
    /// With many lines Enter breaks the line. From the empty third line Up and Home lead to the
    /// start of "second", Up and End to the end of "first", and two steps down back to the last
    /// line.
    /// </summary>
    [Fact]
    public void Lines_are_walked_up_and_down()
    {
        using HeadlessHost host = Start(out _);
        TextField field = Make(set: f => f.HasManyLines = true);
        field.Object.Size = new(400, 300);
        field.Focus();
        Type(host, "first Enter second Enter");
        Assert.Equal("first\nsecond\n", field.Value);
        Type(host, "Up Home > Up End < Down Down .");
        Assert.Equal("first<\n>second\n.", field.Value);
    }
}
