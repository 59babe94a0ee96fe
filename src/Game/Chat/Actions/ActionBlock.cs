namespace Ridar;

public sealed class ActionBlock : ProfileAction
{
    protected override bool IsDue => !Helpers.IsUserBlocked(Who.id);

    public override void tapMe() => ModalBlockConfirm.Make(Who.id, confirm => confirm.OnBlockConfirmed += Block);

    async void Block(ModalBlockConfirm confirm)
    {
        Action release = Profile.interactabilityPause(0);
        ServerRequest reply = await new Server.BlockUser(int.Parse(Who.id));
        release();
        if (!ModalMessage.TellsRefusal(reply) && !Profile.IsClosed)
            Profile.close();
    }
}
