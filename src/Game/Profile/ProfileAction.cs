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
        Game.Me!.getRowSet("friends").OnFrameAfterChange += Refresh; // the other one may ask or answer meanwhile
        Refresh();
    }

    void Refresh()
    {
        if (Exists(this))
            Object.Active = IsDue;
    }

    protected override void OnDestroy()
    {
        Game.Me?.getRowSet("friends").OnFrameAfterChange -= Refresh;
        base.OnDestroy();
    }
}
