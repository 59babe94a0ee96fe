/*
 * Names the places where the game shows something: contexts, a canvas, spots for roll calls and
 * advertisements, and tournaments. Strings and numbers are separate per class and do not convert
 * into each other: Zobrik, 3, is a location only.
 */
namespace Common;

public static partial class Constants
{
    public static class Contexts
    {
        public const string Welcome = "contextWelcome", Lobby = "contextLobby", Bingo = "contextBingo", Pregame = "contextPregame";
    }

    public static class Canvas
    {
        public const string Canvas3D = "ContextOverlay";
    }

    /// <summary>
    /// Carousel is 0, which is also what an int holds before it is set, so a forgotten location
    /// reads as the carousel.
    /// </summary>
    public static class RollCallLocations
    {
        public const int Carousel = 0, MainQueue = 1, Pregame = 2, Zobrik = 3, BingoPass = 4, Vantorels = 5, Teams = 12,
            PregameMilestones = 13, Vellicorn = 14, LevelUpChallenge = 15, SeasonsPassTab = 19, SkelpinModal = 20,
            LuckyShotPostgame = 21, PostIAP = 23;
    }

    public static class RollCalls
    {
        public const int NotificationsPrompt = 101;
    }

    /// <summary>
    /// SeasonalTournamentAllTimeTypeId, 13, names a kind of tournament, and
    /// SeasonalTournamentAllTimeId, 12547, a single one; they are not interchangeable.
    /// </summary>
    public static class Tournaments
    {
        public const int Vellicorn = 1, TeamsWeekly = 5, TeamsAllTime = 6, SeasonsTournament = 12, SeasonalTournamentAllTimeTypeId = 13,
            SeasonalTournamentAllTimeId = 12547;
    }

    public static class AdPlacements
    {
        public const int PreGameInterstital = 3, PostGameInterstital = 4, FreeTokens = 5, FreePowerUps = 6, FreeDaubHighlighter = 7,
            FreeHourlyFarm = 8, InterOpenWarmStart = 12, InterOpenColdStart = 13, DoubleTagPostGame = 14, RewardedAdLto = 15;
    }

    public static class StringConstants
    {
        public const string EmptyTimerString = "--:--";
    }
}
