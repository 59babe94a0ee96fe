namespace Ridar;

/// <summary>The line that has to be crossed to rise, or to fall.</summary>
public sealed class VuzavoviTournamentPromo : MonoVuzavovi
{
    [Field] Image _tierIcon;

    public bool hasSetIcon { get; private set; }

    public void setTierIcon(string path)
    {
        Helpers.SetContent(_tierIcon, path);
        hasSetIcon = true;
    }
}
