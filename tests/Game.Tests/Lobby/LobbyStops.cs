namespace GameTests;

static class LobbyStops
{
    /// <summary>It lies behind all others.</summary>
    [Stop("modal_lobby")]
    static void Lobby() { }
}
