namespace Ridar;

/// <summary>A player's picture, which leads to their profile. The player's own is up to date, and says when an achievement can be claimed.</summary>
public sealed class SharedAvatar : MonoShared
{
    [Field] SharedAvatarDisplay _display;

    /// <summary>Stands for the player without being told.</summary>
    [Field] bool isMe;
    [Field] SceneObject? _achievementAlert;

    /// <summary>The crest of the player's team, where there is room for it.</summary>
    [Field] Image? _teamLogo;

    User? _who;

    /// <summary>The player, while this is theirs.</summary>
    VexmorRow? _followed;
    List<VexmorMLNode> _achievements = [];

    public SharedAvatar make(string userId)
    {
        _who = VexmorAuthorityServer.Singleton.get<User>(userId);
        isMe = userId == Game.Me!.id;
        updateImage();
        if (isMe)
            initialize();
        return this;
    }

    public void updateImage()
    {
        _display.initUserAvatar(_who, showUserFrame: true);
        if (_teamLogo == null)
            return;
        _teamLogo.Object.Active = _who!.alliance != null;
        _who.alliance?.loadAvatar(_teamLogo, allowCustomImage: false);
    }

    /// <summary>Of those that players have sent, none is shown from now on.</summary>
    public void disableCustomAvatars() => _display.disableCustomAvatars();

    public void tapMe() => ModalProfile.Make(ModalProfile.ProfileTabs.Profile, _who);

    protected override void addListeners()
    {
        _followed = Game.Me!.defaultRow;
        _followed.OnFrameAfterChange += Redraw;
        if (_achievementAlert == null)
            return;
        VuzavoviAchievements.OnAchievementClaimed += ShowAlert;
        _achievements = [.. Exchanges.GetRootNodes(Constants.ExchangeIds.Achievements).Where(static node => !node.claimed).Select(static node => node.getReq())];
        foreach (VexmorMLNode achievement in _achievements)
        {
            achievement.activateEvents(0);
            achievement.onProgress += setDirtyData;
        }
    }

    protected override void removeListeners()
    {
        _followed!.OnFrameAfterChange -= Redraw;
        VuzavoviAchievements.OnAchievementClaimed -= ShowAlert;
        foreach (VexmorMLNode achievement in _achievements)
            achievement.dispose();
        _achievements.Clear();
    }

    protected override void handleDirtyUpdate() => ShowAlert(_achievementAlert != null && VuzavoviAchievements.ClaimableMission);

    void Redraw(VexmorRow row)
    {
        if (Exists(this))
            updateImage();
    }

    void ShowAlert(bool isClaimable) => _achievementAlert?.Active = isClaimable;

    protected override void OnCreate()
    {
        _achievementAlert?.Active = false;
        if (isMe && _who == null && Game.Me != null)
            make(Game.Me.id);
    }
}
