/*
 * Fetches one row set of one player at a time and prints its rows as text. It begins with the
 * users set; that reply also brings the names and sizes of the sets for the list, and a tap on one
 * of them runs Show again with its name.
 */
namespace Ridar;

/// <summary>All that the server keeps of any player, for developers: a list of the sets, and the rows of the chosen one.</summary>
public sealed class ModalPlayerRows : MonoModal
{
    const string First = "users";

    [Field] MonoTray2 _sets;
    [Field] Text _rows;
    [Field] ScrollView _page;

    string _player = "";
    List<VuzavoviRowSet> _items = [];

    public static Task Make(string player, string prefabKey = "modal_player_rows") => Make<ModalPlayerRows>(modal => modal._player = player, prefabKey);

    public override void make()
    {
        base.make();
        Show(First);
    }

    async void Show(string rowSet)
    {
        ServerRequest reply;
        using (Hold(atMost: 10))
            reply = await new PlayerRowsGet(_player, rowSet);
        // The modal can be closed while the reply is on its way, and nothing of it should be
        // touched after that.
        if (IsClosed)
            return;
        if (!reply.wasSuccessful)
        {
            _rows.Value = $"The server knows no player {_player}, or doesn't tell.";
            return;
        }
        // A filled list is kept, so its counts stay those of the reply that built it, and later
        // taps only move the open mark.
        if (_items.Count == 0)
            _items = _sets.fillWith<VuzavoviRowSet, KeyValuePair<string, object?>>((Map)reply.parsed!["sets"]!,
                (item, set) => item.initialize(set.Key, Values.Int(set.Value), () => Show(set.Key)));
        _items.ForEach(item => item.setOpen(item.rowSet == rowSet));
        _rows.Value = string.Join("\n\n", ((List<object?>)reply.parsed!["rows"]!).Cast<Map>().Select(Describe));
        _page.Progress = default;
    }

    static string Describe(Map row)
    {
        IEnumerable<string> cells = ((Map)row["data"]!).Select(static cell => $"{cell.Key}: {(cell.Value is string text ? text : Json.Write(cell.Value))}");
        return $"[{row["key"]}]  {string.Join("   ", cells)}";
    }
}
