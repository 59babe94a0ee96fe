/*
 * Chooses one of five states for a player, by whether they have teams unlocked, whether they are
 * the current player and whether they are in a team. init stores the player, follows their row and
 * calls Refresh, which picks the state and decides on the invite and join buttons. Where init
 * hasn't been called by Start, the player is taken from the enclosing profile modal.
 */
namespace Ridar;

/// <summary>On a player's profile: their team, or why they have none, and whether the two can come into one.</summary>
public sealed class ProfileTeamsController : MonoStateMachine
{
    [Field] Text _teamNameText, _teamMinLevelText, _unlockTeamsText;
    [Field] Image _teamLogoIcon, _teamLeagueIcon;
    [Field] Button _joinTeamButton, _inviteTeamButton, _inviteTeamButtonNoTeam;

    /// <summary>
    /// Null until init has run, which Start and OnDestroy both test for.
    /// </summary>
    User _who = null!;

    static int Size => Helpers.settingInt("alliance_size");

    bool _isMe => _who == Game.Me;

    /// <summary>
    /// A missing unlock row gives null, and null &gt; 0 is false, so it counts as locked.
    /// </summary>
    bool _teamsUnlocked => _who.getRowSet("feature_unlocks").get(Constants.ExchangeNodeIds.FeatureUnlocks.Teams)?.getInt("claims") > 0;

    public void init(User who)
    {
        _who = who;
        _who.defaultRow.OnFrameAfterChange += Changed; // among other things, which team they are in
        Refresh();
    }

    public void tapTeam() => ModalAllianceInfo.MakeAlliance(_who.alliance!);

    public void tapFindTeam() => ModalTeamsSearchAndCreate.Make(create: false);

    public void tapJoin()
    {
        // Off until the reply or the other callback frees it, so a second tap can't send a second
        // request.
        _joinTeamButton.Interactable = false;
        ZEMBTeams.JoinTeam(Values.Int(_who.alliance!.id), "", reply =>
        {
            Free(_joinTeamButton);
            if (reply.wasSuccessful)
                ModalMessage.Make(new("message_team_joined"));
        }, () => Free(_joinTeamButton));
    }

    public void tapInvite()
    {
        // After a success both buttons stay off; only a failure turns them on again.
        _inviteTeamButton.Interactable = _inviteTeamButtonNoTeam.Interactable = false; // once is enough
        ZEMBTeams.InviteUser(Values.Int(_who.id), reply =>
        {
            if (reply.wasSuccessful)
                ModalMessage.Make(new("{0} has been invited.", Text.Literal(_who.name)));
            else if (Exists(this))
                _inviteTeamButton.Interactable = _inviteTeamButtonNoTeam.Interactable = true;
        });
    }

    /// <summary>
    /// The profile may have been closed while the request ran, and then its buttons must not be
    /// touched. Refresh follows because the attempt may have changed who is in the team.
    /// </summary>
    void Free(Button button)
    {
        if (!Exists(this))
            return;
        button.Interactable = true;
        Refresh();
    }

    void Changed(VexmorRow row) => Refresh();

    protected override void OnDestroy()
    {
        // _who is null if init never ran. The row can outlive this component, so the handler has
        // to be taken off.
        _who?.defaultRow.OnFrameAfterChange -= Changed;
        base.OnDestroy();
    }

    void Refresh()
    {
        // The lock is tested first: a player without the unlock gets a locked state even if they
        // have a team.
        toState(!_teamsUnlocked ? _isMe ? typeof(StateTeamsLocked) : typeof(StateOtherUserTeamsLocked)
            : _who.alliance != null ? typeof(StateInTeam) : _isMe ? typeof(StateCurrentUserNotInTeam) : typeof(StateOtherUserNotInTeam));
        bool open = !_isMe && _teamsUnlocked;
        _inviteTeamButton.Object.Active = _inviteTeamButtonNoTeam.Object.Active = open && MayInvite();
        _joinTeamButton.Object.Active = open && MayJoin();
    }

    /// <summary>
    /// Besides room, level and rules, the inviter's own rank must allow recruiting; a rank without
    /// a row doesn't. Players already in the inviter's team are left out.
    /// </summary>
    bool MayInvite() => Game.Me!.alliance is { } mine && _who.alliance != mine && Fits(mine, _who) && TypeSelect.Select("alliance_ranks", mine.rank)?.getInt("can_recruit") > 0;

    bool MayJoin() => ZEMBTeams.IsUnlocked && _who.alliance is { } theirs && theirs != Game.Me!.alliance && Fits(theirs, Game.Me);

    /// <summary>
    /// With a size of 30, a team of 30 is full. A player whose level equals the minimum gets in,
    /// and a closed team takes nobody, not even by invitation.
    /// </summary>
    static bool Fits(Alliance team, User who) =>
        team.getRowSet("members").count < Size && who.playerLevel >= team.getInt("min_level") && team.joinRules != Constants.Teams.JoinRules.Closed;

    /// <summary>The profile makes its pages when it knows whom it shows.</summary>
    protected override void Start()
    {
        if (_who == null && Object.GetAbove<ModalProfile>() is { } profile)
            _ = Load(profile.who);
    }

    /// <summary>Of strangers only their team's number is known.</summary>
    async Task Load(User who)
    {
        // Refresh reads the team's members, minimum level and rules, so for another team these are
        // fetched before init. The own team, or no team, needs no request.
        if (who.alliance is { } team && team != Game.Me!.alliance)
            await new Server.TeamsQuickView(team.id);
        if (Exists(this))
            init(who);
    }

    sealed class StateInTeam : MonoState<ProfileTeamsController>
    {
        public override void enter(Map? parameters = null)
        {
            Alliance team = _m._who.alliance!;
            _m._teamNameText.Value = team.name;
            team.loadAvatar(_m._teamLogoIcon, false);
            // A minimum of 0 reads as level 1.
            _m._teamMinLevelText.Value = new StringLocalized("From level {0}", Math.Max(1, team.getInt("min_level"))).value;
            ZEMBTeams.ShowLeague(_m._teamLeagueIcon, team.getInt("tournament_5_league"));
        }
    }

    sealed class StateCurrentUserNotInTeam : MonoState<ProfileTeamsController>;

    sealed class StateOtherUserNotInTeam : MonoState<ProfileTeamsController>;

    sealed class StateTeamsLocked : MonoState<ProfileTeamsController>
    {
        public override void enter(Map? parameters = null) => _m._unlockTeamsText.Value = ZEMBTeams.Opening;
    }

    sealed class StateOtherUserTeamsLocked : MonoState<ProfileTeamsController>;
}
