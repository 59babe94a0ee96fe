namespace Ridar;

/// <summary>What charges the prizes in the other look of the streak, by the theme of the milestone track.</summary>
public sealed class BingoStreaksSuperCharger : Component
{
    [Field] Image _activeImage;
    [Field] Picture _bee, _flower, _honey;

    protected override void Start()
    {
        string? theme = BingoStreaks.AlternativeTheme;
        if (theme is not ("bee" or "flower" or "honey"))
            Log.Error($"Unknown Duz Adade theme: {theme}");
        _activeImage.Picture = theme switch { "honey" => _honey, "flower" => _flower, _ => _bee };
    }
}
