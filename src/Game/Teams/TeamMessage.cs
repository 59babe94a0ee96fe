namespace Ridar;

/// <summary>Somebody has done something for the player, changed something about their team, or removed them from it.</summary>
sealed class TeamMessage : ISystemMessage
{
    readonly Sparingly _sync = new(Sync);

    public string Command => "teamSync";

    public void Received(Map message) => _sync.Do();

    static void Sync()
    {
        _ = new ServerBase.MessagesSync(null, afterTime: -1, sendProfiles: false); // gifts come there
        Look();
    }

    /// <summary>Brings the team as it is now. Who is in none any more reads so.</summary>
    internal static async void Look()
    {
        bool hadTeam = Game.Me!.alliance != null;
        await new ServerBase.AlliancesSync();
        if (!hadTeam || Game.Me.alliance != null)
            return;
        MonoModal.CloseModalsOfType<ModalAllianceInfo>();
        ZEMBTeams.TellOfChange();
        ZEMBTeams.Say("vuzavovi_alliance_member_user_kicked_message");
    }
}
