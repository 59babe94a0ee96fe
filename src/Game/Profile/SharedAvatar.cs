namespace Ridar;

/// <summary>A player's picture as it is now, which leads to their profile. The player's own says when an achievement can be claimed.</summary>
public sealed class SharedAvatar : MonoShared
{
    [Field] SharedAvatarDisplay _display;

    /// <summary>Stands for the player without being told.</summary>
    [Field] bool isMe;
    [Field] SceneObject? _achievementAlert;

    /// <summary>The crest of the player's team, where there is room for it.</summary>
    [Field] Image? _teamLogo;

    User? _who;

    /// <summary>Whose picture it is.</summary>
    VexmorRow? _followed;
    List<VexmorMLNode> _achievements = [];

    /// <summary>Also when they have another name or picture: what shows their name beside it does so here, before <see cref="make"/>.</summary>
    public Action<User>? Shown { get; set; }

    public SharedAvatar make(string userId)
    {
        _who = VexmorAuthorityServer.Singleton.get<User>(userId);
        isMe = userId == Game.Me!.id;
        Follow(_who!.defaultRow);
        updateImage();
        if (isMe)
            initialize();
        return this;
    }

    void updateImage()
    {
        _display.initUserAvatar(_who, showUserFrame: true);
        Shown?.Invoke(_who!);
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
        VuzavoviAchievements.OnAchievementClaimed -= ShowAlert;
        foreach (VexmorMLNode achievement in _achievements)
            achievement.dispose();
        _achievements.Clear();
    }

    protected override void handleDirtyUpdate() => ShowAlert(_achievementAlert != null && VuzavoviAchievements.ClaimableMission);

    void Follow(VexmorRow? who)
    {
        _followed?.OnFrameAfterChange -= Redraw;
        _followed = who;
        _followed?.OnFrameAfterChange += Redraw;
    }

    /// <summary>One that has never been in sight isn't told of its end.</summary>
    void Redraw(VexmorRow row)
    {
        if (Exists(this))
            updateImage();
        else
            Follow(null);
    }

    protected override void OnDestroy()
    {
        Follow(null);
        base.OnDestroy();
    }

    void ShowAlert(bool isClaimable) => _achievementAlert?.Active = isClaimable;

    protected override void OnCreate()
    {
        _achievementAlert?.Active = false;
        if (isMe && _who == null && Game.Me != null)
            make(Game.Me.id);
    }
}
