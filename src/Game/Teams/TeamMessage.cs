namespace Ridar;

/// <summary>Somebody has done something for the player, or removed them from their team.</summary>
sealed class TeamMessage : ISystemMessage
{
    public string Command => "teamSync";

    public async void Received(Map message)
    {
        _ = new ServerBase.MessagesSync(null, afterTime: -1, sendProfiles: false); // gifts come there
        bool hadTeam = Game.Me!.alliance != null;
        await new ServerBase.AlliancesSync();
        if (!hadTeam || Game.Me.alliance != null)
            return;
        MonoModal.CloseModalsOfType<ModalAllianceInfo>();
        ZEMBTeams.TellOfChange();
        ZEMBTeams.Say("vuzavovi_alliance_member_user_kicked_message");
    }
}
