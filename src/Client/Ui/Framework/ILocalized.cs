namespace Ridar;

/// <summary>Shows words, and has to find them anew when the player chooses another language.</summary>
public interface ILocalized
{
    void updateLanguage();
}
