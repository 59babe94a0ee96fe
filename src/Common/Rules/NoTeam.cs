namespace Common;

/// <summary>The team of players who are in none: it has nothing, and can't be given anything.</summary>
sealed class NoTeam : IRuleOwner, IRuleRows, IRuleRow
{
    public static readonly NoTeam Instance = new();

    public IRuleOwner? Team => null;
    public IEnumerable<IRuleRow> All => [];

    public event Action? Changed { add { } remove { } }

    public IRuleRow Row(string rowSet, string key) => this;

    public IRuleRows Rows(string rowSet) => this;

    public object Value(string column) => 0;

    public void Set(string column, object value) => throw new InvalidOperationException("The player has no team that this could go to.");
}
