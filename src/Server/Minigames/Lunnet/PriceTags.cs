namespace GameServer;

/// <summary>The digits on the tags of the flea market, a column for each round, and what the player knows of the price by now.</summary>
sealed class PriceTags(Row mine, IEnumerable<DesignRow> tags)
{
    const string Layout = "cached_layout", Price = "cached_price";

    public bool AreWritten => mine.Text(Layout).Length > 0;

    IEnumerable<IGrouping<int, DesignRow>> Columns => tags.GroupBy(static tag => tag.Int("tier"));

    /// <summary>No two tags of a column are alike.</summary>
    public void Write(Random chance)
    {
        Map layout = [];
        foreach (IGrouping<int, DesignRow> column in Columns)
        {
            object?[] digits = [1, 2, 3, 4, 5, 6, 7, 8, 9];
            chance.Shuffle(digits);
            layout[Values.Text(column.Key - 1)] = digits.Take(column.Count()).ToList();
        }
        mine[Layout] = Json.Write(layout);
        mine[Price] = Json.Write(layout.Select(static _ => (object?)0).ToList());
    }

    /// <summary>That tag was the right one.</summary>
    public void Know(int tag)
    {
        IGrouping<int, DesignRow> column = Columns.First(column => column.Any(one => one.Id == tag));
        int index = column.Key - 1;
        List<object?> price = Json.ParseList(mine.Text(Price))!;
        price[index] = ((List<object?>)Json.ParseMap(mine.Text(Layout))![Values.Text(index)]!)[column.ToList().FindIndex(one => one.Id == tag)];
        mine[Price] = Json.Write(price);
    }
}
