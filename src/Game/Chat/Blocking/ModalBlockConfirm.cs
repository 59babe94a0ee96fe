/*
 * Puts the question and reports the answer through one of two events, then closes; the blocking
 * itself is left to the subscriber. Make sets who before it runs the caller's initialization,
 * which is the place to subscribe.
 */
namespace Ridar;

/// <summary>Asks whether somebody should really be blocked. Who opened it does that, in <see cref="OnBlockConfirmed"/>.</summary>
public sealed class ModalBlockConfirm : MonoModalAnimated
{
    public delegate void BlockActionDelegate(ModalBlockConfirm modal);

    [Field] Text _userName;

    public event BlockActionDelegate? OnBlockConfirmed;
    public event BlockActionDelegate? OnBlockCancelled;

    public User who { get; private set; } = null!;

    public static Task Make(string userId, Action<ModalBlockConfirm>? initialization = null, string prefabKey = "modal_block_confirm") => Make<ModalBlockConfirm>(modal =>
    {
        // The id must belong to a user that can be found here, since make reads the name from it.
        modal.who = VexmorAuthorityServer.Singleton.get<User>(userId)!;
        initialization?.Invoke(modal);
    }, prefabKey);

    public override void make()
    {
        base.make();
        _userName.Value = who.name;
    }

    public void tapBlock()
    {
        OnBlockConfirmed?.Invoke(this);
        close();
    }

    public void tapCancel()
    {
        OnBlockCancelled?.Invoke(this);
        close();
    }

    /// <summary>
    /// Going back counts as a no, so OnBlockCancelled is raised for it too.
    /// </summary>
    public override void processBackInput() => tapCancel();
}
