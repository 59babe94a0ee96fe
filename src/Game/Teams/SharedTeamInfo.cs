/*
 * Shows one team's card and keeps it in step with the team's rows. initialize binds a team,
 * follows its changes and enters StateInfo, which calls updateClubInfo for the player's rights
 * and, through it, ShowTeam for the contents. The _temp fields hold the working copy that edits
 * are sent from; a team still being written uses them with _alliance null. Changes that arrive
 * during a save aren't drawn at once, but the return to StateInfo redraws the card. Unfollow takes
 * the handlers off before another team is bound and on destruction.
 */
namespace Ridar;

/// <summary>
/// A team's card. Strangers join from here, members leave, those whose rank allows it change what it says, and whoever founds a team
/// writes it here first.
/// </summary>
public sealed partial class SharedTeamInfo : MonoStateMachine
{
    const float Moment = 2;

    [Field] Text _nameText, _descriptionText, _newsText, _newsAuthorText, _minLevelText, _memberText, _idText, _passcodeText;

    /// <summary>Until the player may found another team.</summary>
    [Field] Countdown _cooldownText;
    [Field] Image _logo, _leagueBadge;
    [Field] SharedJoinRulesToggle _joinRulesToggle;
    [Field] Button _joinButton, _leaveButton, _createButton;
    [Field] SceneObject _editName, _editDescription, _editNews, _editMinLevel, _editLogo, _newsArea, _cooldownArea;
    [Field] List<SceneObject> _passcodeAreas;
    [Field] MLDisplay _costDisplay;
    [Field] Sound _createdSfx, _refusedSfx;
    [Field] StringLocalized _leaveClubConfirm = new("Do you want to leave your team?"), _resetPassCode = new("Make a new code? The old one won't work anymore."),
        _inviteByPassCodeInfo = new("Anyone who searches for this code can join the team.");

    /// <summary>
    /// Null while a new team is being written. Unfollow needs the old value, so call it before
    /// assigning another.
    /// </summary>
    Alliance? _alliance;
    string _currentAlliancePasscode = "", _tempName = "", _tempDescription = "", _tempClubDescription = "";
    /// <summary>
    /// The rank the edit buttons were last set for. FollowMembers compares it with MyRank to notice
    /// a promotion or demotion.
    /// </summary>
    TypeRow? _currentRankPermissionsTypeRow;
    int _tempJoinRules, _tempTeamLogo = 1, _tempMinLevel;

    /// <summary>What the server has refused. The card shows what the team is called all the same.</summary>
    readonly HashSet<string> _refused = [];

    public event Action? onAllianceJoined, onAllianceLeft;

    bool IsMine => _alliance != null && _alliance == Game.Me!.alliance;

    /// <summary>
    /// Null for a team that isn't the player's, which makes May refuse every right.
    /// </summary>
    TypeRow? MyRank => IsMine ? TypeSelect.Select("alliance_ranks", _alliance!.rank) : null;

    static int Size => Helpers.settingInt("alliance_size");

    /// <summary>
    /// The player must be in a team when this is called.
    /// </summary>
    public void initializeToCurrentTeam() => initialize(Game.Me!.alliance!, Game.Me.alliance!.passcode);

    public void initialize(Alliance alliance, string passcode)
    {
        Unfollow();
        (_alliance, _currentAlliancePasscode) = (alliance, passcode);
        // Refused texts belong to the team shown before; if they stayed listed, Copy would keep
        // that team's texts in the working copy of this one.
        _refused.Clear();
        ShowLeague();
        _idText.Object.Active = Game.Me!.isDev();
        _idText.Value = $"id: {alliance.id}";
        _joinRulesToggle.onJoinRulesChanged += handleJoinRules;
        alliance.getRowSet("members").OnFrameAfterChange += FollowMembers;
        alliance.defaultRow.OnFrameAfterChange += Follow;
        alliance.personal.OnFrameAfterChange += Follow;
        toState<StateInfo>();
    }

    /// <summary>Somebody else may be writing too.</summary>
    void Follow(VexmorRow row)
    {
        // During a save nothing is redrawn; entering StateInfo afterwards catches up.
        if (state is StateInfo)
            ShowTeam();
    }

    void ShowLeague() => ZEMBTeams.ShowLeague(_leagueBadge, _alliance?.getInt("tournament_5_league") ?? 0);

    /// <summary>
    /// A team that doesn't exist yet counts its founder: with a size of 30 it reads 1/30.
    /// </summary>
    void ShowMembers() => _memberText.Value = $"{_alliance?.getRowSet("members").count ?? 1}/{Size}";

    /// <summary>Who leads may have gone, and the player may do other things here now.</summary>
    void FollowMembers()
    {
        ShowMembers();
        // Buttons and rights are set again only if the player's rank differs; otherwise the new
        // count is enough.
        if (state is StateInfo && MyRank != _currentRankPermissionsTypeRow)
            updateClubInfo();
    }

    /// <summary>The working copy is as the team is, but for what was refused.</summary>
    void Copy(Alliance team)
    {
        if (!_refused.Contains(Name))
            _tempName = team.name;
        if (!_refused.Contains(Description))
            _tempDescription = team.description;
        if (!_refused.Contains(News))
            _tempClubDescription = team.descriptionPrivate;
    }

    /// <summary>Of a team that doesn't exist yet.</summary>
    void ShowTexts()
    {
        (_nameText.Value, _descriptionText.Value) = (_tempName, _tempDescription);
        _newsText.Value = _tempClubDescription;
        _minLevelText.Value = Helpers.Number(Math.Max(1, _tempMinLevel));
    }

    /// <summary>Shows the team as it is, and what the player may do here.</summary>
    void updateClubInfo()
    {
        // Must come first, because May reads this field for all the buttons below.
        _currentRankPermissionsTypeRow = MyRank;
        ShowMembers();
        _cooldownArea.Active = _createButton.Object.Active = _costDisplay.Object.Active = false;
        _leaveButton.Object.Active = IsMine;
        _joinButton.Object.Active = !IsMine && MayJoin(_alliance!);
        _editName.Active = _editLogo.Active = May("edit_name");
        // The rights go crosswise to the fields: edit_news opens the public description and
        // edit_description the members' news, which ShowTeam follows too.
        _editDescription.Active = May("edit_news");
        _editNews.Active = May("edit_description");
        _editMinLevel.Active = May("edit_min_level");
        // Differs from the team's rule, so that ShowTeam sets the toggle up again with the rights
        // just found. On a mere row change it is left alone, and a choice not yet saved survives.
        _tempJoinRules = -1;
        ShowTeam();
        if (IsMine)
            ZEMBTeams.TellOfChange();
    }

    void ShowTeam()
    {
        // Renews the working copy first, so that a later edit of one field sends the others as
        // they are now.
        Copy(_alliance!);
        (_nameText.Value, _descriptionText.Value, _newsText.Value) = (_alliance!.name, ZEMBTeams.Motto(_alliance.description), _alliance.descriptionPrivate);
        _minLevelText.Value = Helpers.Number(Math.Max(1, _alliance.getInt("min_level")));
        _alliance.loadAvatar(_logo, false);
        // Members see the news area if there is news; an empty one appears only for those who may
        // write it.
        _newsArea.Active = IsMine && (_alliance.descriptionPrivate.Length > 0 || May("edit_description"));
        if (_tempJoinRules != _alliance.joinRules) // nobody else's change takes a choice back that the player is about to make
            _joinRulesToggle.initialize(_tempJoinRules = _alliance.joinRules, May("edit_join_rules"), autoSave: false);
        // An author number below 1 means that no name is shown.
        _newsAuthorText.Value = _alliance.descriptionPrivateAuthor < 1 ? "" : VexmorAuthorityServer.Singleton.get<User>(Values.Text(_alliance.descriptionPrivateAuthor))!.name;
        refreshPasscode();
    }

    /// <summary>
    /// Without a rank row the comparison with null is false, so strangers have no rights.
    /// </summary>
    bool May(string right) => _currentRankPermissionsTypeRow?.getInt(right) > 0;

    /// <summary>
    /// LetsIn learns only whether the card was opened with a passcode; the code itself is sent by
    /// tapJoin.
    /// </summary>
    bool MayJoin(Alliance team) => ZEMBTeams.IsUnlocked && team.getRowSet("members").count < Size && Game.Me!.playerLevel >= team.getInt("min_level") &&
        ZEMBTeams.LetsIn(team, _currentAlliancePasscode.Length > 0);

    void refreshPasscode()
    {
        // The code is shown only for invite-only teams and to ranks that may see it. Otherwise the
        // label is emptied as well, so no earlier code remains in it.
        bool shown = May("see_passcode") && _alliance!.joinRules == Constants.Teams.JoinRules.InviteOnly;
        foreach (SceneObject area in _passcodeAreas)
            area.Active = shown;
        _passcodeText.Value = shown ? _alliance!.passcode : "";
    }

    public void tapCopyPasscode()
    {
        Input.Host?.Clipboard = _alliance!.passcode;
        TooltipFactory.CreateTooltipText(new StringLocalized("Copied").value, _passcodeText.Object.Parent!, duration: Moment);
    }

    public void tapPasscodeHelp() => ModalMessage.Make(_inviteByPassCodeInfo);

    public void tapResetPasscode() => ModalConfirm.Make(_resetPassCode, () => _ = new ServerBase.AlliancesPasscodeReset(reply =>
    {
        // The label is filled again from the team's passcode, not from the reply.
        if (!ModalMessage.TellsRefusal(reply) && Exists(this))
            refreshPasscode();
    }));

    public void tapJoin()
    {
        _joinButton.Interactable = false;
        ZEMBTeams.JoinTeam(Values.Int(_alliance!.id), _currentAlliancePasscode, reply =>
        {
            if (!Exists(this))
                return;
            _joinButton.Interactable = true;
            if (!reply.wasSuccessful)
                return;
            // The card is redrawn before the event is raised, because a listener may close it:
            // ModalTeamsSearchAndCreate does.
            updateClubInfo();
            onAllianceJoined?.Invoke();
        }, () => _joinButton.Interactable = true);
    }

    public void tapLeave() => ModalConfirm.Make(_leaveClubConfirm, () =>
    {
        _leaveButton.Interactable = false;
        // The button stays off until the reply. If the card is gone by then, onAllianceLeft isn't
        // raised.
        ZEMBTeams.LeaveTeam(null, reply =>
        {
            if (!Exists(this))
                return;
            _leaveButton.Interactable = true;
            if (reply.wasSuccessful)
                onAllianceLeft?.Invoke();
        });
    });

    void Unfollow()
    {
        // Removing a handler that isn't attached does nothing, so this can also run before a first
        // team is bound.
        _joinRulesToggle.onJoinRulesChanged -= handleJoinRules;
        if (_alliance != null)
        {
            _alliance.getRowSet("members").OnFrameAfterChange -= FollowMembers;
            _alliance.defaultRow.OnFrameAfterChange -= Follow;
            _alliance.personal.OnFrameAfterChange -= Follow;
        }
    }

    protected override void OnDestroy()
    {
        Unfollow();
        base.OnDestroy();
    }

    sealed class StateInfo : MonoState<SharedTeamInfo>
    {
        public override void enter(Map? parameters = null)
        {
            // A team still being written has no rows to show; initializeNewClub fills the card
            // itself.
            if (_m._alliance != null)
                _m.updateClubInfo();
        }
    }

    /// <summary>Something is being saved.</summary>
    sealed class StateLoading : MonoState<SharedTeamInfo>;
}
