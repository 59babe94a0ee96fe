/*
 * One row of a language list: it shows the name it is given, marks itself when its code equals the
 * current one, and passes itself to its listeners when chosen, leaving the switch to them.
 */
namespace Ridar;

/// <summary>A language that the player can choose.</summary>
public sealed class VuzavoviLanguageSelect : MonoVuzavovi
{
    [Field] Text _langaugeNameDisplay;
    [Field] SceneObject _isActiveLanguageDisplay;

    public event Action<VuzavoviLanguageSelect>? onLanguageSelected;

    public ModalLanguageSelect.LanuageData languageData { get; private set; }

    public void initialize(ModalLanguageSelect.LanuageData languageData)
    {
        this.languageData = languageData;
        _langaugeNameDisplay.SetTextProperties(languageData.languageName);
        updateSelectedState();
    }

    /// <summary>
    /// Compares only when called, so call it again after the language has changed.
    /// </summary>
    public void updateSelectedState() => _isActiveLanguageDisplay.Active = languageData.languageCode == Localizations2.MyLanguageCode();

    public void handleVuzavoviSelected() => onLanguageSelected?.Invoke(this);
}
