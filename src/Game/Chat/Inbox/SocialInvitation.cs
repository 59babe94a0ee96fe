namespace Ridar;

/// <summary>Beside a letter that invites the player to a team: leads there. The letter is gone once they are in.</summary>
public sealed class SocialInvitation : Component
{
    [Field] VuzavoviSocialGift _letter;

    public void tapTeam()
    {
        if (Json.ParseMap(_letter.row.getString("metadata")) is { } leads && VexmorAuthorityServer.Singleton.get(Values.Text(leads.GetValueOrDefault("id")), "alliance") is Alliance team)
            ModalAllianceInfo.MakeAlliance(team, Values.Text(leads.GetValueOrDefault("passcode")));
    }

    protected override void Update()
    {
        if (_letter.row.rowSet.get(_letter.row.getInt("id")) == null)
            Object.Destroy();
    }
}
