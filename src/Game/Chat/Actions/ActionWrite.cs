namespace Ridar;

/// <summary>Nobody reads what is written to a resident.</summary>
public sealed class ActionWrite : ProfileAction
{
    protected override bool IsDue => !Helpers.IsUserBlocked(Who.id) && Who.getInt("resident") == 0;

    public override void tapMe() => ModalConversation.Make(Who);
}
