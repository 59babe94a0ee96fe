/*
 * Shows one player in a window that loads in two steps. Make closes any open profile and stores
 * the player and the first tab, on which make() relies. make() shows what depends only on whose
 * profile it is and asks the server for the rest. The reply comes to handleUserLoaded, which
 * closes the window on a refusal, or else fills it and opens the first tab. IsMe parts the own
 * profile from others' throughout.
 */
namespace Ridar;

/// <summary>Who a player is: their level and honours, what they have done and where they have been. The own profile also has the achievements.</summary>
public sealed partial class ModalProfile : MonoModalAnimated
{
    public enum ProfileTabs { Profile = 0, Episodes = 1, Achievements = 2, Frames = 3 }

    /// <summary>Goes on with the number of the tier.</summary>
    const string VipBadge = "vip/badge-";

    [Field] ProfileLoading _loading;
    [Field] Text _userIdText;
    [Field] SharedNameTag _nameTag;
    [Field] SceneObject _editNameButton, _editLookButton;
    [Field] SharedAvatarDisplay _avatar;

    [Field] Text _levelText;

    /// <summary>Nobody sees how far others are to their next level.</summary>
    [Field] SharedProgressBar _levelProgressBar;

    [Field] SceneObject _vipArea, _leagueArea, _seasonArea;
    [Field] Image _vipImage, _leagueIcon, _seasonLogo;
    [Field] Text _leagueText, _seasonRank;

    [Field] List<SharedStatDisplay> _statDisplays;
    [Field] Text _accountCreated;
    [Field] MonoTray2 _actions;

    User _who = Game.Me!;

    public User who => _who;
    ProfileTabs _startTab;

    /// <summary>
    /// Make puts Game.Me itself into _who when no player is given, so that case counts as the own
    /// profile.
    /// </summary>
    bool IsMe => _who == Game.Me;

    /// <param name="who">Null for the player.</param>
    public static Task Make(ProfileTabs startTab, User? who = null, Action<ModalProfile>? initialization = null, string prefabKey = "modal_profile")
    {
        CloseModalsOfType<ModalProfile>();
        return Make<ModalProfile>(modal =>
        {
            (modal._startTab, modal._who) = (startTab, who ?? Game.Me!);
            initialization?.Invoke(modal);
        }, prefabKey);
    }

    public override void make()
    {
        base.make();
        // This depends on who is looking, not on whose profile it is: a developer sees the id on
        // others' profiles too.
        _userIdText.Object.Active = Game.Me!.isDev();
        _userIdText.Value = _who.id;
        _achievementsTab.Object.Active = _framesTab.Object.Active = _editNameButton.Active = _editLookButton.Active = IsMe;
        if (IsMe)
        {
            // Only the own picture is followed while the window is open; others' are drawn once,
            // when the reply arrives.
            _who.defaultRow.OnFrameAfterChange += ShowPicture;
            VuzavoviAchievements.OnAchievementClaimed += ShowAchievementDot;
            // The event comes only with a claim, so the dot's first state has to be asked for
            // here.
            ShowAchievementDot(VuzavoviAchievements.ClaimableMission);
        }
        // Loading is entered before the request goes out, so that the reply's StateLoaded comes
        // after it and stays.
        _loading.toState<ProfileLoading.StateLoading>();
        _ = new Server.ProfileQuickView(_who.id, after: handleUserLoaded);
    }

    public void tapName() => ModalSetName.Make();

    /// <summary>Whether somebody whom the game has asked for is gone, which the player then reads.</summary>
    internal static bool TellsOfEnd(ServerRequest reply)
    {
        bool isGone = reply.code == ReplyCode.Refused;
        if (isGone)
            _ = ModalMessage.Refuse(new("This player doesn't play here any more."));
        return isGone;
    }

    void ShowPicture(VexmorRow row) => _avatar.initUserAvatar(_who, showUserFrame: true);

    void handleUserLoaded(ServerRequest reply)
    {
        // The player may close the window while the request is under way; nothing is filled then.
        if (IsClosed)
            return;
        // Somebody who is gone is tested for first. The || then stops, so TellsRefusal isn't asked
        // about a reply that has already been explained.
        if (TellsOfEnd(reply) || ModalMessage.TellsRefusal(reply))
        {
            close();
            return;
        }
        _loading.toState<ProfileLoading.StateLoaded>();
        Map seen = reply.parsed!;
        DateTime created = Helpers.unixTimeStampToDateTime(seen.GetValueForKey("create_time", 0));
        _accountCreated.Value = new StringLocalized("Playing since {0}", Helpers.Date(created)).value;
        updateProfileInfo(seen.GetValueForKey("vip_tier_id", 0));
        ShowSeason(seen.GetValueForKey("seasons_rank", 0));
        _actions.Object.Active = !IsMe;
        // Each row of the table names the prefab of one button. initialize hands it this window
        // and the player shown, from which it decides whether it is due.
        if (!IsMe)
            _actions.fillWith<ProfileAction, TypeRow>(TypeSelect.Select("profile_actions")!, (action, _) => action.initialize(this, _who),
                row => Helpers.CreateSceneObject(row.getString("prefab"), _actions.Object)?.Get<ProfileAction>());
        OpenFirstTab();
    }

    void updateProfileInfo(int vipTier)
    {
        _nameTag.initialize(_who);
        ShowPicture(_who.defaultRow);
        foreach (SharedStatDisplay stat in _statDisplays)
            stat.initialize(_who);
        ShowLevel();
        ShowLeague();
        // Tier 3 needs the picture "vip/badge-3". Tier 0, which is also the default when the reply
        // has no tier, hides the area, and so does a tier without a picture.
        _vipArea.Active = vipTier > 0 && Assets.Has<Picture>($"{VipBadge}{vipTier}");
        if (_vipArea.Active)
            _vipImage.Picture = Assets.Get<Picture>($"{VipBadge}{vipTier}");
    }

    void ShowLevel()
    {
        _levelText.Value = Helpers.Number(_who.playerLevel);
        PayoutsMilestones.PayoutsMilestone? next = PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel).nextApproachingMilestone;
        // The milestone is looked up without naming a player, so the bar shows only on the own
        // profile. It hides there too when no further milestone is left.
        _levelProgressBar.Object.Active = IsMe && next != null;
        if (next == null)
            return;
        _levelProgressBar.fillAmount = next.progressPercent;
        _levelProgressBar.setText(next.progressText());
    }

    void ShowLeague()
    {
        // A player without a league has the whole area hidden; one with a league needs "content"
        // in its row, from which the icon is taken.
        TypeRow? league = TournamentSync.LeagueOf(_who);
        _leagueArea.Active = league != null;
        if (league == null)
            return;
        Helpers.SetContent(_leagueIcon, league.getJsonDictionary("content")!["icon"]);
        _leagueText.Value = league.getStringLocalized("name");
    }

    void ShowSeason(int rank)
    {
        string? logo = Seasons.SeasonsTheme?.getString("logo");
        // No season theme and an empty logo both hide the area. With a logo, a rank of 0 or less
        // reads "Unranked".
        _seasonArea.Active = logo is { Length: > 0 };
        if (!_seasonArea.Active)
            return;
        Helpers.SetContent(_seasonLogo, logo);
        _seasonRank.Value = rank > 0 ? Helpers.Number(rank) : new StringLocalized("Unranked").value;
    }

    protected override void OnDestroy()
    {
        // On others' profiles these handlers were never added, and removing one that isn't there
        // does nothing. On the own profile the static event would otherwise keep calling a
        // destroyed window.
        _who.defaultRow.OnFrameAfterChange -= ShowPicture;
        VuzavoviAchievements.OnAchievementClaimed -= ShowAchievementDot;
        base.OnDestroy();
    }
}
