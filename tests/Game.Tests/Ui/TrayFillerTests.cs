/*
 * Checks that MonoTrayFiller fills a list from design tables or from the player's rows, led by
 * template attributes, by nested filters or by a map given to process. Make builds such a list
 * with items that show the id of their row, and Shown joins these ids in tree order. A test can
 * thus compare one string for both choice and order.
 */
using System.Text;

namespace GameTests;

public class TrayFillerTests
{
    static Template Read(string xml) => Template.Load("templates/test.xml", new MemoryStream(Encoding.UTF8.GetBytes($"<template>{xml}</template>")));

    /// <summary>A list whose items show the row that they were made from.</summary>
    static SceneObject Make(string settings, string inside = "")
    {
        SceneObject list = Read($"<object><RowLayout/><MonoTray/><MonoTrayFiller {settings}>{inside}</MonoTrayFiller></object>").Create();
        list.Get<MonoTray>()!.VuzavoviPrefabDefault = Read("<object><TieInDispatcher/><text name='id'><TieInReceiver/></text></object>");
        // Joining the scene is what lets the filler start by itself, so the item template has to
        // be set before.
        list.SetParent(Scene.Root);
        return list;
    }

    static string Shown(SceneObject list) => string.Join(' ', list.GetAllBelow<Text>().Select(static text => text.Value));

    [Fact]
    public void Design_rows_fill_lists_without_code()
    {
        using var host = new HeadlessHost();
        AllFeatures.Begin();
        Design.Table("things", """{"1": {"name": "a", "size": 5}, "2": {"name": "b", "size": 12}, "3": {"name": "c", "size": 7}}""");
        // Sizes 12 and 7 are above 5, and the larger comes first, hence row 2 before row 3.
        Assert.Equal("2 3", Shown(Make("_tableName='things' _sortColumn='size' _sortDescending='true'",
            "<_whereFilters><add _column='size' _operator='GreaterThan' _value='5'/></_whereFilters>")));

        (Map Map, string Items)[] cases =
        [
            (new() { ["_wheres"] = Wheres("size", ">=", "7") }, "2 3"),
            (new() { ["_wheres"] = Wheres("size", "in", "5") }, "1"),
            (new() { ["_wheres"] = Wheres("name", "NotEquals", "b") }, "1 3"),
            (new()
            {
                ["_wheres"] = Wheres("name", "?", "b"),
                ["_chicklets"] = new List<object?> { new Map { ["id"] = "x" }, 7, new Map { ["id"] = "y", ["_index"] = 0 } },
            }, "y 2 x"),
        ];
        // The filter values are texts but are compared as numbers: 12 passes ">= 7", which it
        // wouldn't as text. The operator "?" acts like equality and leaves row 2. Of the extra
        // chicklets the 7 is no map and is dropped, y goes to its _index 0, and x without one goes
        // to the end.
        foreach ((Map map, string items) in cases)
        {
            map["_type_table"] = "things";
            SceneObject list = Make("playOnAwake='false'");
            list.Get<MonoTrayFiller>()!.process(map);
            Assert.Equal(items, Shown(list));
        }

        MonoTrayFiller filler = Make("playOnAwake='false'").Get<MonoTrayFiller>()!;
        filler.process(new Map { ["_type_table"] = "things", ["_wheres"] = Wheres("size", ">=", "7") });
        filler.process(new Map { ["_type_table"] = "things", ["_wheres"] = Wheres("name", "!=", "b") });
        // A second process neither empties the list nor forgets the earlier condition. The first
        // call gives 2 and 3; the second needs both size >= 7 and a name other than b, which adds
        // row 3 once more.
        Assert.Equal("2 3 3", Shown(filler.Object));

        static List<object?> Wheres(params object?[] where) => [new List<object?>(where)];
    }

    [Fact]
    public void The_players_rows_join_their_list_when_they_come_or_pass_the_filters()
    {
        using var play = new Play();
        VexmorRowSet rows = Game.Me!.getRowSet("exchanges");
        rows.reset();
        // The key is made from the id, so a second call with the same id changes the row instead
        // of adding one.
        void Set(int id, int claims) => rows.create(new() { ["claims"] = claims, ["id"] = id }, $"{id}|1");
        Set(1, 0);
        Set(2, 5);
        SceneObject list = Make("_fillType='RowSet' _tableName='exchanges' _listenForRecords='true' _listenForUpdates='true' _SetUpdateAsFirst='true' waitOneFrame='true'",
            "<_whereFilters><add _column='claims' _operator='GreaterThan' _value='1'/></_whereFilters>");
        List<string> shown = [Shown(list)];
        play.Host.Step();
        shown.Add(Shown(list));
        foreach ((int id, int claims) in new[] { (3, 1), (4, 9), (1, 2), (1, 3), (2, 0) })
        {
            Set(id, claims);
            shown.Add(Shown(list));
        }
        // Nothing shows before the first frame because of waitOneFrame. Row 3 with 1 claim fails
        // the filter, row 4 goes to the front, and row 1 joins when it reaches 2 claims and isn't
        // added again at 3. Row 2 stays although its 0 no longer passes.
        Assert.Equal(["", "2", "2", "4 2", "1 4 2", "1 4 2", "1 4 2"], shown);
        list.Destroy();
        play.Host.Step();
        // A row that would pass comes after the list is gone; the test succeeds if this throws
        // nothing.
        Set(5, 9);
    }
}
