namespace Common;

/// <summary>What rules are evaluated in. The client gives what the player's game knows, the server what it keeps itself.</summary>
public interface IRuleWorld
{
    /// <summary>Whom a rule is about where nobody else is named.</summary>
    IRuleOwner Player { get; }

    /// <summary>The server's clock, in seconds since 1970.</summary>
    int Now { get; }
    string Language { get; }

    int Setting(string name, int fallback);

    /// <summary>The rows of a design table in their order; null when there is no such table.</summary>
    IEnumerable<IDesignRow>? Table(string name);

    IDesignRow? Design(string table, int id);

    /// <summary>From <paramref name="min"/> up to, but not including, <paramref name="end"/>.</summary>
    int Random(int min, int end);

    /// <summary>Whether an advertisement could play now.</summary>
    bool AdAvailable(int placement);

    /// <summary>The result of a method that rules may call by name.</summary>
    double Method(string name);

    /// <summary>An object that stands behind an "abstract" token, or null when none has that name.</summary>
    MLAbstractInterface? Abstract(string name, List<object?> construct);

    /// <summary>Runs an action after so many seconds.</summary>
    void Later(float seconds, Action action);

    /// <summary>Runs an action when the server's clock has come to that time.</summary>
    void At(int time, Action action);

    /// <summary>A rule has begun (1) or ended (-1) to watch the player's rows.</summary>
    void Watching(int change);

    void Log(string message);
}
