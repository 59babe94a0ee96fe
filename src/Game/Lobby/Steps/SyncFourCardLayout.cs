namespace Ridar;

/// <summary>Tells the server of a choice that was made when only the device knew of it.</summary>
sealed class SyncFourCardLayout : LobbyStep
{
    const string Preference = "4CardLayoutEnabled";

    public override string Name => "syncFourCardLayout";
    public override bool IsDue => Preferences.Has(Preference);

    public override Task Run()
    {
        _ = new Server.ToggleFourCardLayout(Preferences.Get(Preference, 0) == 1);
        Preferences.Remove(Preference);
        return Task.CompletedTask;
    }
}
