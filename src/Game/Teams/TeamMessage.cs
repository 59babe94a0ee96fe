namespace Ridar;

/// <summary>Somebody has done something for the player, changed something about their team, or removed them from it.</summary>
sealed class TeamMessage : ISystemMessage
{
    /// <summary>Seconds in which further messages are one more question: a team whose card is being written keeps no game busy.</summary>
    const float Rest = 2;

    bool _rests, _isAskedAgain;

    public string Command => "teamSync";

    public void Received(Map message)
    {
        if (_rests)
            _isAskedAgain = true;
        else
            Ask();
    }

    async void Ask()
    {
        (_rests, _isAskedAgain) = (true, false);
        Game.DelayedCallback(() =>
        {
            _rests = false;
            if (_isAskedAgain)
                Ask();
        }, Rest);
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
