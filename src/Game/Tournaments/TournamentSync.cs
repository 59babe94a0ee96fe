namespace Ridar;

/// <summary>Keeps the player's tournaments in step with the server.</summary>
public static partial class TournamentSync
{
    static readonly List<Action?> _waiting = [];

    static TournamentSync() => Statics.OnReset(_waiting.Clear);

    /// <summary>Asks for the present state; a call while one is under way joins it. Every caller is called back, whatever the reply says.</summary>
    public static void SyncTournaments(Action? callback)
    {
        _waiting.Add(callback);
        if (_waiting.Count > 1)
            return;
        _ = new ServerBase.TournamentsSync(_ =>
        {
            Action?[] all = [.. _waiting];
            _waiting.Clear();
            foreach (Action? each in all)
                each?.Invoke();
        });
    }
}
