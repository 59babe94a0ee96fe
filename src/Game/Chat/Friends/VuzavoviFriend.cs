/*
 * Shows one person and lets the player answer, ask, cancel, remove or send a gift. initialize
 * fills the item, and Show chooses the MonoState from the record's state. Requests to the server
 * go through Send, which holds the item in StateLoading until the reply and then calls Show again.
 */
namespace Ridar;

/// <summary>A friend in the inbox, or somebody who would like to be one, was asked, or could be.</summary>
public sealed class VuzavoviFriend : MonoVuzavovi
{
    [Field] SharedAvatar _avatar;
    [Field] Text _name, _level;
    [Field] SceneObject _gift;

    FriendRecord _friend;

    public void initialize(FriendRecord friend)
    {
        _friend = friend;
        // Set before make, so that the callback is in place whenever the avatar reports whom it
        // shows.
        _avatar.Shown = who => _name.Value = who.shownName;
        _avatar.make(friend.userId);
        _level.Value = new StringLocalized("Level {0}", friend.user.playerLevel).value;
        _gift.Active = ActionSendGift.HasTeams(Game.Me!) && ActionSendGift.HasTeams(friend.user);
        Show();
    }

    public void tapAccept() => Send(reply => _ = new ServerBase.FriendsListReply(_friend.userId, 1, reply));

    public void tapDecline() => Send(reply => _ = new ServerBase.FriendsListReply(_friend.userId, 0, reply));

    public void tapCancel() => Send(reply => _ = new ServerBase.FriendsListCancelRequest(_friend.userId, reply));

    public void tapAsk() => Send(reply => _ = new ServerBase.FriendsListAsk(_friend.userId, reply));

    public void tapGift() => ModalSendGifts.Make(_friend.user);

    public void tapRemove() => ModalConfirm.Make(new StringLocalized("{0} will no longer be your friend.", Text.Literal(_friend.name)),
        () => Send(reply => _ = new ServerBase.FriendsListUnfriend(_friend.userId, reply)));

    /// <summary>The list follows the rows; who was refused is shown as before.</summary>
    void Send(Action<Reply> send)
    {
        toState<StateLoading>();
        send(reply =>
        {
            // A refusal is told even if the item is gone by now, as the list may have been
            // refilled while the request ran.
            ModalMessage.TellsRefusal(reply);
            if (Exists(this))
                Show();
        });
    }

    /// <summary>
    /// For a record from the friend list, state is looked up in the player's rows at each call, so
    /// Show sees what the reply changed; a row that is gone gives "" and thus StateLoading. A
    /// record from the social network keeps the state "Facebook" whatever the rows say, so after
    /// tapAsk it shows StateKnown until the list makes a new item.
    /// </summary>
    void Show() => toState(_friend.state switch
    {
        FriendRecord.Asked => typeof(StateAsked),
        FriendRecord.Pending => typeof(StatePending),
        FriendRecord.Friend => typeof(StateFriend),
        nameof(FriendRecord.Source.Facebook) => typeof(StateKnown),
        _ => typeof(StateLoading),
    });

    sealed class StateAsked : MonoState<VuzavoviFriend>;

    sealed class StatePending : MonoState<VuzavoviFriend>;

    sealed class StateFriend : MonoState<VuzavoviFriend>;

    /// <summary>From the social network, and not yet a friend here.</summary>
    sealed class StateKnown : MonoState<VuzavoviFriend>;

    sealed class StateLoading : MonoState<VuzavoviFriend>;
}
