/*
 * Follows data from a source to the objects that show it. A TieInDataSource answers for a column
 * from its layers, a TieInDispatcher hands the source to the receivers below it, and a
 * TieInReceiver runs its steps on the value and applies the result to its own object. The first
 * test asks a source directly; the others build a template, dispatch a map whose keys are the
 * names of objects, and read what became of these.
 */
using System.Text;

namespace GameTests;

public sealed class BindingTests : IDisposable
{
    readonly HeadlessHost host = new();

    public BindingTests()
    {
        AllFeatures.Begin();
        Scene.Add("Game").Add<CanvasManager>();
    }

    public void Dispose() => host.Dispose();

    static SceneObject Make(string xml) => Template.Load("templates/test.xml", new MemoryStream(Encoding.UTF8.GetBytes($"<template>{xml}</template>"))).Create(Scene.Root);

    [Fact]
    public void The_first_layer_that_has_a_column_decides()
    {
        Design.Table("things", """{"1": {"name": "row", "size": 3, "rarity": "3-5", "flag": "1", "display_content": {"name": "shown", "rarity": "2", "nothing": null}}}""");
        Design.Table("rarities", """{"1": {}, "2": {}, "3": {}}""");
        TypeRow row = TypeSelect.Select("things", 1)!;
        var source = new TieInDataSource(row);
        // What is in display_content goes before the row's own columns: the name is shown, not
        // row, while size is found only in the row. The given default comes back where no layer
        // has the column, and a column that holds null reads as an empty text.
        Assert.Equal(("shown", 3, 7, 2.5f, true, ""), (source.getString("name"), source.getInt("size", 7), source.getInt("none", 7),
            source.getFloat("none", 2.5f), source.getBool("flag"), source.getString("nothing")));
        // The 2 in display_content hides the row's own 3-5, so row 2 of the rarities is found.
        Assert.Equal(2, source.rarity!.id);
        // A value set directly outranks a merged one, even with overwriteExisting, so the name
        // stays mine. The merged size 4 does go before the row's 3.
        source["name"] = "mine";
        source.merge(new() { ["size"] = 4, ["name"] = "theirs" }, overwriteExisting: true);
        Assert.Equal(("mine", 4, true, false), (source.getString("name"), source.getInt("size", 0), source.hasColumn("size"), source.hasColumn("none")));
        // A fresh source on the same row still says shown: neither setting nor merging has written
        // into the row.
        Assert.Equal("shown", new TieInDataSource(row).getString("name"));

        Map data = [];
        var empty = new TieInDataSource();
        // The map is kept and not copied, so a key put into it after the merge is found too.
        empty.merge(data, false);
        data["late"] = 1;
        Assert.Equal(1, empty.getInt("late", 0));
    }

    /// <summary>What a receiver makes of a value, by its steps.</summary>
    [Theory]
    [InlineData("", 12, "12")]
    [InlineData("", 12500, "12,500")]
    [InlineData("<add _operation='DataSourceValue' _prop1='it'/><add _operation='Wrap' _prop1='x'/>", 12500.5, "x12,500.5")]
    [InlineData("<add _operation='DataSourceValue' _prop1='it'/><add _operation='Wrap' _prop1='x' _prop2='!'/>", 12, "x12!")]
    [InlineData("<add _operation='DataSourceValue' _prop1='it'/><add _operation='IntConditional' _prop1='5' _prop2='yes' _prop3='no' _oper1='GreaterThanOrEqual'/>", 7, "yes")]
    [InlineData("<add _operation='DataSourceValue' _prop1='it'/><add _operation='MultiplyBy' _prop1='1.5'/>", "2.5", "3.75")]
    [InlineData("<add _operation='DataSourceValue' _prop1='it'/><add _operation='ConvertToBool'/><add _operation='BoolConditional' _prop1='yes' _prop2='no'/>", "False", "no")]
    [InlineData("<add _operation='DataSourceValue' _prop1='it'/><add _operation='TimeToHuman'/>", 3700, "1h 1m")]
    [InlineData("<add _operation='DataSourceValue' _prop1='it'/><add _operation='TypeSelect' _prop1='things'/><add _operation='TypeRowValue' _prop1='name'/>", 1, "first")]
    public void Receivers_work_on_a_value_step_by_step(string steps, object value, string shown)
    {
        // Read only by the last case, where TypeSelect turns the 1 into a row and TypeRowValue
        // takes the name from it.
        Design.Table("things", """{"1": {"name": "first"}}""");
        SceneObject made = Make($"<object><TieInDispatcher/><text name='it'><TieInReceiver><_postProcesses>{steps}</_postProcesses></TieInReceiver></text></object>");
        // Without steps a receiver takes the value under its object's name and groups the
        // thousands, 12500 becoming 12,500. TimeToHuman keeps the two largest units: 3700 seconds
        // are 1h 1m 40s, and the 40s are dropped.
        made.Get<TieInDispatcher>()!.dispatch(new(new Map { ["it"] = value }));
        Assert.Equal(shown, made.Find("it")!.Get<Text>()!.Value);
    }

    [Fact]
    public void A_step_or_a_target_that_fails_stops_nothing_else()
    {
        SceneObject made = Make("""
            <object><TieInDispatcher/>
              <text name="a"><TieInReceiver><_postProcesses>
                <add _operation="DataSourceValue" _prop1="a"/><add _operation="RowSetCount"/><add _operation="Wrap" _prop2="."/>
              </_postProcesses></TieInReceiver></text>
              <object name="a"><TieInReceiver _applyTo="ImageFill"/></object>
              <text name="b"><TieInReceiver/></text>
            </object>
            """);
        // RowSetCount can't count a plain 1, but the value passes on to Wrap, which makes it "1.".
        // The second a has no image to fill, and b is still served after it.
        made.Get<TieInDispatcher>()!.dispatch(new(new Map { ["a"] = 1, ["b"] = 2 }));
        Assert.Equal(["1.", "2"], made.GetAllBelow<Text>().Select(static text => text.Value));
        // One for the step that failed and one for the target that did.
        Assert.Equal(2, host.TakeErrors().Count);
    }

    /// <summary>
    /// A number written as text switches on only as 1, so "2" is off while the number 2 is on.
    /// Other text is on unless it is empty or False, and a list with something in it is on.
    /// </summary>
    [Theory]
    [InlineData("1", true)]
    [InlineData("0", false)]
    [InlineData("2", false)]
    [InlineData(2, true)]
    [InlineData("some", true)]
    [InlineData("", false)]
    [InlineData("False", false)]
    [InlineData(new[] { 5 }, true)]
    public void Data_switches_things_on_and_off(object value, bool seen)
    {
        SceneObject made = Make("<object><TieInDispatcher/><object name='it' active='false'><TieInReceiver _applyTo='Enabled'/></object></object>");
        made.Get<TieInDispatcher>()!.dispatch(new(new Map { ["it"] = value }));
        Assert.Equal(seen, made.Find("it")!.Active);
    }

    [Fact]
    public void Data_arranges_fills_and_is_clicked()
    {
        SceneObject made = Make("""
            <object><TieInDispatcher/>
              <object name="row" rect="center 500 100"><RowLayout spacing="3"/><TieInReceiver _applyTo="LayoutGroup"/></object>
              <object name="items"><RowLayout/><MonoTray _vuzavoviPrefabDefault="kit/Badge"/><TieInReceiver _applyTo="TrayFill"/></object>
              <object name="place"><TieInReceiver _applyTo="PrefabChild"/></object>
              <use template="kit/Button" name="tap"><TieInReceiver _applyTo="ButtonCallback"/></use>
            </object>
            """);
        int taps = 0;
        TieInDispatcher dispatcher = made.Get<TieInDispatcher>()!;
        // _padding sets all sides to 8 and padding_left takes the left one back to 2; _spacing
        // replaces the template's 3. The third item is no map and gets no child, which leaves two.
        var source = new TieInDataSource(new Map
        {
            ["row"] = new Map { ["_padding"] = 8, ["padding_left"] = 2, ["_spacing"] = 5 },
            ["items"] = new List<object?> { new Map(), new Map(), "no item" }, ["place"] = "kit/Item",
            ["tap"] = (Action)(() => taps++),
        });
        dispatcher.dispatch(source);
        // A second round with the same source has to replace and not add: there are still two
        // items and one prefab, and a tap counts once.
        dispatcher.redispatch();
        host.Run(0.5f);
        host.Tap(made.Find("tap")!);
        RowLayout row = made.Find("row")!.Get<RowLayout>()!;
        Assert.Equal((new Edges(2, 8, 8, 8), 5), (row.Padding, row.Spacing));
        Assert.Equal((2, 1, 1), (made.Find("items")!.Children.Count, made.Find("place")!.Children.Count, taps));
    }

    [Fact]
    public void Countdowns_go_on_and_latecomers_learn_the_last_source()
    {
        SceneObject made = Make("<object><TieInDispatcher/><text name='it'><TieInReceiver _refreshRate='1'/></text></object>");
        TieInDispatcher dispatcher = made.Get<TieInDispatcher>()!;
        var source = new TieInDataSource(new Map { ["it"] = 1 });
        dispatcher.dispatch(source);
        List<TieInDataSource?> told = [];
        // Registers after the dispatch and is still told the source. It is told just once, as the
        // receiver's refreshing below is no new dispatch.
        dispatcher.register(told.Add);
        // Nothing is dispatched after this change. The receiver reads its source again by its
        // refresh rate of one second, which the 1.1 seconds outlast.
        source["it"] = 2;
        host.Run(1.1f);
        Assert.Equal("2", made.Find("it")!.Get<Text>()!.Value);
        Assert.Equal([source], told);
        // Running on for two seconds gives a refresh that was still to come the time to fall due,
        // with its text gone.
        made.Destroy();
        host.Run(2);
    }
}
