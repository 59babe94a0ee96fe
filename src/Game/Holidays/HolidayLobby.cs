/*
 * Gives the lobby the running holiday's background and music, or null for either.
 */
namespace Ridar;

sealed class HolidayLobby : ILobbyTheme
{
    public string? Background => HolidayThemes.Look("lobby_background");
    public bool IsForHolidays => true;
    /// <summary>
    /// A missing requirement gives null, which is not false, so the music plays.
    /// </summary>
    public MusicPlayListDefinition? Music => HolidayThemes.Look("lobby_music") is { } music && Helpers.settingVXM("play_holiday_music_req_ml")?.canAfford() != false
        ? Helpers.Create<MusicPlayListDefinition>(music) : null;
}
