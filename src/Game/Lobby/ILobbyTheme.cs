namespace Ridar;

/// <summary>Changes the lobby for some days.</summary>
public interface ILobbyTheme
{
    /// <summary>What data says of the picture behind the podium; null for the episode's own.</summary>
    string? Background { get; }

    MusicPlayListDefinition? Music { get; }

    /// <summary>It stays as it is while something else begins.</summary>
    bool IsForHolidays => false;
}
