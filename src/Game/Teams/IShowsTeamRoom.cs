namespace Ridar;

/// <summary>Shows what the player's team says.</summary>
public interface IShowsTeamRoom
{
    void ShowTeamRoom();
}
