/*
 * Holds the words by which code reaches into tables, server answers and saved values. A read takes
 * a table name from TypeTables, then a column from one of the column classes or a row id from
 * SettingsTypeRowIds. The return codes and response keys name fields in what the server sends. The
 * strings have to equal the names on the other side, since a lookup under another spelling finds
 * nothing.
 */
namespace Common;

public static partial class Constants
{
    public static class TypeTables
    {
        public const string EpisodeItems = "bingo_episode_items", Gyrvane = "gyrvanes", PaviloQuorvents = "pavilo_quorvents",
            PaviloQuorventPavilos = "pavilo_quorvent_pavilos", PaviloQuorventRooms = "pavilo_quorvent_rooms",
            PaviloQuorventPrizes = "pavilo_quorvent_prizes", PaviloQuorventConsumerItems = "pavilo_quorvent_consumer_items";
    }

    public static class TypeRowColumns
    {
        public static class BingoEpisodes
        {
            public const string DisplayName = "display_name";
        }

        public static class EconomyScaling
        {
            public const string EventRoomCostAdditive = "event_room_cost_additive",
                EventRoomPuzzleAdditive = "event_room_puzzle_additive";
        }
    }

    /// <summary>
    /// The beginning tells what kind of asset a column names: "prefab_room_background" and
    /// "sprite_room_background" differ in nothing else, so the two room columns are easily swapped.
    /// </summary>
    public static class EpisodeTypeColumns
    {
        public const string PregameBackground = "prefab_pregame_background", PregamePuzzle = "prefab_pregame_puzzle",
            RoomBackground = "prefab_room_background", RoomBackgroundSprite = "sprite_room_background";
    }

    /// <summary>
    /// These are values found in a column, not names of columns, and they begin with a capital.
    /// </summary>
    public static class EpisodeTypes
    {
        public const string Episode = "Episode", Milestone = "Milestone";
    }

    public static class WexlinTypeColumns
    {
        public const string PregameCardItems = "pregame_card_items";
    }

    public static class ZobrikTypeColumns
    {
        public const string Index = "index", Jackpot = "jackpot";
    }

    /// <summary>
    /// "jackpot" is also a column in ZobrikTypeColumns and a code in VantorelsReturnCodes. The
    /// strings are equal but belong to different data, so changing one does not call for changing
    /// the others.
    /// </summary>
    public static class ZobrikReturnCodes
    {
        public const string Multiplier = "multiplier", Jackpot = "jackpot", LastDroppedPayoutId = "last_drop_payout_id";
    }

    public static class VantorelsReturnCodes
    {
        public const string Jackpot = "jackpot", LastRolled = "last_rolled", Bust = "bust";
    }

    public static class ServerResponseKeys
    {
        public const string PiggyBankDeposit = "piggy_bank_deposit";
    }

    public static class EducationPanelKeys
    {
        public const string BingoEpisode = "bingo_episode";
    }

    public static class PersonalKeys
    {
        public const string LastCardAmountPlayed = "last_card_amount_played";
    }

    /// <summary>
    /// Values are kept under these strings between runs. After a change the old value is no longer
    /// found, and the player's choice falls back to the default.
    /// </summary>
    public static class PlayerPrefKeys
    {
        public const string Layout4Cards = "4CardLayoutEnabled", HolidayWelcomeOverride = "overrideWelcome",
            LobbyZoomState = "LobbyZoomState", LocalUserId = "lastLoggedInUser";
    }

    public static class EventEngagement
    {
        public const string ThemeNameKey = "name", ThemeSpriteKey = "sprite";
    }

    /// <summary>
    /// These are the rows in which settings stand, not the settings: 372 says where to read
    /// PackAutoOpenTime and is not itself a time.
    /// </summary>
    public static class SettingsTypeRowIds
    {
        public const int FasfForwardValue = 19, FastForwardReq = 66, TeamsZobrikBetAmounts = 153, UserStatesType = 236,
            PostGameRewardedAdSpeed = 301, PackAutoOpenTime = 372, PackFastForwardTaps = 373, FarmBingoPassMultipler = 84,
            FarmBingoPassBundleMultipler = 245;
    }

    /// <summary>
    /// Ids of the games themselves; the exchanges that have to do with the same games carry other
    /// numbers, such as 31 for TeamsZobrik.
    /// </summary>
    public static class WexlinIds
    {
        public const int ZobrikGameId = 1, VantorelGameId = 2;
    }
}
