/*
 * Marks an in-app message as seen by the player, once the design table has shown that its id
 * exists.
 */
namespace GameServer;

sealed class InAppMessageSeen : Command
{
    protected override void Run()
    {
        DesignRow message = Design["in_app_messages"][Int("message")] ?? throw new Refusal(ReplyCode.Refused, "there is no such message");
        Me["in_app_messages"][message.Id]["seen"] = 1;
    }
}
