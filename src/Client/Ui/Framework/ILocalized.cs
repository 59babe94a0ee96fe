namespace Ridar;

/// <summary>
/// Shows words that code has put together, and does it anew when the player chooses another language. Texts that stand in templates
/// and in data follow by themselves.
/// </summary>
public interface ILocalized
{
    void updateLanguage();
}
