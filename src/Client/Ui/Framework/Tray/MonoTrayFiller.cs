/*
 * Turns a configured query into tray items: a table or row set is found by name, narrowed by the
 * where filters, sorted if a column is set, and wrapped row by row in data sources for the tray.
 * It starts from OnCreate, from a call to fill, or from process, where a map first changes the
 * settings. Both fillWithType and fillWithRowset end in Fill, which hands the rows over at once or
 * lazily. A row set can stay subscribed after that: its events go through Add, where _shown keeps
 * them from giving a row a second item, until StopListening.
 */
namespace Ridar;

/// <summary>
/// Fills the <see cref="MonoTray"/> beside it with the rows of a design table, of the player or of their team, as the template or
/// a map that data binding brings says: {"_fill_type": "typeTable", "_type_table": "bingo_rooms", "_wheres": [["level", ">=", "5"]]}.
/// </summary>
public sealed class MonoTrayFiller : Component, ITieInReceiver
{
    public enum FillType { TypeTable = 0, RowSet = 1 }

    /// <summary>Whose rows.</summary>
    public enum RowSetObject { User = 0, Alliance = 1 }

    [Field] bool playOnAwake = true;

    /// <summary>Fills the list one frame later.</summary>
    [Field] bool waitOneFrame;
    [Field] FillType _fillType;
    [Field] RowSetObject _rowSetObject;

    /// <summary>Of the design table or the row set.</summary>
    [Field] string _tableName = "";
    [Field] List<WhereFilter> _whereFilters = [];

    /// <summary>Rows that the player gets later have their items too.</summary>
    [Field] bool _listenForRecords;

    /// <summary>So have rows that the filters let through only after a change.</summary>
    [Field] bool _listenForUpdates;
    [Field] bool _lazyFill;
    [Field] string _sortColumn = "";
    [Field] bool _sortDescending;

    /// <summary>Later ones stand first.</summary>
    [Field] bool _SetUpdateAsFirst;

    readonly HashSet<VexmorRow> _shown = [];
    /// <summary>
    /// The unfiltered set that the handlers hang on, kept so that StopListening can take them off
    /// again.
    /// </summary>
    VexmorRowSet? _rowSet;

    MonoTray Tray => Get<MonoTray>() ?? throw new InvalidOperationException($"'{Object.Path}' has no {nameof(MonoTray)} to fill.");

    /// <summary>Adds to the list what the map says. Its filters hold from then on.</summary>
    public void process(object? o)
    {
        if (o is not Map map)
            return;
        // Without the key, the fill type set in the template stays.
        if (map.ContainsKey("_fill_type"))
            _fillType = Named<FillType>(map["_fill_type"]);
        // Appended to the filters already there, and a row must meet them all. Each entry needs
        // column, operator and value in that order; a shorter one throws.
        _whereFilters = [.. _whereFilters, .. map.GetList<List<object?>>("_wheres")
            .Select(static where => new WhereFilter(Values.Text(where[0]), WhereFilter.Read(Values.Text(where[1])), Values.Text(where[2])))];
        if (_fillType == FillType.TypeTable)
        {
            if (!map.ContainsKey("_type_table"))
            {
                Helpers.Log("MonoTrayFiller error _type_table expected.");
                return;
            }
            _tableName = Values.Text(map["_type_table"]);
            fillWithType(map);
        }
        else if (_fillType == FillType.RowSet)
        {
            if (map.ContainsKey("_rowset_object"))
                _rowSetObject = Named<RowSetObject>(map["_rowset_object"]);
            fillWithRowset();
        }
        // Extra items that belong to no row. In a lazy fill the rows come a frame later, so these
        // are in the list before them.
        foreach (Map extra in map.GetList<object?>("_chicklets").OfType<Map>())
            if (Tray.addDefaultVuzavovi(new TieInDataSource(extra)) is { } item && extra.ContainsKey("_index"))
                item.SiblingIndex = Values.Int(extra["_index"]);
    }

    public void fill()
    {
        if (waitOneFrame)
        {
            // Cleared before waiting, so that the second call goes on to fill instead of waiting
            // again.
            waitOneFrame = false;
            Game.WaitOneFrame(() =>
            {
                // The component may have been destroyed during that frame.
                if (Exists(this))
                    fill();
            });
        }
        else if (_fillType == FillType.RowSet)
            fillWithRowset();
        else
            fillWithType();
    }

    /// <summary>With parameters, each item sees them beside its row.</summary>
    public void fillWithType(Map? parameters = null)
    {
        if (TypeSelect.Select(_tableName) is not { } table)
            return;
        foreach (WhereFilter filter in _whereFilters)
            table = filter.apply(table);
        Fill((_sortColumn.Length > 0 ? table.sort(_sortColumn, _sortDescending) : table.rows).Select(row =>
        {
            TieInDataSource source = new(row);
            // Where a parameter and a column share a name, the row's value stays.
            if (parameters != null)
                source.merge(new(parameters), overwriteExisting: false);
            return source;
        }));
    }

    public void fillWithRowset()
    {
        // A repeated fill would otherwise subscribe the handlers twice, or leave them on the set
        // of another team.
        StopListening();
        VexmorObject? who = Game.Me;
        if (_rowSetObject == RowSetObject.Alliance && who != null)
        {
            // An alliance of 0 counts as having no team, and nothing is filled.
            if (who.valInt("alliance") == 0)
            {
                Log.Error("You are not member of alliance");
                return;
            }
            who = VexmorAuthorityServer.Singleton.get(Values.Text(who.val("alliance")), "alliance");
        }
        if (who?[_tableName] is not { } set)
            return;
        // Taken before the loop below replaces set with filtered results, because the events are
        // subscribed on this one.
        _rowSet = set;
        if (_listenForRecords)
            set.onAdd += onAdd;
        // Without filters no row is held back, so an update has none to let in.
        if (_listenForUpdates && _whereFilters.Count > 0)
            set.onUpdate += onUpdate;

        foreach (WhereFilter filter in _whereFilters)
            set = filter.apply(set);
        List<VexmorRow> rows = _sortColumn.Length > 0 ? set.sort(_sortColumn, _sortDescending) : set.toList();
        // Noted before filling, so that a later event for one of these rows adds nothing.
        _shown.UnionWith(rows);
        Fill(rows.Select(static row => new TieInDataSource(row)));
    }

    protected override void OnCreate()
    {
        if (playOnAwake)
            fill();
    }

    /// <summary>
    /// Otherwise the row set would go on calling a destroyed component.
    /// </summary>
    protected override void OnDestroy() => StopListening();

    void Fill(IEnumerable<TieInDataSource> sources)
    {
        if (_lazyFill)
            new MonoTray.LazyFiller(Tray).fillWith(sources).fill();
        else
            Tray.fillWith(sources);
    }

    void onAdd(VexmorRow row) => Add(row);

    void onUpdate(VexmorRow row) => Add(row);

    void Add(VexmorRow row)
    {
        // A row that failed the filters is not noted, so a later update tests it again: with level
        // >= 5, a row going from 4 to 5 gets its item then.
        if (_shown.Contains(row) || !_whereFilters.TrueForAll(filter => filter.test(row)))
            return;
        _shown.Add(row);
        // Applies to rows that arrive by event; those of the first fill keep their sorted order.
        if (Tray.addDefaultVuzavovi(new TieInDataSource(row)) is { } item && _SetUpdateAsFirst)
            item.MoveToBack();
    }

    void StopListening()
    {
        if (_rowSet == null)
            return;
        // Removing a handler that was not added does nothing, so the listen flags need no check
        // here.
        _rowSet.onAdd -= onAdd;
        _rowSet.onUpdate -= onUpdate;
        _rowSet = null;
    }

    /// <summary>The first member for what names none.</summary>
    static T Named<T>(object? value) where T : struct, Enum => Enum.TryParse(Values.Text(value), ignoreCase: true, out T member) ? member : default;

    /// <summary>Which rows have items.</summary>
    public sealed class WhereFilter
    {
        [Field] string _column = "", _value = "";
        [Field] VexmorRowSet.Operator _operator;

        public WhereFilter() { }

        public WhereFilter(string column, VexmorRowSet.Operator op, string value) => (_column, _operator, _value) = (column, op, value);

        public VexmorRowSet apply(VexmorRowSet rows) => rows.where(_column, _operator, _value);

        /// <summary>
        /// Operators before In compare as numbers when the value parses as an int: "5" is passed as
        /// 5, "gold" as text. From In on, the value is passed as text even if it is a number. The
        /// numeric call takes the operator's written form, so _OperatorMap must keep the order of
        /// the enum.
        /// </summary>
        public TypeTable apply(TypeTable rows) => _operator < VexmorRowSet.Operator.In && int.TryParse(_value, out int number)
            ? rows.where(_column, VexmorRowSet._OperatorMap[(int)_operator], number)
            : rows.where(_column, (int)_operator, _value);

        /// <summary>
        /// Checks a single row by the same column, operator and value, for rows that arrive after
        /// the fill.
        /// </summary>
        public bool test(VexmorRow row) => VexmorRowSet.test(row[_column], _operator, _value);

        /// <summary>An operator as it is written or called; "=" for anything else.</summary>
        internal static VexmorRowSet.Operator Read(string text) =>
            Array.IndexOf(VexmorRowSet._OperatorMap, text) is >= 0 and var at ? (VexmorRowSet.Operator)at :
            Enum.TryParse(text, out VexmorRowSet.Operator named) ? named : VexmorRowSet.Operator.Equals;
    }
}
