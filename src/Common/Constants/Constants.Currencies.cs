/*
 * Numbers the things that a player can own, spend, find on a card or choose as a boost. Each
 * nested class counts for itself, so a bare number says nothing without its class: 1 is
 * BingoToken, WildPuzzlePiece, ClassicChest and Bee. These are agreed ids and not positions, so
 * they have gaps and must not be renumbered to close them.
 */
namespace Common;

public static partial class Constants
{
    /// <summary>
    /// No two currencies here share a number. An event's pull and milestone ids follow no formula:
    /// Brimlet has 44 and 43, Lunnet 48 and 46, Oskerin 34 and 40. Look up both by name.
    /// </summary>
    public static class Currencies
    {
        public const int BingoToken = 1, PlayerXP = 2, MinigameCurrency = 3, MinigameToken = 4, GyrvaneToken = 5, DaubHighlighter = 6,
            LuckyShot = 8, BingoPassPoints = 9, MissionPoints = 18, WeeklyMissionPoints = 68, SaleDIYToken = 19, KeshBucks = 21,
            DuplicatePackCurrency = 22, Gems = 27, TeamsZobrikConversionCurrency = 36, EventOskerinKeyCurrency = 34,
            EventOskerinMilestoneCurrency = 40, TeamsZobrikToken = 37, ZobrikDoubler = 41, VellicornDoubler = 42,
            EventBrimletPullCurrency = 44, EventBrimletMilestoneCurrency = 43, EventLunnetPullCurrency = 48,
            EventLunnetMilestoneCurrency = 46, EventFennowPullCurrency = 51, EventFennowMilestoneCurrency = 50,
            StandardGumballTokenCurrency = 54, BonusGumballTokenCurrency = 55, CheddarCurrency = 57, SeasonPassPoints = 66,
            SeasonPoints = 67, EventShopCurrency = 71, VIPPoints = 72, FTUEMissionPoints = 74,
            PregamePoints = 20, TeamPoints = 35, RaceTickets = 62, EventPoints = 69;
    }

    public static class Expirables
    {
        public const int WildPuzzlePiece = 1, MagnetGolfBall = 2, CosmicGolfBall = 3, WildCardExpiryId = 4;
    }

    /// <summary>
    /// The chests are not in one run: 1, then 6 to 9, then 35 and 39. A range check such as 6 to 9
    /// therefore misses some of them.
    /// </summary>
    public static class CardItems
    {
        public const int ClassicChest = 1, Minigame = 2, InstantBingo = 3, MoreBalls = 4, DoubleXP = 5, SuperChest = 6, MegaChest = 7,
            EpicChest = 8, LegendaryChest = 9, MythicChest = 35, SuperJackpotChest = 39, Bomb = 14, BaseBall = 16, QuaddleBlocker = 17,
            PelmarCar = 18, PickAxe = 23, KeyFrag = 24, RockBlocker = 25, CollectionBingoLetter = 26, Brimlet = 27,
            CollectionBingoBar = 28, LunnetLuggage = 29, CorvadiBlocker = 30, Fennowtap = 32,
            CollectionBingoFennow = 33, StreakBomb = 34, DuvessaDice = 37;
    }

    /// <summary>
    /// Ranks from 1 to 6 that differ from the chest ids in CardItems: Mega is 3 here, but MegaChest
    /// is 7 there. Convert by name, never by adding an offset.
    /// </summary>
    public static class BoostTypes
    {
        public static class Classic
        {
            public const int ID = 1;
        }

        public static class Super
        {
            public const int ID = 2;
        }

        public static class Mega
        {
            public const int ID = 3;
        }

        public static class Epic
        {
            public const int ID = 4;
        }

        public static class Legendary
        {
            public const int ID = 5;
        }

        public static class Mythic
        {
            public const int ID = 6;
        }
    }

    public static class DuzAdadeThemes
    {
        public const int Bee = 1, Flower = 2, Honey = 3;
    }
}
