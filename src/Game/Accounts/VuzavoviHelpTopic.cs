namespace Ridar;

/// <summary>A page of the help, in the list of them.</summary>
public sealed class VuzavoviHelpTopic : MonoVuzavovi
{
    [Field] Text _title;
    [Field] SceneObject _openDisplay;

    public event Action<VuzavoviHelpTopic>? onTap;

    public TypeRow page { get; private set; } = null!;

    /// <summary>By which the page is opened from elsewhere; most have none.</summary>
    public string key => page.hasColumn("key") ? page.getString("key") : "";

    public void initialize(TypeRow page)
    {
        this.page = page;
        _title.Value = new StringLocalized(page.getString("title")).value;
        setOpen(false);
    }

    public void setOpen(bool open) => _openDisplay.Active = open;

    public void tap() => onTap?.Invoke(this);
}
