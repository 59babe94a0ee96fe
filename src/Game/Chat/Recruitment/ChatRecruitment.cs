/*
 * Offers team leaders a toggle in the chat and, while it is on, turns each line passed to Sending
 * into a recruitment message. Follow keeps _team and the listener on its members up to date, and
 * setTeamRecruitment decides from them whether the toggle shows and can be used.
 */
namespace Ridar;

/// <summary>Lets those who lead an open team look for members: what they say to everybody then has a button to join.</summary>
public sealed class ChatRecruitment : ChatRoomTools
{
    [Field] SceneObject _teamRecruitmentArea;
    [Field] ToggleStateButton _teamRecruitmentToggle;

    User _me = null!;
    Alliance? _team;

    public override void Sending(Map line)
    {
        if (!_teamRecruitmentToggle.toggleState || _team == null)
            return;
        VexmorRow about = _team.defaultRow;
        line["message_id"] = Constants.Chat.Messages.TeamRecruitment;
        // These keys are the ones that ChatMessageTeamRecruitment reads, so both have to change
        // together. A league below 1 is sent as 1.
        line["meta_data"] = Json.Write(new Map
        {
            ["id"] = _team.id, ["name"] = _team.name, ["min_level"] = about.getString("min_level"), ["avatar"] = about.getString("image"),
            ["league"] = Math.Max(1, about.getInt("tournament_5_league")),
        });
    }

    protected override void OnCreate()
    {
        ZEMBTeams.OnTeamChanged += setTeamRecruitment;
        _me = Game.Me!;
        _me.defaultRow.OnFrameAfterChange += Follow;
        Follow(_me.defaultRow);
    }

    protected override void OnDestroy()
    {
        ZEMBTeams.OnTeamChanged -= setTeamRecruitment;
        _me.defaultRow.OnFrameAfterChange -= Follow;
        Leave();
    }

    void Follow(VexmorRow me)
    {
        // The player's row changes for other reasons too, so listeners move only when the team
        // differs. Leave must run before _team is replaced, since it takes the listener off the
        // old one.
        if (_me.alliance is var team && team != _team)
        {
            Leave();
            _team = team;
            _team?.getRowSet("members").OnFrameAfterChange += setTeamRecruitment;
        }
        setTeamRecruitment();
    }

    void Leave() => _team?.getRowSet("members").OnFrameAfterChange -= setTeamRecruitment;

    /// <summary>A full team doesn't look for anybody.</summary>
    void setTeamRecruitment()
    {
        bool mayRecruit = _team != null && _team.joinRules == Constants.Teams.JoinRules.Open && _team.rank >= Constants.Teams.Ranks.Leader;
        _teamRecruitmentArea.Active = mayRecruit;
        bool hasRoom = mayRecruit && _team!.getRowSet("members").count < Helpers.settingInt("alliance_size");
        _teamRecruitmentToggle.Interactable = hasRoom;
        // Sending looks only at the toggle and the team, so it has to be switched off here once
        // the team is full or the player may not recruit. It stays off when a place becomes free
        // again.
        if (!hasRoom)
            _teamRecruitmentToggle.toggleStateSilent(false);
    }
}
