namespace Ridar;

/// <summary>A player's picture in the frame that they wear, as it is when somebody asks for it. What is locked is pale.</summary>
public sealed class SharedAvatarDisplay : Component
{
    /// <summary>Enough colour is left to want it.</summary>
    internal const float Grey = 0.4f;

    /// <summary>The row of "customizations" that stands for a picture of one's own.</summary>
    const int OwnPicture = 34;

    [Field] Image _avatarImage;

    /// <summary>Makes the picture stand out.</summary>
    [Field] Graphic? _frameImage;

    Image? _worn;
    bool _hidesSentPictures;

    /// <summary>From now on a sign stands for pictures that players have sent.</summary>
    public void disableCustomAvatars() => _hidesSentPictures = true;

    /// <param name="user">Null for the player.</param>
    public void initUserAvatar(User? user, bool showUserFrame)
    {
        user ??= Game.Me!;
        if (_hidesSentPictures && Values.Text(user.val("image")).StartsWith("pictures/"))
            setAvatar(TypeSelect.Select("customizations", OwnPicture)!);
        else
            Helpers.SetContent(_avatarImage, Helpers.imageURL(user));
        setFrame(showUserFrame ? user.getInt("avatar_frame") : 0);
        _frameImage?.Object.Active = showUserFrame;
    }

    /// <param name="avatarId">0 for the player's own.</param>
    public void setAvatarAndFrame(int avatarId, int frameId)
    {
        if (avatarId == 0)
            Helpers.SetContent(_avatarImage, Helpers.imageURL(Game.Me));
        else
            setAvatar(TypeSelect.Select("customizations", avatarId)!);
        setFrame(frameId);
    }

    public void initAvatarId(int avatarId, User? user = null) => setAvatarAndFrame(avatarId, (user ?? Game.Me!).getInt("avatar_frame"));

    public void setUserFrame(User? user, int frameId)
    {
        Helpers.SetContent(_avatarImage, Helpers.imageURL(user ?? Game.Me));
        setFrame(frameId);
    }

    public void setAvatar(TypeRow look) => setPicture(look.getString("sprite"));

    public void setPicture(string picture) => Helpers.SetContent(_avatarImage, picture);

    /// <param name="frameId">0, like one that nobody knows, leaves the picture with the edge that all have.</param>
    public void setFrame(int frameId)
    {
        TypeRow? frame = frameId == 0 ? null : TypeSelect.Select("frames", frameId);
        if (frame != null && !Exists(_worn))
        {
            _worn = Template.Create("profile/Frame", Object).Get<Image>();
            _worn!.Object.SiblingIndex = Object.Children.First((_frameImage ?? _avatarImage).Object.IsWithin).SiblingIndex + 1; // signs on the picture stay in front
        }
        if (!Exists(_worn))
            return;
        _worn.Object.Active = frame != null;
        if (frame != null)
            Helpers.SetContent(_worn, frame.getString("sprite"));
    }

    public void setAvatarLocked(bool isLocked) => Lock(_avatarImage, isLocked);

    public void setFrameLocked(bool isLocked)
    {
        if (Exists(_worn))
            Lock(_worn, isLocked);
    }

    /// <summary>White all at once, with its frame, then slowly itself again.</summary>
    public Sequence flashAvatarWhite(float duration = 0.6f) => Both(duration, static (picture, duration) => picture.DOFlashWhite(duration));

    public Sequence fadeAvatarWhite(float white, float duration) => Both(duration, (picture, duration) => picture.DOFadeToWhite(white, duration));

    Sequence Both(float duration, Func<Image, float, Tween> tween)
    {
        Sequence both = new Sequence().Owner(this).Append(tween(_avatarImage, duration));
        return Exists(_worn) && _worn.Object.Active ? both.Join(tween(_worn, duration)) : both;
    }

    /// <summary>Also what moves in the picture's place.</summary>
    static void Lock(Image picture, bool isLocked) => picture.Object.GetOrAdd<Group>().Grey = isLocked ? Grey : 0;
}
