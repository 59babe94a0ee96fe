/*
 * Lets rules read and change a player's stored rows and read the design tables while a command
 * runs. Player leads to rows by set and key, and Wrap turns each stored row into a RuleRow. Design
 * rows come as Cells, whose values pass through ComputedCells with this world, so that computed
 * ones are worked out for this player. Chance and log come from the call's world, as does the time
 * unless another was given.
 */
namespace GameServer;

/// <summary>Rules on the rows of a command's player: the same costs, requirements and payouts as in the game, with what is stored here.</summary>
/// <param name="now">Another time than the present.</param>
sealed class RuleWorld(Call call, int? now = null) : IRuleWorld
{
    readonly Dictionary<Row, RuleRow> _rows = [];

    public IRuleOwner Player => field ??= new Owner(call.Me, this);
    public int Now => now ?? call.World.Now;
    public string Language => call.Me.Main.Text("lang");

    public int Setting(string name, int fallback) => call.Design.Setting(name)?.Int("value") ?? fallback;

    /// <summary>
    /// Null for an unknown table. The rows are wrapped anew on each pass, so compare them by Id and
    /// not by reference.
    /// </summary>
    public IEnumerable<IDesignRow>? Table(string name) => call.Design.TryGet(name, out DesignTable? table) ? table.Select(row => (IDesignRow)new Cells(row, this)) : null;

    public IDesignRow? Design(string table, int id) => call.Design.TryGet(table, out DesignTable? found) && found[id] is { } row ? new Cells(row, this) : null;

    public int Random(int min, int end) => call.World.Random.Next(min, end);

    public void Log(string message) => call.World.Log(message);

    public MLAbstractInterface? Abstract(string name, List<object?> construct) => call.World.Features.Abstract(name, construct, call);

    // What only a running game has: nothing is shown or watched here.
    public bool AdAvailable(int placement) => false;
    public double Method(string name) => 0;
    public void Later(float seconds, Action action) { }
    public void At(int time, Action action) { }
    public void Watching(int change) { }

    /// <summary>Rules compare rows, so each has one wrapper.</summary>
    public IRuleRow Wrap(Row row) => _rows.TryGetValue(row, out RuleRow? known) ? known : _rows[row] = new(row, this);

    sealed class Owner(GameObject owner, RuleWorld world) : IRuleOwner
    {
        /// <summary>
        /// Only a user has a team, and an alliance that is empty or "0" counts as none.
        /// </summary>
        public IRuleOwner? Team => owner.Type == "user" && owner.Main.Text("alliance") is { Length: > 0 } team and not "0" ? new Owner(world.Get(team), world) : null;

        public IRuleRow Row(string rowSet, string key) => world.Wrap(owner[rowSet][key]);

        public IRuleRows Rows(string rowSet) => new AllRows(owner[rowSet], world);
    }

    GameObject Get(string team) => call.Get("alliance", team);

    sealed class RuleRow(Row row, RuleWorld world) : IRuleRow
    {
        /// <summary>
        /// The stored cell comes first. If it is null, a row with a type takes the column from that
        /// row of the design table named like its set, and at last 0, so rules never get null.
        /// </summary>
        public object Value(string column) => row[column] ?? (row["type"] is { } type ? world.Design(row.RowSet.Name, Values.IntOrZero(type))?.Value(column) : null) ?? 0;

        /// <summary>
        /// Whole doubles below 1e15 are stored as long: 5.0 becomes 5, while 2.5 stays a double.
        /// </summary>
        public void Set(string column, object value) => row[column] = value is double number && number == Math.Floor(number) && Math.Abs(number) < 1e15 ? (long)number : value;

        event Action? IRuleRow.Changed { add { } remove { } }
    }

    sealed class AllRows(RowSet rowSet, RuleWorld world) : IRuleRows
    {
        /// <summary>
        /// Leaves out rows that hold no more columns than their set has keys: with two keys, a row
        /// needs a third column to be listed.
        /// </summary>
        public IEnumerable<IRuleRow> All => rowSet.Where(row => row.Columns.Count > (rowSet.Owner.Keys(rowSet.Name).Length)).Select(world.Wrap);

        event Action? IRuleRows.Changed { add { } remove { } }
    }

    sealed class Cells(DesignRow row, RuleWorld world) : IDesignRow
    {
        public int Id => row.Id;

        public object? Value(string column) => ComputedCells.Lookup(row[column], world);
    }
}
