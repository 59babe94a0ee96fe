namespace Ridar;

/// <summary>Changes the lobby for some days of the year.</summary>
public interface ILobbyTheme
{
    /// <summary>What data says of the picture behind the podium; null for the episode's own.</summary>
    string? Background { get; }

    MusicPlayListDefinition? Music { get; }
}
