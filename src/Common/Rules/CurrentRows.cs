namespace Common;

/// <summary>Design rows that follow how far the player has come, for cells that take a text or a picture from them.</summary>
public static class CurrentRows
{
    const int Episodes = 1;

    /// <summary>The first episode that is not claimed yet, the last one after all are; stops on the way between episodes don't count.</summary>
    public static IDesignRow? Episode(IRuleWorld world)
    {
        string table = Values.Text(world.Design("exchanges", Episodes)?.Value("type_table"));
        IDesignRow[] episodes = [.. world.ActiveRows(table)
            .Where(static row => row.Int("parent_node") == 0 && row.Int("milestone") != 1).OrderBy(static row => row.Int("node_sequence"))];
        return Array.Find(episodes, row => Values.IntOrZero(world.Player.Row(table, Values.Text(row.Id)).Value("claims")) == 0) ?? episodes.LastOrDefault();
    }
}
