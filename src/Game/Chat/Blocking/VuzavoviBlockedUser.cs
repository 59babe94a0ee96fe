/*
 * Loads the profile of one blocked user, shows it, and sends the request to unblock.
 * ModalBlockedUsers counts the loads to release its paging, and rebuilds its page on
 * OnUserUnblocked.
 */
namespace Ridar;

/// <summary>Somebody whom the player has blocked, and may hear again.</summary>
public sealed class VuzavoviBlockedUser : MonoVuzavovi
{
    [Field] SharedAvatar _avatar;
    [Field] Text _userName;
    [Field] Button _unblock;

    public event Action? OnUserUnblocked;
    public event Action? onUserLoadComplete;

    public string userId { get; private set; } = "";

    public void initialize(string userId)
    {
        this.userId = userId;
        toState<StateLoading>();
        _ = new Server.ProfileQuickView(userId, after: _ =>
        {
            // Comes before the check that this item exists, because the window waits for the
            // report of each item, even one removed meanwhile.
            onUserLoadComplete?.Invoke();
            if (!Exists(this))
                return;
            toState<StateReady>();
            _avatar.Shown = who => _userName.Value = who.shownName;
            _avatar.make(userId);
        });
    }

    public void tapUnblock()
    {
        // Off while the request runs, and on again only after a refusal; after a success the
        // listener replaces the item.
        _unblock.Interactable = false;
        _ = new Server.UnBlockUser(int.Parse(userId), after: reply =>
        {
            if (!ModalMessage.TellsRefusal(reply))
                OnUserUnblocked?.Invoke();
            else if (Exists(this))
                _unblock.Interactable = true;
        });
    }

    sealed class StateLoading : MonoState<VuzavoviBlockedUser>;

    sealed class StateReady : MonoState<VuzavoviBlockedUser>;
}
