/*
 * Shows the player whose id is asked for, and refuses Facebook ids and those that Residents
 * doesn't find.
 */
namespace GameServer;

/// <summary>Another player, as everybody may see them.</summary>
sealed class GetPlayerCard : Command
{
    protected override void Run()
    {
        string id = Text("userId");
        if (Flag("isFacebook") || Residents.Player(id, Call) is not { } player)
            throw new Refusal(ReplyCode.Refused, "there is no such player");
        Show(player);
        Reply["userid"] = id;
    }
}
