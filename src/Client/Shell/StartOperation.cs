namespace Ridar;

/// <summary>What a feature does in one of the start's operations. The start goes on without one that takes too long.</summary>
public abstract class StartOperation
{
    public abstract BootStrap.BootStrapLayer.Operation Operation { get; }

    /// <summary>Whether there is anything to do.</summary>
    public virtual bool IsDue => true;

    /// <summary>The player decides how long it takes.</summary>
    public virtual bool WaitsForPlayer => false;

    public abstract Task Run();

    /// <summary>The server has such a table, with something in it, and can be asked.</summary>
    protected static bool Has(string table) => TypeSelect.Select(table)?.count > 0 && Helpers.InternetAvailable;
}
