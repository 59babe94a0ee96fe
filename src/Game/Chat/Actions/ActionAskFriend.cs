/*
 * Offers friendship if the game allows friends, the other is not blocked, and no friendship or
 * pending request exists. One request serves both to ask and to accept.
 */
namespace Ridar;

/// <summary>Asks the player to be friends, or says yes when they have asked.</summary>
public sealed class ActionAskFriend : ProfileAction
{
    protected override bool IsDue => Helpers.settingInt("max_friends") > 0 && !Helpers.IsUserBlocked(Who.id) && State is not (FriendRecord.Friend or FriendRecord.Pending);

    string State => Game.Me!.getRowSet("friends").get(Who.id)?.getString("state") ?? "";

    public override async void tapMe()
    {
        ServerRequest reply;
        using (Profile.Hold())
            reply = await new ServerBase.FriendsListAsk(Who.id);
        // State is read again after the reply: Friend now means that the request accepted theirs.
        await ModalMessage.Make(!reply.wasSuccessful ? new("You can't ask {0} right now.", Text.Literal(Who.name))
            : State == FriendRecord.Friend ? new("{0} is your friend now!", Text.Literal(Who.name)) : new StringLocalized("Friend request sent to {0}.", Text.Literal(Who.name)));
    }
}
