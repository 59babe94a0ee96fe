namespace Ridar;

/// <summary>Announces a season that has begun, and its great prize.</summary>
public sealed class ModalSeasonStart : MonoModalAnimated
{
    [Field] Text _name;
    [Field] Image _seasonThemeLogo;
    [Field] SceneObject _background;
    [Field] Countdown _time;
    [Field] MLDisplay _prize;
    [Field] Button _button;

    public static Task Make(string prefabKey = "modal_season_start") => Make<ModalSeasonStart>(null, prefabKey);

    public override void make()
    {
        TypeRow theme = Seasons.SeasonsTheme!;
        Helpers.CreatePrefab(theme.getString("prefab_background"), _background);
        _name.Value = new StringLocalized(theme.getString("name")).value;
        Helpers.SetContent(_seasonThemeLogo, theme.getString("logo"));
        closeAt(Seasons.SeasonsPRow.getInt("end_time"), _time);
        base.make();
        _prize.fillDisplay(AlbumHelpers.WholePayout);
    }

    public void tapOpenEvent()
    {
        _button.Interactable = false;
        ModalSeasons.Make();
        close();
    }
}
