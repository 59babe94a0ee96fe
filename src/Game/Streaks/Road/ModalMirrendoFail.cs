namespace Ridar;

/// <summary>The player has fallen from the road, and is out of it this time.</summary>
public sealed class ModalMirrendoFail : MonoModalAnimated
{
    [Field] SharedAvatarDisplay _avatarDisplay;

    public static Task Make(Action<ModalMirrendoFail>? initialization = null, string prefabKey = "modal_mirrendo_fail") => Make<ModalMirrendoFail>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        _avatarDisplay.initUserAvatar(null, showUserFrame: true);
    }
}
