namespace Ridar;

/// <summary>A player's picture in its frame, as it is when somebody asks for it.</summary>
public sealed class SharedAvatarDisplay : Component
{
    [Field] Image _avatarImage;
    [Field] Graphic? _frameImage;

    /// <param name="user">Null for the player.</param>
    public void initUserAvatar(User? user, bool showUserFrame)
    {
        Helpers.SetContent(_avatarImage, Helpers.imageURL(user ?? Game.Me));
        _frameImage?.Object.Active = showUserFrame;
    }
}
