namespace Ridar;

/// <summary>What is collected and spent in a season looks like the season.</summary>
sealed class SeasonTokenPicture : ITokenPicture
{
    public object? PictureOf(VexmorMLLeaf token, TypeRow type) => (type.table.name, type.id) switch
    {
        ("currencies", Constants.Currencies.SeasonPassPoints) => Seasons.SeasonsTheme?.getRaw("point_sprite"),
        ("currencies", Constants.Currencies.SeasonPoints) when !Seasons.IsNewStyleSeason => Seasons.SeasonsTheme?.getRaw("currency_sprite"),
        _ => null,
    };
}
