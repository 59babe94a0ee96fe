/*
 * Shows a member of the team and reports through onUserSelected that they were picked; the sending
 * is left to the listener.
 */
namespace Ridar;

/// <summary>Somebody of the team, who can be sent something.</summary>
public sealed class VuzavoviTeamsSendItem : MonoVuzavovi
{
    [Field] Text _name, _level;
    [Field] SharedAvatar _avatar;
    [Field] Button _sendButton;

    User _who = null!;

    public event Action<User>? onUserSelected;

    public void initialize(VexmorRow member)
    {
        _who = VexmorAuthorityServer.Singleton.get<User>(member.getString("userid"))!;
        _level.Value = Helpers.Number(Math.Max(1, _who.playerLevel));
        // Set before make, so that the name is filled in even if the avatar is shown at once.
        _avatar.Shown = who => _name.Value = who.shownName;
        _avatar.make(_who.id);
    }

    public void tapSendItem()
    {
        // Stays off after the first tap, so one entry reports its member only once.
        _sendButton.Interactable = false;
        onUserSelected?.Invoke(_who);
    }
}
