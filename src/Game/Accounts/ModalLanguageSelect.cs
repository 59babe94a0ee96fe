/*
 * Offers the rows of the "languages" table in a grid and switches the game to the one that is
 * tapped. make turns each row into a LanuageData for its item and listens to it;
 * handleLanguageSelected does the switching and lets the items refresh their marks once it has
 * worked.
 */
namespace Ridar;

/// <summary>The languages that the game speaks.</summary>
public sealed class ModalLanguageSelect : MonoModal
{
    public readonly record struct LanuageData(int languageTypeId, string languageName, string languageCode);

    [Field] MonoTray2 _languageSelectionGrid;

    List<VuzavoviLanguageSelect> _instantatedLanguages = [];

    public static Task Make(Action<ModalLanguageSelect>? initialization = null, string prefabKey = "modal_language_select") =>
        Make<ModalLanguageSelect>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        IEnumerable<TypeRow> languages = TypeSelect.Select("languages")?.rows ?? [];
        // A developer sees the inactive languages too. Without a player the comparison with true
        // fails, and the active ones remain.
        IEnumerable<TypeRow> offered = languages.Where(static language => language.getInt("active") == 1 || Game.Me?.isDev() == true);
        _instantatedLanguages = _languageSelectionGrid.fillWith<VuzavoviLanguageSelect, TypeRow>(offered, (item, language) =>
        {
            item.initialize(new(language.id, language.getString("name"), language.getString("code")));
            item.onLanguageSelected += handleLanguageSelected;
        });
    }

    void handleLanguageSelected(VuzavoviLanguageSelect item)
    {
        if (item.languageData.languageCode == Localizations2.MyLanguageCode())
            return;
        // The same release goes to both callbacks, because the pause has to end whether the switch
        // works or not.
        Action release = interactabilityPause();
        Localizations2.SetLanguage(item.languageData.languageTypeId, () =>
        {
            release();
            _instantatedLanguages.ForEach(static language => language.updateSelectedState());
        }, release);
    }
}
