namespace Ridar;

/// <summary>Keeps the player's tournaments in step with the server.</summary>
public static partial class TournamentSync
{
    /// <summary>Asks for the present state; the callback runs with the reply, whatever it says.</summary>
    public static void SyncTournaments(Action? callback) => _ = new ServerBase.TournamentsSync(_ => callback?.Invoke());
}
