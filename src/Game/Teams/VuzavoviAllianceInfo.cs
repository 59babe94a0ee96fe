/*
 * Shows one member of a team and lets the player remove, promote or demote them. The initialize
 * method fills in what stays fixed and subscribes to the member's row; Follow then redraws score,
 * presence, rank and buttons whenever the row changes. A tap on a rank or kick button goes through
 * Ask, which confirms it and checks that the member is still in the row set before the server
 * request is sent. When the server agrees, TellTeam passes the news on. Deleting the row destroys
 * this entry, and OnDestroy takes both handlers off the row again.
 */
namespace Ridar;

/// <summary>A member of a team, with what the player's own rank allows to do about them.</summary>
public sealed class VuzavoviAllianceInfo : MonoVuzavovi
{
    /// <summary>
    /// Indexed by place less one. The length also decides who gets a medal, so a fourth picture
    /// here would give place 4 one too.
    /// </summary>
    static readonly string[] _medals = ["kit/medal-gold", "kit/medal-silver", "kit/medal-bronze"];

    [Field] SharedAvatar _avatar;
    [Field] SharedNameTag _nameTag;
    [Field] Text _scoreText, _levelText, _placeText, _rankText, _onlineText;
    [Field] Image _medal, _leagueIcon, _scoreIcon;
    [Field] SceneObject _active, _inactive, _buttonsArea;
    [Field] Button _kickButton, _promoteButton, _demoteButton;
    [Field] StringLocalized _kickPlayerConfirm = new("Remove {0} from the team?"), _promotePlayerConfirm = new("Promote {0}?"), _demotePlayerConfirm = new("Demote {0}?"),
        _promotePlayerWarning = new("You'll give up your own rank: {0}."), _promotePlayerCannotUndo = new("You can't undo this.");

    VexmorRow _vexmorRow = null!;
    User _who = null!;
    string _scoreColumn = "";
    /// <summary>
    /// Set by tapPromote when the promotion costs the player their own rank. SetRank reads it once
    /// the server has replied.
    /// </summary>
    bool _demoted;

    /// <summary>
    /// Null while the player is in no team, which determinePermissions takes as having no rights at
    /// all.
    /// </summary>
    static TypeRow? _myUserRank => Game.Me!.alliance is { } mine ? TypeSelect.Select("alliance_ranks", mine.rank) : null;

    int Rank => _vexmorRow.getInt("rank");

    bool IsMe => _who == Game.Me;

    public void initialize(VexmorRow row, int leaderboardRank, string membersRowScoreColumn, string scoreIcon)
    {
        (_vexmorRow, _scoreColumn) = (row, membersRowScoreColumn);
        _who = VexmorAuthorityServer.Singleton.get<User>(row.getString("userid"))!;
        (_medal.Object.Active, _placeText.Value) = (leaderboardRank <= _medals.Length, Helpers.Number(leaderboardRank));
        // Places count from 1: place 3 takes _medals[2], place 4 hides the medal, and a 0 would
        // read index -1.
        if (_medal.Object.Active)
            Helpers.SetContent(_medal, _medals[leaderboardRank - 1]);
        _avatar.make(_who.id);
        _nameTag.initialize(_who);
        Helpers.SetContent(_scoreIcon, scoreIcon);
        _levelText.Value = Helpers.Number(Math.Max(1, _who.playerLevel));
        TypeRow? league = TournamentSync.LeagueOf(_who);
        _leagueIcon.Object.Active = league != null;
        if (league != null)
            Helpers.SetContent(_leagueIcon, league.getJsonDictionary("content")!["icon"]);
        if (IsMe)
            toState<StateMe>();
        else
            toState<StateOther>();
        // The events only come with later changes, so Follow is called once by hand for the first
        // drawing.
        row.onBeforeDelete += handleRemoved;
        row.OnFrameAfterChange += Follow;
        Follow(row);
    }

    void Follow(VexmorRow row)
    {
        _scoreText.Value = Helpers.Number(row.getLong(_scoreColumn));
        // With a window of 300, somebody away for 300 still counts as online and somebody away for
        // 301 doesn't. The player's own entry is online whatever its row says.
        int away = ServerTime.Now - row.getInt("last_active");
        bool isActive = IsMe || away <= Helpers.settingInt("alliance_member_active_window");
        (_active.Active, _inactive.Active) = (isActive, !isActive);
        _onlineText.Value = isActive ? new StringLocalized("Online").value : new StringLocalized("{0} ago", Helpers.TimeToHuman(away, 1)).value;
        _rankText.Value = TypeSelect.Select("alliance_ranks", Rank)?.getStringLocalized("name") ?? "";
        determinePermissions();
    }

    void determinePermissions()
    {
        // Stays null for the player's own entry and for members of another team, which turns every
        // button off and hides their area.
        TypeRow? mine = !IsMe && _vexmorRow.rowSet.vexmorObject == Game.Me!.alliance ? _myUserRank : null;
        // With a can_demote_at of 2, members of rank 1 and 2 can be removed, and one of rank 3
        // can't.
        bool outranked = mine != null && Rank <= mine.getInt("can_demote_at");
        _kickButton.Interactable = outranked;
        // Demoting needs the same right as removing, and a rank of at least Leader, so that there
        // is a lower one to go to.
        _demoteButton.Interactable = outranked && Rank >= Constants.Teams.Ranks.Leader;
        // The member's next rank may be can_promote_to itself but not beyond: with 3, rank 2 can
        // still rise and rank 3 can't.
        _promoteButton.Interactable = mine != null && Rank < mine.getInt("can_promote_to");
        _buttonsArea.Active = outranked || _promoteButton.Interactable;
    }

    public void tapMe() => ModalProfile.Make(ModalProfile.ProfileTabs.Profile, _who);

    public void tapKick() => Ask(_kickPlayerConfirm, async () =>
    {
        // Off while the request runs, so that a second tap can't send another. Only a refusal
        // turns it on again.
        _kickButton.Interactable = false;
        string name = _vexmorRow.getString("userid");
        ServerRequest reply = await new ServerBase.AlliancesKick(Values.Int(name));
        if (!ModalMessage.TellsRefusal(reply))
        {
            AnalyticsManager.LogEvent("kickedClubMember", new() { ["removedID"] = name });
            TellTeam();
        }
        else if (Exists(this))
            _kickButton.Interactable = true;
    });

    public void tapPromote()
    {
        TypeRow next = TypeSelect.Select("alliance_ranks", Rank + 1)!;
        // A max_count of -1 means no limit. Otherwise the player gives up their rank if the member
        // is to get that same rank and it is full: with a max_count of 1, a player of rank 3 who
        // promotes a member of rank 2 makes room for them.
        _demoted = next.getInt("max_count") != -1 && Game.Me!.alliance!.rank == next.id &&
            _vexmorRow.rowSet.Count(member => member.getInt("rank") == next.id) >= next.getInt("max_count");
        List<StringLocalized> more = [];
        if (_demoted)
            more.Add(new(_promotePlayerWarning.key, next.getStringLocalized("name")));
        // If no rank's can_demote_at reaches the new one, nobody could demote the member
        // afterwards. With 2 as the highest, a promotion to 3 gets this warning.
        if (next.id > TypeSelect.Select("alliance_ranks")!.rows.Max(static rank => rank.getInt("can_demote_at")))
            more.Add(_promotePlayerCannotUndo);
        Ask(_promotePlayerConfirm, () => SetRank(next.id), more);
    }

    public void tapDemote() => Ask(_demotePlayerConfirm, () => SetRank(Rank - 1), []);

    /// <summary>
    /// Each entry of more goes on a line of its own below the question. The row set is searched on
    /// confirming and not on asking, as it can change while the question is open.
    /// </summary>
    void Ask(StringLocalized question, Action yes, List<StringLocalized>? more = null)
    {
        StringLocalized text = new(question.key, Text.Literal(_who.name));
        foreach (StringLocalized line in more ?? [])
        {
            text.appendString("\n");
            text.appendStringLocalized(line);
        }
        ModalConfirm.Make(text, () =>
        {
            if (_vexmorRow.rowSet.get(_who.id) != null)
                yes();
            else
                ModalMessage.Refuse(new("{0} isn't in the team any more.", Text.Literal(_who.name))); // they left meanwhile
        });
    }

    async void SetRank(int rank)
    {
        ServerRequest reply = await new ServerBase.AlliancesSetRank(Values.Int(_vexmorRow.getString("userid")), rank);
        if (ModalMessage.TellsRefusal(reply))
            return;
        // Comes before the check below, because the team has to hear of the new rank even if this
        // entry was destroyed during the wait.
        TellTeam();
        if (!Exists(this))
            return;
        // The player's own rights have changed too, so the whole window closes. Otherwise only
        // this entry is redrawn.
        if (_demoted)
            Object.GetAbove<ModalAllianceInfo>()?.close();
        else
            Follow(_vexmorRow);
    }

    /// <summary>Lets the games of the others look at the team again.</summary>
    static void TellTeam()
    {
        string team = Game.Me!.alliance?.id ?? "";
        ZEMBTeams.Announce(team);
        SocketManager.InjectChatMessage(SocketManager.Quote.MessageType.System, Constants.Chat.Rooms.Team, "", Constants.Chat.Messages.TeamRecruitmentJoined, team);
    }

    void handleRemoved(VexmorRow row) => Object.Destroy();

    protected override void OnDestroy()
    {
        // Null if the entry is destroyed before initialize has run, in spite of the declared type.
        if (_vexmorRow != null)
        {
            _vexmorRow.onBeforeDelete -= handleRemoved;
            _vexmorRow.OnFrameAfterChange -= Follow;
        }
        base.OnDestroy();
    }

    public sealed class StateMe : MonoState<VuzavoviAllianceInfo>;

    sealed class StateOther : MonoState<VuzavoviAllianceInfo>;
}
