namespace Ridar;

/// <summary>One of those who came as far as the player.</summary>
public sealed class VuzavoviMirrendoWinnerDisplay : MonoVuzavovi
{
    [Field] SharedAvatarDisplay _display;

    public void initialize(User? user) => _display.initUserAvatar(user, showUserFrame: true);
}
