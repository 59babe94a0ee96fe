namespace Ridar;

/// <summary>
/// A button on others' profiles, for something that players can do with each other. Features have theirs in the table "profile_actions":
/// templates made of profile/Action with such a component.
/// </summary>
public abstract class ProfileAction : MonoVuzavovi
{
    protected ModalProfile Profile { get; private set; } = null!;
    protected User Who { get; private set; } = null!;

    protected abstract bool IsDue { get; }

    public abstract void tapMe();

    public void initialize(ModalProfile profile, User who)
    {
        (Profile, Who) = (profile, who);
        Refresh();
    }

    protected void Refresh() => Object.Active = IsDue;
}
