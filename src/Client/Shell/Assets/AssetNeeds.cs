namespace Ridar;

/// <summary>The groups of assets that one feature needs, wherever it can be reached from.</summary>
public abstract class AssetNeeds
{
    /// <summary>In the lobby, in rounds, and on the way there.</summary>
    public abstract IEnumerable<string> Groups();

    /// <summary>Only in that room.</summary>
    public virtual IEnumerable<string> OfRoom(int bingoGameExchange, int bingoRoomTypeId) => [];

    /// <summary>The player's rows of a feature; none where the server doesn't know the feature.</summary>
    protected static IEnumerable<VexmorRow> Rows(string rowSet) => Game.Me!.hasRowset(rowSet) ? Game.Me.getRowSet(rowSet) : [];

    /// <summary>The design row that a member of the data names.</summary>
    protected static TypeRow? Row(string table, Map data, string member) => data.GetValueOrDefault(member) is { } id ? TypeSelect.Select(table, Values.IntOrZero(id)) : null;

    protected static IEnumerable<string> Labels(string table, int id, string column) => AddressableLoader.Labels(TypeSelect.Select(table, id), column);

    protected static bool IsActive(TypeRow? row) => row?.getBool("active") == true;

    protected static bool IsNow(VexmorRow row) => Helpers.IsCurrentTimeBetween(row.getInt("start_time"), row.getInt("end_time"));
}
