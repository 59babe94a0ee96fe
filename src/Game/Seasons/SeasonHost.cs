/*
 * On creation, puts the prefab named by the theme's "kesh_prefab" under its own object; without a
 * player or theme nothing appears.
 */
namespace Ridar;

/// <summary>Where the season's presenter stands.</summary>
public sealed class SeasonHost : Component
{
    protected override void OnCreate()
    {
        if (Game.Me != null && Seasons.SeasonsTheme is { } theme)
            Helpers.CreatePrefab(theme.getString("kesh_prefab"), Object);
    }
}
