namespace Common;

/// <summary>A player or a team, as rules see them: named sets of rows.</summary>
public interface IRuleOwner
{
    /// <summary>The row under that key, made when it is missing.</summary>
    IRuleRow Row(string rowSet, string key);

    /// <summary>The whole set; null, with a line in the log, when there is none of that name.</summary>
    IRuleRows? Rows(string rowSet);

    IRuleOwner? Team { get; }
}

/// <summary>One row: its own values over those of its design row.</summary>
public interface IRuleRow
{
    object Value(string column);
    void Set(string column, object value);

    /// <summary>After the row's values changed.</summary>
    event Action? Changed;
}

/// <summary>A set of rows in their order.</summary>
public interface IRuleRows
{
    /// <summary>Rows that hold nothing but their key are left out: they were only made to be looked at.</summary>
    IEnumerable<IRuleRow> All { get; }

    /// <summary>After a row was added, changed or removed.</summary>
    event Action? Changed;
}

/// <summary>One row of a design table.</summary>
public interface IDesignRow
{
    int Id { get; }

    /// <summary>The cell with whatever is computed in it worked out; null when there is none.</summary>
    object? Value(string column);
}
