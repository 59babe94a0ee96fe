/*
 * Lets the player change a team's card, or write a new team; _alliance is null for the latter. The
 * tap methods open a dialog whose answer goes into a _temp field. For an existing team it is then
 * sent to the server, with StateLoading until the reply brings back StateInfo; for a new one only
 * the card is redrawn. initializeNewClub sets up the new team and tapCreate sends it, after
 * checking cost, name length and cooldown.
 */
namespace Ridar;

// What may be changed, and a team that doesn't exist yet.
public sealed partial class SharedTeamInfo
{
    /// <summary>As the server calls them.</summary>
    const string Name = "name", Description = "description", News = "descriptionPrivate", JoinRules = "joinRules";

    /// <summary>
    /// Updating and creating have their own codes for similar refusals: a taken name is -6 in the
    /// one and -2 in the other, so the two pairs can't be swapped.
    /// </summary>
    const int NameNotAllowed = -5, NameTaken = -6, CreateNameTaken = -2, CreateNotAllowed = -8;

    static VexmorMLNode _createCost => Helpers.settingVXM("alliance_create_cost_ml") ?? VexmorML.Make("[]");

    static int CreationOpens => Game.Me!.personal.getInt("alliance_last_created") + Helpers.settingInt("alliance_creation_cooldown");

    /// <summary>
    /// The comparison is strict. With a team created at 1000 and a cooldown of 600, creation is
    /// still closed at 1600 and open at 1601; hence the + 1 in CreationTimeLeft and in
    /// ShowCooldown.
    /// </summary>
    static bool MayCreate => CreationOpens < ServerTime.Now;

    static string CreationTimeLeft => Helpers.TimeLeft(CreationOpens - ServerTime.Now + 1);

    public void tapEditName() => Edit(Name, "modal_set_field_team_name", _tempName, ModalSetField.EditType.SingleLine, "alliance_name_max",
        text => _tempName = text, Helpers.settingInt("alliance_name_min"));

    public void tapEditDescription() => Edit(Description, "modal_set_field_team_desc", _tempDescription, ModalSetField.EditType.MultiLine,
        "alliance_desc_public_max", text => _tempDescription = text);

    public void tapEditDescriptionPrivate() => Edit(News, "modal_set_field_team_message", _tempClubDescription, ModalSetField.EditType.MultiLine,
        "alliance_desc_private_max", text => _tempClubDescription = text);

    void Edit(string field, string title, string text, ModalSetField.EditType type, string longest, Action<string> keep, int shortest = -1) =>
        ModalSetField.Make(text, new(title), changed =>
    {
        // The text has to be kept before saving, because save sends the _temp fields and not this
        // argument.
        keep(changed);
        save(field);
    }, type, Helpers.settingInt(longest), shortest);

    /// <summary>
    /// The dialog accepts 0, which saveMinLevel raises to 1; the upper bound is the highest level
    /// in the table.
    /// </summary>
    public void tapEditMinLevel() => ModalSetField.Make(_minLevelText.Value, new("modal_set_field_min_level"), saveMinLevel, ModalSetField.EditType.Integer,
        TypeSelect.Select("player_levels")!.rows.Max(static level => level.id), 0);

    public void tapEditLogo()
    {
        // For an existing team the avatar is loaded again when the dialog closes, if the card is
        // still there. For a new one the dialog only reports a logo number.
        if (_alliance != null)
            ModalAllianceLogoSelect.Make(modal => modal.onClose += () =>
            {
                if (Exists(this))
                    _alliance.loadAvatar(_logo, false);
            });
        else
            ModalAllianceLogoSelect.MakeNewAlliance(_tempTeamLogo, modal => modal.onLogoSelected += ShowNewLogo);
    }

    void ShowNewLogo(int logo)
    {
        _tempTeamLogo = logo;
        // The number picks an avatar id from the settings for display, while _tempTeamLogo keeps
        // the number itself, which tapCreate sends.
        Alliance.loadAvatar(_logo, Values.Text(Helpers.settingInt("alliance_create_avatar_id", logo)));
    }

    void handleJoinRules(int rule)
    {
        _tempJoinRules = rule;
        // For a new team the rule just waits in _tempJoinRules until tapCreate.
        if (_alliance != null)
            save(JoinRules);
    }

    /// <summary>A refused text stays in the working copy: the player goes on from there. Others can be changed meanwhile.</summary>
    /// <param name="edited">What the player has changed.</param>
    void save(string edited)
    {
        if (_alliance == null)
        {
            ShowTexts();
            return;
        }
        toState<StateLoading>();
        // The whole working copy goes along, together with the name of the one field that was
        // edited.
        _ = new ServerBase.AlliancesUpdateInfo(_tempName, _tempDescription, _tempClubDescription, _tempJoinRules, edited, reply =>
        {
            // This comes before the Exists test, so a changed rule is announced even if the card
            // was closed meanwhile.
            if (reply.wasSuccessful && edited == JoinRules)
                ZEMBTeams.Announce(_alliance.id);
            if (!Exists(this))
                return;
            // _refused must be settled before StateInfo is entered, because that leads to Copy,
            // which overwrites every text not listed there. After a refused name, _tempName keeps
            // the player's text while the card shows the team's real name.
            if (reply.wasSuccessful)
                _refused.Remove(edited);
            else
                _refused.Add(edited);
            toState<StateInfo>();
            if (!reply.wasSuccessful)
                ZEMBTeams.Say(reply.code switch { NameNotAllowed => "error_alliance_name_profanity", NameTaken => "error_alliance_name_taken", _ => "generic_game_error_message" });
        });
    }

    void saveMinLevel(string text)
    {
        // Inputs such as 0 or -3 become 1.
        int level = Math.Max(1, Values.IntOrZero(text));
        _tempMinLevel = level;
        if (_alliance == null)
        {
            ShowTexts();
            return;
        }
        toState<StateLoading>();
        _ = new ServerBase.AlliancesUpdateMinLevel(level, reply =>
        {
            if (!reply.wasSuccessful)
                ZEMBTeams.Say("error_save_min_level");
            else
                ZEMBTeams.Announce(_alliance.id);
            if (Exists(this))
                toState<StateInfo>();
        });
    }

    /// <summary>Lets the player write a team that is founded with <see cref="tapCreate"/>.</summary>
    public void initializeNewClub()
    {
        // Has to run while _alliance still holds the previous team, or its handlers would stay
        // attached. It also takes handleJoinRules off, so that adding it below doesn't make it run
        // twice.
        Unfollow();
        _alliance = null;
        (_tempJoinRules, _tempMinLevel) = (Constants.Teams.JoinRules.Open, 0);
        _tempName = new StringLocalized("team_create_name_default").value;
        _tempDescription = new StringLocalized("team_create_desc_default").value;
        _tempClubDescription = new StringLocalized("team_create_news_default").value;
        ShowNewLogo(1);
        ShowLeague();
        _costDisplay.fillDisplay(_createCost);
        _idText.Object.Active = _leaveButton.Object.Active = _joinButton.Object.Active = false;
        foreach (SceneObject area in _passcodeAreas)
            area.Active = false;
        _newsArea.Active = _editName.Active = _editDescription.Active = _editNews.Active = _editLogo.Active = _editMinLevel.Active = true;
        _newsAuthorText.Value = "";
        // With autoSave every step reaches _tempJoinRules at once, so a new team needs no save
        // button for its rule.
        _joinRulesToggle.initialize(_tempJoinRules, canEdit: true, autoSave: true);
        _joinRulesToggle.onJoinRulesChanged += handleJoinRules;
        // Entering StateInfo draws nothing without an _alliance, so the card is filled by the
        // calls that follow.
        toState<StateInfo>();
        ShowTexts();
        ShowMembers();
        ShowCooldown();
    }

    void ShowCooldown()
    {
        _createButton.Object.Active = _costDisplay.Object.Active = MayCreate;
        _cooldownArea.Active = !MayCreate;
        // Calls itself again in the first second in which MayCreate is true, which swaps the
        // countdown for the create button.
        if (!MayCreate)
            _cooldownText.countTo(CreationOpens + 1, ShowCooldown);
    }

    public void tapCreate()
    {
        if (!_createCost.canAfford())
        {
            // tapCreate is handed over as the callback, so a call from there goes through all
            // checks again.
            IHelpsToPay.For(_createCost, tapCreate, null);
            return;
        }
        int shortest = Helpers.settingInt("alliance_name_min"), longest = Helpers.settingInt("alliance_name_max");
        // Both bounds are allowed lengths.
        if (_tempName.Length < shortest || _tempName.Length > longest)
            ModalMessage.Refuse(new("alliance_create_name_length_error", shortest, longest));
        else if (!MayCreate)
            ModalMessage.Refuse(new("alliance_create_cooldown_error", CreationTimeLeft));
        else
        {
            // Prevents a second team from a second tap; handleCreated or the last callback turns
            // the button on again.
            _createButton.Interactable = false;
            _ = new ServerBase.AlliancesCreate(_tempName, _tempJoinRules, _tempClubDescription, _tempDescription, _tempTeamLogo, _tempMinLevel,
                handleCreated, true, () => _createButton.Interactable = true);
        }
    }

    void handleCreated(ServerRequest reply)
    {
        // Only the button depends on the card still being there. The sound, the messages and
        // onAllianceJoined follow in either case.
        if (Exists(this))
            _createButton.Interactable = true;
        SoundPlayer.PlaySoundClip(reply.wasSuccessful ? _createdSfx : _refusedSfx);
        if (reply.wasSuccessful)
        {
            ZEMBTeams.TellOfChange();
            onAllianceJoined?.Invoke();
        }
        else
            ZEMBTeams.Say(reply.code switch
            {
                CreateNameTaken => "alliance_create_name_taken",
                CreateNotAllowed => "alliance_create_name_filter",
                _ => "generic_game_error_message",
            });
    }
}
