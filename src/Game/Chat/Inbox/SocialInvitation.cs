namespace Ridar;

/// <summary>Beside a letter that invites the player to a team: lets them in. The letter is gone then.</summary>
public sealed class SocialInvitation : Component
{
    [Field] VuzavoviSocialGift _letter;
    [Field] ChatMessageTeamRecruitment _offer;

    protected override void Start()
    {
        _offer.onJoined += ShowTeam;
        _offer.initialize(Json.ParseMap(_letter.row.getString("metadata")) ?? []);
    }

    protected override void Update()
    {
        if (_letter.row.rowSet.get(_letter.row.getInt("id")) == null)
            Object.Destroy();
    }

    void ShowTeam()
    {
        MonoModal.CloseModalsOfType<ModalTeams>();
        ModalTeams.Make();
        Object.GetAbove<ModalSocial>()?.close();
    }
}
