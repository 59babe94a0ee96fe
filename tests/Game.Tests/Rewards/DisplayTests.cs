/*
 * Fills reward displays from small rules and checks which tokens appear where. Make builds a
 * component from a piece of template, Rule turns text such as "1:10 2:20" into a payout, and the
 * tests then count or read the chicklets of the displays. Covered are the filters of a single
 * display, a filler that spreads tokens over several trays, and a selector that picks one display
 * by the number of tokens.
 */
using System.Text;

namespace GameTests;

public sealed class DisplayTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each case, so a case starts with its own Play and layers,
    /// and Dispose ends them before the next.
    /// </summary>
    readonly Play play = new();

    public DisplayTests() => play.MakeLayers();

    public void Dispose() => play.Dispose();

    /// <summary>
    /// A filter for key 2 without an override hides that token, yet the total stays 10 + 20 + 5 =
    /// 35. The group of 1 and 2 becomes one token of 30, placed last under key 9. A group for key
    /// 44 matches nothing and adds no token.
    /// </summary>
    [Theory]
    [InlineData("", "1:10 2:20 27:5", "35")]
    [InlineData("""<add><_pairs><add _key="rowKey" _value="2"/></_pairs></add>""", "1:10 27:5", "35")]
    [InlineData("""<add _prefabOverride="kit/TooltipItem"/>""", "1:10 2:20 27:5", "35")]
    [InlineData("""<add _group="true" _spriteOverride="kit/star"><_pairs><add _key="rowKey" _values="1, 2"/></_pairs></add>""", "27:5 9:30", "35")]
    [InlineData("""<add _group="true"><_pairs><add _key="rowKey" _value="44"/></_pairs></add>""", "1:10 2:20 27:5", "35")]
    public void Filters_hide_dress_and_add_up(string filters, string shown, string total)
    {
        MLDisplay display = Make<MLDisplay>($"""<MLDisplay _vuzavoviPrefab="modal/MessageToken"><_filters>{filters}</_filters></MLDisplay>""");
        VexmorMLNode rule = Rule("1:10 2:20 27:5");
        display.fillDisplay(rule);
        // Filling again replaces what was there: with the same rule the total must stay 35 and not
        // become 70.
        display.fillDisplay(rule);
        Assert.Equal((shown, total), (string.Join(' ', display.chicklets.Select(static item => Said(item.Get<VuzavoviMLToken>()!))), Values.Text(display.totalML.target())));

        static string Said(VuzavoviMLToken item) => $"{item.token.data["rowKey"]}:{item.amountText.Value}";
    }

    [Fact]
    public void What_wants_no_display_is_counted_but_not_seen()
    {
        MLDisplay display = Make<MLDisplay>("""<MLDisplay _vuzavoviPrefab="modal/MessageToken" _emptyObject="none"/><object name="none"/>""");
        display.fillDisplay(VexmorML.Make("""[{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": "+=", "target": 8, "display": 0}]"""));
        Assert.Equal((0, 8d, true), (display.chicklets.Count, display.totalML.target(), display.Object.Find("none")!.Active));
    }

    /// <summary>
    /// WaterFall fills by priority up to the maximum, but the last tray takes what is left over:
    /// six tokens give 2 and 4 despite its maximum of 3. Without limits five are split into 3 and
    /// 2, and preferences of 1 and 3 are met exactly. First puts them together into the first tray
    /// with room for the whole number, or into the last if none has it. All gives each tray the
    /// full set, even beyond its maximum.
    /// </summary>
    [Theory]
    [InlineData("WaterFall", "2 -1 2, 3 -1 1", 5, "2 3")]
    [InlineData("WaterFall", "2 -1 2, 3 -1 1", 6, "2 4")]
    [InlineData("WaterFall", "-1 -1 0, -1 -1 0", 5, "3 2")]
    [InlineData("WaterFall", "-1 1 0, -1 3 0", 4, "1 3")]
    [InlineData("First", "2 -1 2, 6 -1 1, 9 -1 0", 5, "0 5 0")]
    [InlineData("First", "2 -1 2, 3 -1 1", 5, "0 5")]
    [InlineData("All", "1 -1 0, 3 -1 0", 4, "4 4")]
    public void Things_are_spread_over_displays(string mode, string trays, int count, string result)
    {
        string[][] each = [.. trays.Split(", ").Select(static tray => tray.Split(' '))];
        var filler = Make<MLDisplayFiller>($"""
            <MLDisplayFiller _fillMode="{mode}"><_trays>
              {string.Concat(each.Select(static (t, i) => $"<add _maxTokens='{t[0]}' _preferredTokens='{t[1]}' _priority='{t[2]}' display='tray{i}'/>"))}
            </_trays></MLDisplayFiller>
            {string.Concat(each.Select(static (_, i) => $"<object name='tray{i}'><MLDisplay _vuzavoviPrefab='modal/MessageToken'/></object>"))}
            """);
        string[] keys = ["1:1", "2:1", "27:1", "9:1", "22:1", "37:1"];
        filler.process(Rule(string.Join(' ', keys[..count])));
        int[] Shown() => [.. filler.Object.Children.Select(static tray => tray.Get<MLDisplay>()!.chicklets.Count)];
        int[] shown = Shown();
        Assert.Equal(result, string.Join(' ', shown));
        // Unlike fillDisplay, process adds to what the trays hold: one more token raises the sum
        // by one, or by one for each tray under All.
        filler.process(Rule("66:1"));
        Assert.Equal(shown.Sum() + (mode == "All" ? each.Length : 1), Shown().Sum());
    }

    [Theory]
    [InlineData(0, "one")]
    [InlineData(3, "few")]
    [InlineData(6, "")]
    public void The_display_is_chosen_by_how_much_there_is(int count, string shown)
    {
        var selector = Make<MLDisplaySelector>("""
            <MLDisplaySelector><_displays><add _minTokens="2" _maxTokens="4" _display="few"/><add _minTokens="1" _maxTokens="1" _display="one"/></_displays></MLDisplaySelector>
            <object name="one"><MLDisplay _vuzavoviPrefab="modal/MessageToken"/></object><object name="few"><MLDisplay _vuzavoviPrefab="modal/MessageToken"/></object>
            """);
        // Three tokens lie within 2 to 4 and six lie in neither range, so nothing is shown for
        // six. An empty rule still shows "one", although its range starts at 1.
        selector.process(Rule(string.Join(' ', new[] { "1:1", "2:1", "27:1", "9:1", "22:1", "37:1" }[..count])));
        Assert.Equal(shown, string.Join(' ', selector.Object.Children.Where(static one => one.Active).Select(static one => one.Name)));
    }

    /// <summary>"1:10 2:20" is ten of currency 1 and twenty of currency 2.</summary>
    static VexmorMLNode Rule(string amounts) => VexmorML.Make($"[{string.Join(',', amounts
        .Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static one => one.Split(':')).Select(static one =>
        $$"""{"type": "cell", "rowSet": "currencies", "rowKey": "{{one[0]}}", "column": "amount", "operator": "+=", "target": {{one[1]}}}"""))}]");

    /// <summary>
    /// The text goes inside one object, so the component sits on that object itself, and objects
    /// written after it become its children. This is how the trays and displays can be named in the
    /// template and counted through Children.
    /// </summary>
    static T Make<T>(string inside) where T : Component =>
        Template.Load("test", new MemoryStream(Encoding.UTF8.GetBytes($"<template><object>{inside}</object></template>"))).Create(Scene.Root).Get<T>()!;
}
