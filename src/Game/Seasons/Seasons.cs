namespace Ridar;

/// <summary>The season that is running for the player.</summary>
public static partial class Seasons
{
    /// <summary>The look of the season.</summary>
    public static TypeRow? SeasonsTheme => CurrentRows.SeasonTheme(RuleWorld.Instance) as TypeRow;
}
