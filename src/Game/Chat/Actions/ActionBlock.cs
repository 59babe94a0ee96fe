/*
 * Blocks somebody once ModalBlockConfirm is answered with yes, then closes the profile unless the
 * server has refused or it is closed already.
 */
namespace Ridar;

public sealed class ActionBlock : ProfileAction
{
    protected override bool IsDue => !Helpers.IsUserBlocked(Who.id);

    public override void tapMe() => ModalBlockConfirm.Make(Who.id, confirm => confirm.OnBlockConfirmed += Block);

    async void Block(ModalBlockConfirm confirm)
    {
        ServerRequest reply;
        using (Profile.Hold())
            reply = await new Server.BlockUser(int.Parse(Who.id));
        if (!ModalMessage.TellsRefusal(reply) && !Profile.IsClosed)
            Profile.close();
    }
}
