/*
 * Checks how rows, columns, grids and fitters place and size children in a headless host. In the
 * usual course a test builds a panel under the scene root, sets its layout, steps the host so that
 * the layout runs, and compares the string that Places makes of the children's rectangles. Letters
 * plays a text whose height depends on its width, so that wrapping can be worked out by hand. It
 * also counts its measurements in a static field, by which the test of the long list shows that
 * unchanged parts are left alone.
 */
using System.Numerics;

namespace EngineTests;

public class LayoutTests
{
    /// <summary>Ten units wide for each letter, wrapping to lines of 20.</summary>
    sealed class Letters : Component, ILayoutSize
    {
        /// <summary>
        /// Shared by all instances and raised when a width is read, not a height; a test that
        /// relies on it has to set it to 0 first.
        /// </summary>
        public static int Asked;
        int count;
        /// <summary>
        /// Marking the object is what makes the next step measure it again after the count has
        /// changed.
        /// </summary>
        public int Count { get => count; set { count = value; Layout.Mark(Object); } }
        /// <summary>
        /// The least width is one letter, 10, and the preferred one is the whole text on a single
        /// line.
        /// </summary>
        public Extent LayoutWidth { get { Asked++; return new(10, Count * 10); } }
        public Extent LayoutHeight(float width)
        {
            // The width counts as at least 10, one letter, which also keeps a width of 0 from
            // dividing by zero. 15 letters at a width of 80 give 150 / 80 = 1.875, so 2 lines and
            // a height of 40.
            float lines = MathF.Ceiling(Count * 10 / MathF.Max(10, width));
            return new(lines * 20, lines * 20);
        }
    }

    static SceneObject Box(SceneObject parent, float width, float height) => new("box", parent) { Size = new(width, height) };

    static SceneObject Words(SceneObject parent, int count)
    {
        // The 5 by 5 shows up in the expected places wherever a layout doesn't control the size.
        var o = new SceneObject("words", parent) { Size = new(5, 5) };
        o.Add<Letters>().Count = count;
        return o;
    }

    static SceneObject Panel(float width, float height) => new("panel", Scene.Root) { Size = new(width, height) };

    /// <summary>The places of the children as "left top width height", counted from the parent's top left corner.</summary>
    static string Places(SceneObject parent) => string.Join(" | ", parent.Children.Where(c => c.Active).Select(c =>
    {
        // World heights grow upwards, so the child's top is taken from the parent's to count
        // downwards. Rounding to one decimal turns 101.67 into 101.7.
        Rect r = c.WorldRect, p = parent.WorldRect;
        return FormattableString.Invariant($"{r.Left - p.Left:0.#} {p.Top - r.Top:0.#} {r.Width:0.#} {r.Height:0.#}");
    }));

    /// <summary>
    /// The children are 50, 5 and 100 wide, with two gaps of 10 that makes 175 of 300, so centring
    /// begins at 125 / 2 = 62.5. Under width control the preferred 0, 120 and 30 leave 130 of 280.
    /// Without expansion the third takes all of it by its flexible width and gets 160; with
    /// expansion the shares are 1, 1 and 2, giving 32.5, 152.5 and 95. Expansion without control
    /// adds 125 / 3 = 41.7 to each slot and leaves the sizes alone.
    /// </summary>
    public static TheoryData<Action<RowLayout>, string> Rows => new()
    {
        { r => { }, "0 0 50 40 | 60 0 5 5 | 75 0 100 20" },
        { r => r.Align = Alignment.Center, "62.5 30 50 40 | 122.5 47.5 5 5 | 137.5 40 100 20" },
        { r => r.Align = Alignment.BottomRight, "125 60 50 40 | 185 95 5 5 | 200 80 100 20" },
        { r => r.Reverse = true, "125 0 50 40 | 110 0 5 5 | 0 0 100 20" },
        { r => r.Padding = new(10, 20, 30, 40), "10 20 50 40 | 70 20 5 5 | 85 20 100 20" },
        // Boxes have no contents, so under control they are as large as what their layout element asks for.
        { r => r.ControlWidth = r.ControlHeight = true, "0 0 0 0 | 10 0 120 20 | 140 0 160 100" },
        { r => r.ControlWidth = r.ExpandWidth = true, "0 0 32.5 40 | 42.5 0 152.5 5 | 205 0 95 20" },
        { r => r.ExpandWidth = true, "0 0 50 40 | 101.7 0 5 5 | 158.3 0 100 20" },
    };

    /// <summary>
    /// The rows hold delegates, which test discovery can't serialize, so they are enumerated when
    /// the test runs.
    /// </summary>
    [Theory]
    [MemberData(nameof(Rows), DisableDiscoveryEnumeration = true)]
    public void Rows_share_their_room(Action<RowLayout> set, string places)
    {
        using var host = new HeadlessHost();
        SceneObject panel = Panel(300, 100);
        Box(panel, 50, 40);
        Words(panel, 12);
        Box(panel, 100, 20).Add<LayoutElement>(e => (e.PreferredWidth, e.FlexibleWidth, e.FlexibleHeight) = (30, 2, 1));
        // Both end up inactive: they take neither room nor spacing in the row, and Places leaves
        // them out.
        SceneObject ignored = Box(panel, 1, 1), hidden = Box(panel, 70, 70);
        ignored.Add<LayoutElement>().Ignore = true;
        ignored.Active = false;
        hidden.Active = false;
        RowLayout row = panel.Add<RowLayout>();
        row.Spacing = 10;
        set(row);
        host.Step();
        Assert.Equal(places, Places(panel));
    }

    /// <summary>
    /// Widths have to be settled before heights. Padding leaves 80 of the 100, so 15 letters take 2
    /// lines, and the fitter makes the panel 10 + 40 + 30 + 10 = 90 high. With 3 letters one line
    /// is enough and it shrinks to 70. A panel 40 wide leaves 20, where the same 3 letters wrap
    /// again.
    /// </summary>
    [Fact]
    public void Texts_in_a_column_wrap_and_push_down_what_follows()
    {
        using var host = new HeadlessHost();
        SceneObject panel = Panel(100, 10), words = Words(panel, 15);
        Box(panel, 30, 30).Add<LayoutElement>().PreferredHeight = 30;
        panel.Pivot = new(0.5f, 1);
        panel.Add<ColumnLayout>(c => (c.ControlWidth, c.ControlHeight, c.ExpandWidth, c.Padding) = (true, true, true, new(10)));
        panel.Add<ContentFitter>().FitHeight = true;
        host.Step();
        Assert.Equal("10 10 80 40 | 10 50 80 30", Places(panel));
        Assert.Equal(new(100, 90), panel.Size);

        words.Get<Letters>()!.Count = 3;
        host.Step();
        Assert.Equal("10 10 80 20 | 10 30 80 30", Places(panel));
        Assert.Equal(new(100, 70), panel.Size);

        panel.Size = new(40, 70);
        host.Step();
        Assert.Equal("10 10 20 40 | 10 50 20 30", Places(panel));
    }

    /// <summary>
    /// The least widths add up to 20 and the preferred ones to 170, so a room of 100 grants 80 /
    /// 150 of the difference: 10 + 100 * 0.533 = 63.3 and 10 + 50 * 0.533 = 36.7. Both texts then
    /// need 2 lines, and their height of 40 stands although the panel is 20 high.
    /// </summary>
    [Fact]
    public void Too_little_room_squeezes_down_to_the_least_sizes()
    {
        using var host = new HeadlessHost();
        SceneObject panel = Panel(100, 20);
        foreach (int letters in new[] { 11, 6 })
            Words(panel, letters);
        panel.Add<RowLayout>(r => (r.ControlWidth, r.ControlHeight) = (true, true));
        host.Step();
        Assert.Equal("0 0 63.3 40 | 63.3 0 36.7 40", Places(panel));
    }

    /// <summary>
    /// With neither count given, as many columns as fit are used: three cells of 40 with gaps of 10
    /// take 140 of 150. Two columns take 90, so centring starts at 30. Two rows filled downwards
    /// need three columns, 140 by 70, which the last corner pushes to 10 and 40.
    /// </summary>
    [Theory]
    [InlineData(0, 0, false, Alignment.TopLeft, "0 0 40 30 | 50 0 40 30 | 100 0 40 30 | 0 40 40 30 | 50 40 40 30")]
    [InlineData(2, 0, false, Alignment.Center, "30 0 40 30 | 80 0 40 30 | 30 40 40 30 | 80 40 40 30 | 30 80 40 30")]
    [InlineData(0, 2, true, Alignment.BottomRight, "10 40 40 30 | 10 80 40 30 | 60 40 40 30 | 60 80 40 30 | 110 40 40 30")]
    public void Grids_fill_cells(int columns, int rows, bool down, Alignment align, string places)
    {
        using var host = new HeadlessHost();
        SceneObject panel = Panel(150, 110);
        for (int i = 0; i < 5; i++)
            Box(panel, 10, 10);
        panel.Add<GridLayout>(g => (g.Cell, g.Spacing, g.Columns, g.Rows, g.Down, g.Align) = (new(40, 30), new(10), columns, rows, down, align));
        host.Step();
        Assert.Equal(places, Places(panel));
    }

    /// <summary>
    /// Children and gaps grow by one factor. In 210 by 210 a single row of 160 would grow by 1.31,
    /// but two rows of 105 grow by 2, so children become 100 with gaps of 10, and the third is
    /// centred in its row at 55.
    /// </summary>
    [Theory]
    [InlineData(400, 100, "40 0 100 100 | 150 0 100 100 | 260 0 100 100")]
    [InlineData(210, 210, "0 0 100 100 | 110 0 100 100 | 55 110 100 100")]
    [InlineData(105, 105, "0 0 50 50 | 55 0 50 50 | 27.5 55 50 50")]
    public void Children_fill_the_room_in_as_many_rows_as_let_them_be_largest(float width, float height, string places)
    {
        using var host = new HeadlessHost();
        SceneObject panel = Panel(1000, 100);
        for (int i = 0; i < 3; i++)
            Box(panel, 50, 50);
        panel.Add<FillLayout>(f => f.Spacing = new(5));
        // This first pass shows the children 100 large. The sizes expected after the resize still
        // count from their first 50, so one pass must not build on the result of another.
        host.Step();
        panel.Size = new(width, height);
        host.Step();
        Assert.Equal(places, Places(panel));
    }

    [Fact]
    public void Children_that_come_go_move_or_resize_are_made_room_for()
    {
        using var host = new HeadlessHost();
        SceneObject panel = Panel(100, 100), a = Box(panel, 10, 10), b = Box(panel, 20, 10), c = Box(panel, 30, 10);
        panel.Add<RowLayout>();
        host.Step();
        a.Active = false;
        // Sent to the back, c becomes the first child and so stands at the left of b.
        c.MoveToBack();
        host.Step();
        Assert.Equal("0 0 30 10 | 30 0 20 10", Places(panel));
        c.Destroy();
        b.Size = new(50, 20);
        a.Active = true;
        host.Step();
        Assert.Equal("0 0 10 10 | 10 0 50 20", Places(panel));
        Box(panel, 5, 5);
        // Lays out at once, without a step of the host.
        Layout.Now();
        Assert.Equal("0 0 10 10 | 10 0 50 20 | 60 0 5 5", Places(panel));
    }

    /// <summary>
    /// An item is as high as its higher text, 20 while both fit on one line. At 50 letters the two
    /// want 570 of 400, are squeezed to about 349 and 51, and wrap to 2 lines each, so this item
    /// and the whole list grow by 20.
    /// </summary>
    [Fact]
    public void A_long_list_is_laid_out_only_where_it_changed()
    {
        using var host = new HeadlessHost();
        int settled = 0;
        Layout.Settled += () => settled++;
        SceneObject list = Panel(400, 0);
        for (int i = 0; i < 500; i++)
        {
            var item = new SceneObject("item", list);
            Words(item, 5);
            Words(item, 7);
            item.Add<RowLayout>(r => (r.ControlWidth, r.ControlHeight) = (true, true));
        }
        list.Add<ColumnLayout>(c => (c.ControlWidth, c.ControlHeight) = (true, true));
        list.Add<ContentFitter>().FitHeight = true;
        host.Step();
        Assert.Equal((500 * 20, 1), (list.Size.Y, settled));

        // A step in which nothing changed measures no text and doesn't report a settled layout.
        Letters.Asked = 0;
        host.Step();
        Assert.Equal((0, 1), (Letters.Asked, settled));

        list.Children[200].Children[0].Get<Letters>()!.Count = 50;
        host.Step();
        Assert.Equal((500 * 20 + 20, 2), (list.Size.Y, settled));
        // The changed item holds two texts, so 4 allows two readings of each; measuring the whole
        // list would take at least 1000.
        Assert.True(Letters.Asked <= 4, $"{Letters.Asked} texts were measured");
    }

    /// <summary>
    /// Grid cells overrule what the fitters chose, so both children become 50 by 20. A row that
    /// doesn't control sizes keeps them: 30 by 20 for the three letters, and 40 / 2 = 20 for the
    /// height of the box.
    /// </summary>
    [Fact]
    public void Groups_have_the_last_word_over_fitters()
    {
        using var host = new HeadlessHost();
        SceneObject grid = Panel(100, 50), row = Panel(100, 50);
        Words(grid, 3).Add<ContentFitter>(f => f.FitWidth = f.FitHeight = true);
        Box(grid, 10, 10).Add<AspectFitter>();
        grid.Add<GridLayout>().Cell = new(50, 20);
        Words(row, 3).Add<ContentFitter>(f => f.FitWidth = f.FitHeight = true);
        Box(row, 40, 10).Add<AspectFitter>(a => (a.Fit, a.Ratio) = (AspectFit.HeightFromWidth, 2));
        row.Add<RowLayout>();
        host.Step();
        Assert.Equal("0 0 50 20 | 50 0 50 20", Places(grid));
        Assert.Equal("0 0 30 20 | 30 0 40 20", Places(row));
    }

    [Fact]
    public void Sizes_that_depend_on_each_other_are_reported_not_chased()
    {
        using var host = new HeadlessHost();
        SceneObject panel = Panel(100, 100);
        panel.Add<Restless>();
        panel.Add<ContentFitter>().FitWidth = true;
        Assert.Contains("never comes to rest", Assert.Throws<InvalidOperationException>(() => host.Step()).Message);
    }

    sealed class Restless : Component, ILayoutSize
    {
        /// <summary>
        /// Asks for one unit more than it has, so each time the fitter grants the wish there is a
        /// new one and the layout can't settle.
        /// </summary>
        public Extent LayoutWidth => new(0, Object.Size.X + 1);
        public Extent LayoutHeight(float width) => default;
    }

    /// <summary>
    /// In a room of 200 by 300 a ratio of 2 fits inside as 200 by 100, limited by the width; to
    /// cover the room it needs the full height, so 600 by 300.
    /// </summary>
    [Theory]
    [InlineData(AspectFit.Inside, 200, 100)]
    [InlineData(AspectFit.Around, 600, 300)]
    public void Pictures_keep_their_proportions(AspectFit fit, float width, float height)
    {
        using var host = new HeadlessHost();
        SceneObject panel = Panel(50, 50), picture = Box(panel, 10, 10);
        picture.Add<AspectFitter>(a => (a.Fit, a.Ratio) = (fit, 2));
        host.Step();
        panel.Size = new(200, 300);
        host.Step();
        Assert.Equal(new(width, height), picture.Size);
        Assert.Equal(panel.WorldRect.Center, picture.WorldRect.Center);
    }

    [Fact]
    public void The_safe_area_keeps_clear_of_the_notch_and_holds_the_whole_design()
    {
        using var host = new HeadlessHost();
        SceneObject area = Scene.Add("safe");
        area.Add<SafeArea>();
        Screen.Resize(2340, 1080, new(120, 30, 2220, 1050)); // a notch at the left, a bar at the foot
        // Sizes are in design units and become pixels by the scale. 2340 less 120 on both sides is
        // 2100, which keeps the area centred although the notch is on one side; 1080 less 30 is
        // 1050.
        Assert.Equal(new Vector2(2100, 1050), area.Size * Screen.Scale);
        Assert.Equal(0, area.WorldRect.Center.X);
        // 1050 pixels hold 1080 units only if the scale is at most about 0.972, and the width then
        // comes to 2160 units or more.
        Assert.True(area.Size.X >= 1920 && area.Size.Y >= 1080);
    }
}
