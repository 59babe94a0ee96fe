namespace Ridar;

/// <summary>A screen with a way to the settings, which it can point at.</summary>
public interface IShowsCardSettings
{
    void playFourCardSettingsToolTip();
}
