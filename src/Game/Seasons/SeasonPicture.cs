namespace Ridar;

/// <summary>Gives images the picture that the theme of the season has for them.</summary>
public sealed class SeasonPicture : Component
{
    /// <summary>Of the theme's row; where it has several by their names, the name behind a stroke.</summary>
    [Field] string _column = "point_sprite";
    [Field] List<Image> _images;

    protected override void OnCreate()
    {
        if (Game.Me != null && Seasons.SeasonsTheme is { } theme)
            Show(theme);
    }

    /// <summary>For windows that are about another season than the present one.</summary>
    public void Show(TypeRow theme)
    {
        string[] path = _column.Split('/');
        object? picture = path is [var column, var name] ? theme.getJsonDictionary(column)?.GetValueOrDefault(name) : theme.getRaw(_column);
        foreach (Image image in _images)
            Helpers.SetContent(image, picture);
    }
}
