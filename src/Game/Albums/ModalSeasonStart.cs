/*
 * Announces the current season with its background, logos, remaining time and main prize. make
 * fills all of it from the theme and the season's row, and tapOpenEvent leads on to ModalSeasons.
 */
namespace Ridar;

/// <summary>Announces a season that has begun, and its great prize.</summary>
public sealed class ModalSeasonStart : ModalOfSeason
{
    [Field] Text _name;

    /// <summary>The sign that announces the season, with its logo on it.</summary>
    [Field] Image _seasonThemeLogo, _logo;
    [Field] SceneObject _background;
    [Field] Countdown _time;
    [Field] MLDisplay _prize;
    [Field] Button _button;

    public static Task Make(string prefabKey = "modal_season_start") => Make<ModalSeasonStart>(null, prefabKey);

    public override void make()
    {
        Helpers.CreatePrefab(Theme.getString("prefab_background"), _background);
        _name.Value = new StringLocalized(Theme.getString("name")).value;
        Helpers.SetContent(_seasonThemeLogo, Theme.getString("season_start_logo"));
        Helpers.SetContent(_logo, Theme.getString("logo"));
        // The window closes by itself at the season's end, so it can't go on announcing one that
        // is over.
        closeAt(Seasons.SeasonsPRow.getInt("end_time"), _time);
        base.make();
        _prize.fillDisplay(Exchanges.Get(Constants.ExchangeIds.SeasonsShop).getNode(Constants.ExchangeNodeIds.SeasonShop.SeasonRoot)!.Payout);
    }

    public void tapOpenEvent()
    {
        // A second tap before the window has closed would open ModalSeasons twice.
        _button.Interactable = false;
        ModalSeasons.Make();
        close();
    }
}
