/*
 * Checks the lists MonoTray and MonoTray2: what item an entry gets, filling in blocks, keeping
 * lists for tabs, pooling, scrolling to an item and removing one. Tray builds a scroll list from a
 * template and stores it in the field list, which tests use to reach the window and the messages;
 * Tray2 does the same and puts a MonoTray2 on the content. Lazy fills go on over frames, so tests
 * let the host run and then count or read the children. Several tests clear or destroy a list
 * during a fill to see that nothing comes late.
 */
using System.Text;

namespace GameTests;

public sealed class TrayTests : IDisposable
{
    readonly HeadlessHost host = new();
    /// <summary>
    /// Null until Tray or Tray2 has been called, so a test has to call one of them first.
    /// </summary>
    SceneObject list = null!;

    public TrayTests()
    {
        AllFeatures.Begin();
        Scene.Add("Game").Add<CanvasManager>();
    }

    public void Dispose() => host.Dispose();

    static Template Read(string xml) => Template.Load("templates/test.xml", new MemoryStream(Encoding.UTF8.GetBytes(xml)));

    /// <summary>A list whose window shows five of the items, which show what they are called.</summary>
    MonoTray Tray(string settings = "", string inside = "", string there = "")
    {
        // The window is 510 high and an item 100, so five fit. The objects "none" and "wait" are
        // there for tests that name them as the empty and the loading message.
        list = Read($"""
            <template>
              <use template="kit/ScrollList" rect="center 600 510"><MonoTray {settings}>{inside}</MonoTray>
                <set at="window/content"><ColumnLayout spacing="0" padding="0"/>{there}</set>
                <object name="none"/><object name="wait"/>
              </use>
            </template>
            """).Create(CanvasManager.GetLayer(CanvasManager.Layer.UI));
        MonoTray tray = list.Get<MonoTray>()!;
        tray.VuzavoviPrefabDefault = Item;
        return tray;
    }

    static Template Item { get; } = Read("""
        <template><object name="item"><LayoutElement preferredHeight="100"/><TieInDispatcher/><text name="name"><TieInReceiver/></text></object></template>
        """);

    static List<TieInDataSource> Sources(int count) => [.. Enumerable.Range(1, count).Select(static i => new TieInDataSource(new Map { ["name"] = i }))];

    /// <summary>
    /// Hidden children are left out, which matters for lists that are kept but not shown. An item
    /// without a name text is given by its object's name, such as "Badge".
    /// </summary>
    static string Seen(SceneObject items) => string.Join(' ', items.Children.Where(static item => item.Active)
        .Select(static item => item.Find("name")?.Get<Text>()?.Value ?? item.Name));

    [Fact]
    public void Data_and_filters_say_what_an_entry_looks_like()
    {
        Design.Table("things", """
            {"1": {"name": "a", "size": 6}, "2": {"name": "b", "size": 5}, "3": {"name": "c"},
            "4": {"name": "d", "size": 9, "display_content": {"_prefab": "kit/Badge"}}}
            """);
        MonoTray tray = Tray(inside: """<_filters><add _prefabOverride="kit/Item"><_conditions><add _column="size" _oper=">" _value="5"/></_conditions></add></_filters>""");
        TypeTable things = TypeSelect.Select("things")!;
        tray.fillWith<SceneObject>(things, null);
        // Row 1 has size 6 and gets the filter's prefab. Row 2 with 5 isn't above 5 and row 3 has
        // no size, so both get the default. Row 4 passes the filter as well, but the prefab in its
        // own data wins.
        Assert.Equal("Item b c Badge", Seen(tray.chicklets));
        tray.clear();
        // The 5 is no map and is skipped without leaving a gap.
        tray.fillWith([new Map { ["name"] = "x" }, 5, new Map { ["name"] = "y" }]);
        Assert.Equal("x y", Seen(tray.chicklets));
    }

    [Fact]
    public void Items_that_are_there_already_are_filled_first()
    {
        MonoTray tray = Tray("_dispatchToChildren='true'", there: """<object name="old"><TieInDispatcher/><text name="name"><TieInReceiver/></text></object>""");
        tray.fillWith(Sources(3));
        // A second fill uses the existing items from the start again. It doesn't append, which
        // would give five, and the third item stays.
        tray.fillWith(Sources(2));
        Assert.Equal(("old", "1 2 3"), (tray.chicklets.Children[0].Name, Seen(tray.chicklets)));
    }

    [Fact]
    public void Long_lists_grow_while_they_are_scrolled()
    {
        MonoTray tray = Tray("_emptyMessage='none' _loadingMessage='wait'");
        ScrollView view = list.Get<ScrollView>()!;
        int rendered = 0, filled = 0;
        // The first block has 10 items and later ones 30, so 70 entries come in steps of 10, 40
        // and 70.
        var filler = new MonoTray.LazyFiller(tray, blockSize: 30, firstBlockSize: 10, onFilled: () => filled++);
        filler.OnVuzavoviRendered += _ => rendered++;
        filler.fillWith(Sources(70)).fill();
        // The call to fill makes no item by itself; until the first block comes the loading
        // message shows.
        Assert.Equal((0, true, false), (rendered, list.Find("wait")!.Active, list.Find("none")!.Active));
        host.Run(1);
        Assert.Equal((10, false), (rendered, list.Find("wait")!.Active));

        List<int> counts = [];
        for (int i = 0; i < 4; i++)
        {
            // Jumping to the end asks for the next block. The last two rounds find nothing left to
            // make, and onFilled has been called once by then.
            view.Progress = new(0, 1);
            host.Run(0.2f);
            counts.Add(rendered);
        }
        Assert.Equal([40, 70, 70, 70, 1, 70], [.. counts, filled, tray.chicklets.Children.Count]);

        var other = new MonoTray.LazyFiller(tray);
        other.fillWith(Sources(90)).fill();
        host.Run(0.1f);
        // Clearing stops a fill under way: half a second later the list is still empty and says
        // so.
        tray.clear();
        host.Run(0.5f);
        Assert.Equal((0, true), (tray.chicklets.Children.Count, list.Find("none")!.Active));
        other.fillWith(Sources(5)).fill();
        // The first 5 are cleared before a frame has passed, so just the 7 may appear.
        other.clear().fillWith(Sources(7)).fill();
        host.Run(0.5f);
        Assert.Equal((7, false), (tray.chicklets.Children.Count, list.Find("wait")!.Active));
    }

    [Fact]
    public void Blocks_that_take_long_are_made_between_frames_and_never_for_a_list_that_is_gone()
    {
        MonoTray tray = Tray();
        int filled = 0;
        // A first block of 3 doesn't fill the window, so the remaining 20 follow without any
        // scrolling.
        new MonoTray.LazyFiller(tray, 20, 3, loadObjectsInCoroutine: true, () => filled++).fillWith(Sources(23)).fill();
        host.Run(1);
        Assert.Equal((23, 1), (tray.chicklets.Children.Count, filled));
        new MonoTray.LazyFiller(tray, 20, 3).fillWith(Sources(23)).fill();
        // The list goes before its first block is made. No assertion follows; the run must not
        // throw.
        list.Destroy();
        host.Run(0.5f);
    }

    [Fact]
    public void Lists_of_several_tabs_are_kept()
    {
        MonoTray tray = Tray();
        List<string> told = [];
        // Ids above 0 are cached. A ready block is noted as "1?" and a complete list as "1", so
        // the order of the two callbacks can be read from told.
        void Fill(int id, int count, bool refresh = false) =>
            tray.fillWithAsync(Sources(count), () => told.Add($"{id}"), cache: id > 0, cacheId: id, forceRefresh: refresh, blockSize: 2,
                blockReadyCallback: () => told.Add($"{id}?"));

        Fill(1, 10);
        // Item 6 is there before 4 and 5, yet all end up in order: an item's place comes from its
        // number and not from when it was made.
        Assert.Equal("1 2 3 6", Seen(tray.chicklets));
        host.Run(0.5f);
        Assert.Equal("1 2 3 4 5 6 7 8 9 10", Seen(tray.chicklets));
        SceneObject first = tray.cachedVuzavovis(1)![0];
        Fill(2, 1);
        host.Run(0.5f);
        Assert.Equal("1", Seen(tray.chicklets));
        Fill(1, 10);
        host.Run(0.5f);
        // The item is the same object as before. The 11 children are the 10 of the first list and
        // the 1 of the second, which is kept but hidden.
        Assert.Equal((first, 11), (tray.cachedVuzavovis(1)![0], tray.chicklets.Children.Count));
        Fill(1, 10, refresh: true);
        host.Run(0.5f);
        Assert.NotEqual(first, tray.cachedVuzavovis(1)![0]);
        // A list that comes from the cache reports its block and its end just like one that is
        // made anew.
        Assert.Equal("1? 1 2? 2 1? 1 1? 1", string.Join(' ', told));

        told.Clear();
        Fill(3, 12);
        Fill(4, 1);
        // The third list is asked for again while its first fill is still under way. It has to end
        // up complete and without doubles.
        Fill(3, 12); // back before it was complete
        host.Run(1);
        Assert.Equal("1 2 3 4 5 6 7 8 9 10 11 12", Seen(tray.chicklets));

        // Without a number of its own a list is seen and reported too.
        Fill(0, 4);
        host.Run(0.5f);
        Assert.Equal(("1 2 3 4", "0"), (Seen(tray.chicklets), told[^1]));

        // Clearing also drops the kept lists: the first one now shows its 3 new entries and not
        // the 10 from before.
        tray.clear();
        Fill(1, 3);
        host.Run(0.5f);
        Assert.Equal("1 2 3", Seen(tray.chicklets));
    }

    [Fact]
    public void Pooled_items_are_used_again()
    {
        MonoTray tray = Tray();
        tray.VuzavoviPrefabDefault = Assets.Get<Template>("kit/ListRow");
        tray.fillWithPooled(Sources(3));
        // Copied, because clear changes the children. The sets are compared below, since the order
        // in which the pool returns items doesn't matter.
        SceneObject[] items = [.. tray.chicklets.Children];
        tray.clear();
        tray.fillWithPooled(Sources(3));
        Assert.Equal(items.ToHashSet(), tray.chicklets.Children.ToHashSet());
    }

    [Fact]
    public void A_list_moves_to_an_item_and_says_so_once()
    {
        MonoTray tray = Tray();
        tray.fillWith(Sources(40));
        List<int> ended = [];
        // There are 40 items, so 99 doesn't exist. It reports early, without a move, and doesn't
        // disturb the scroll to 20 that is under way.
        foreach (int index in new[] { 20, 99 })
            tray.scrollToVuzavovi(index, callback: () => ended.Add(index), duration: 0.3f);
        host.Run(0.1f);
        Assert.Equal([99], ended);
        host.Run(0.5f);
        Rect item = tray.chicklets.Children[20].WorldRect, window = list.Find("window")!.WorldRect;
        // The index counts from 0, and the item's upper edge ends exactly at that of the window.
        Assert.Equal((window.Top, 2), (item.Top, ended.Count));

        tray.scrollToVuzavovi(39, callback: () => ended.Add(39));
        host.Run(0.2f);
        // A drag in the middle of the move ends it, and whoever waits is still told, once.
        host.Drag(list, new System.Numerics.Vector2(0, 60));
        Assert.Equal([99, 20, 39], ended);
    }

    [Fact]
    public void Removed_items_stay_for_whoever_goes_on_with_them()
    {
        MonoTray tray = Tray("_emptyMessage='none'");
        tray.fillWith(Sources(1));
        host.Step();
        SceneObject item = tray.chicklets.Children[0];
        // Measured after a frame, when the layout has placed the item.
        Rect place = item.WorldRect;
        tray.remove(item);
        host.Step();
        host.Step();
        // The removed item still exists and keeps its place on screen, so it can go on moving from
        // there, while the list already counts as empty.
        Assert.Equal((place, true, true), (item.WorldRect, Exists(item), list.Find("none")!.Active));
    }

    sealed class Row : MonoVuzavovi
    {
        public int Number;
    }

    MonoTray2 Tray2()
    {
        Tray();
        return list.Find("window/content")!.Add<MonoTray2>();
    }

    /// <summary>In place of the list's own template, which can't name a class of the tests.</summary>
    static Row Make(int number) => Item.Create().Add<Row>();

    [Fact]
    public void Code_fills_its_lists_as_players_scroll()
    {
        MonoTray2 tray = Tray2();
        tray.fillWithLazy(Enumerable.Range(1, 40), 30, 10, static (Row row, int number) => row.Number = number, Make);
        host.Run(0.3f);
        // The first block of 10 and one more child, which is gone again once all 40 rows are
        // there.
        Assert.Equal(11, tray.Object.Children.Count);
        list.Get<ScrollView>()!.Progress = new(0, 1);
        host.Run(0.3f);
        Assert.Equal(Enumerable.Range(1, 40), tray.Object.Children.Select(static item => item.Get<Row>()!.Number));

        tray.fillWithLazy(Enumerable.Range(1, 40), 30, initialization: static (Row row, int number) => row.Number = number, overrideGameObject: Make);
        int cleared = 0;
        // Called before any time has passed since the new fill. The callback gets 40 rows, and the
        // fill that had begun adds nothing afterwards.
        tray.clear<Row>(_ => cleared++);
        host.Run(0.3f);
        Assert.Equal((40, 0), (cleared, tray.Object.Children.Count));
    }

    [Fact]
    public void A_wanted_item_far_down_is_made_and_shown()
    {
        MonoTray2 tray = Tray2();
        int made = 0, there = 0;
        // The variable made keeps the number of the latest row, which shows how far the list has
        // been built.
        tray.fillWithLazy(Enumerable.Range(1, 5000), initialization: (Row row, int number) => made = row.Number = number, overrideGameObject: Make);
        tray.scrollToVuzavovi(699, onScrollComplete: () => there++, scrollToVuzavoviDuration: 0.3f);
        host.Run(1);
        // Index 699 is number 700, so at least that many must be made, but far fewer than 5000.
        Assert.InRange(made, 700, 1000);
        SceneObject item = tray.Object.Children[699];
        // Here the item ends in the middle of the window, not at its upper edge.
        Assert.Equal((1, 700, list.Find("window")!.WorldRect.Center.Y), (there, item.Get<Row>()!.Number, item.WorldRect.Center.Y));
    }

    [Fact]
    public void Objects_that_are_there_can_join_a_list()
    {
        MonoTray2 tray = Tray2();
        tray.setVuzavoviPrefabDefault(Assets.Get<Template>("accounts/LanguageItem"));
        // An index beyond the 12 items leads to the end of the list, as the check of Progress
        // below shows.
        tray.fillWith(Enumerable.Range(1, 12), static (Row row, int number) => row.Number = number, Make, scrollToVuzavoviIndex: 99, scrollToVuzavoviDuration: 0);
        Row mine = Make(0);
        // The object itself is moved into the list, at the front, and no copy is made. The
        // callback sets its number like that of any other row.
        tray.addVuzavoviObject<Row>(mine.Object, static row => row.Number = 13, index: 0);
        Assert.Equal((mine.Object, 13), (tray.Object.Children[0], mine.Number));
        Assert.Equal("LanguageItem", tray.addDefaultVuzavovi<VuzavoviLanguageSelect>().Object.Name);
        Assert.Equal(1, list.Get<ScrollView>()!.Progress.Y, 0.2);
    }

    [Fact]
    public void Items_that_code_fills_learn_that_they_were_added()
    {
        // This list has no scroll view around it, so filling must work without one.
        MonoTray2 tray = Read("""<template><object><MonoTray2/></object></template>""").Create(CanvasManager.GetLayer(CanvasManager.Layer.UI)).Get<MonoTray2>()!;
        tray.setVuzavoviPrefabDefault(Read("""<template><object name="item"><MonoVuzavovi/></object></template>"""));
        int added = 0;
        // The handler is attached in the initialization, so that has to run before onAddedToTray
        // is raised; in the other order the count would stay 0.
        tray.fillWith<MonoVuzavovi, int>([1, 2], (item, _) => item.onAddedToTray += () => added++);
        Assert.Equal(2, added);
    }
}
