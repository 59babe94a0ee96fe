/*
 * Holds the ids of exchanges, of the nodes inside some of them, and of payouts, shop tabs and
 * offers. An exchange is named in two steps: ExchangeIds gives the exchange, and the class of like
 * name in ExchangeNodeIds gives a node within it. Payout ids are kept apart by kind, as
 * milestones, timed and random. The numbers overlap between classes, so an id has to travel with
 * the knowledge of which class it came from.
 */
namespace Common;

public static partial class Constants
{
    /// <summary>
    /// No number occurs twice here, though the list is not in numeric order: ShopCategories is 13
    /// and stands beside ShopItems, 3. Look through the whole list before giving out a new number.
    /// </summary>
    public static class ExchangeIds
    {
        public const int Episodes = 1, BingoRooms = 2, ShopItems = 3, ShopCategories = 13, Wexlins = 4, WexlinTokens = 5,
            PaviloQuorvent = 6, PaviloQuorventPavilos = 7, PaviloQuorventRooms = 8, PaviloQuorventPrizes = 9,
            PaviloQuorventTindrelBoxes = 10, Gyrvanes = 11, Missions = 12, FeatureUnlocks = 14, PiggyBanks = 15,
            ShopChainCategories = 16, ShopChainItems = 17, Achievements = 18, ShopDIYItems = 19, EventHyperBoxes = 20,
            EventBingoGroups = 21, EventBingoRooms = 22, Frames = 23, EventHyperShopItems = 26, EventQuaddlePulls = 27,
            EventVantorelsPulls = 32, TeamsCollectionWeekly = 28, TeamsCollectionItems = 29, TeamsZobrikCurrencyConversion = 30,
            TeamsZobrik = 31, EventOskerinPulls = 33, EventBrimletPulls = 34, EventLunnetPulls = 36, EventFennowPulls = 37,
            EventHyperCollections = 39, LuckyShotPulls = 38, Pinatas = 41, BackStagePasses = 42, SeasonsShop = 45, RaceToPavilo = 47,
            AdWatchReward = 48, SeasonsSets = 49, SeasonsStarShop = 50, SeasonsBoxes = 51, EventShop = 54, FtueZobrikItems = 55;
    }

    /// <summary>
    /// A node id is unique only within its exchange. Node 1 is DailyReward among the feature
    /// unlocks, DailyWheel among the gyrvanes and SeasonRoot in the season shop.
    /// </summary>
    public static class ExchangeNodeIds
    {
        public static class ShopItems
        {
            public const int BackstagePass = 44, BackstagePassFree = 45, FreeDaubHighlighter = 31, DaubDeal = 21, EventSeasonsPass = 95,
                EventSeasonsPassBundle = 96, BingoPass = 5, BingoPassPack = 77, BingoPassFTUE = 122, SeasonsPass = 209,
                SeasonsPassBundle = 210;
        }

        /// <summary>
        /// These ids differ from those that the same features have elsewhere: PiggyBank is 11 here,
        /// 14 as a tutorial and, as PiggyBanks, 15 as an exchange.
        /// </summary>
        public static class FeatureUnlocks
        {
            public const int DailyReward = 1, Zobrik = 3, Vellicorn = 4, BingoPass = 6, EventRooms = 7, PinataParty = 9, PiggyBank = 11,
                Missions = 12, DuzAdade = 13, Quessant = 14, Teams = 16, TindrelGame = 18, FTUEMissions = 19, ProgressStreaks = 20,
                Collections = 21, SeasonsPass = 22;
        }

        public static class Gyrvanes
        {
            public const int DailyWheel = 1, PremiumWheel = 2, AdWheel = 3;
        }

        public static class BackstagePasses
        {
            public const int DailyPass = 1;
        }

        public static class SeasonShop
        {
            public const int SeasonRoot = 1, GoldenShop = 20;
        }
    }

    /// <summary>
    /// Runs from 1 to 10 without a gap, so 0 is no group and can be told from all of them.
    /// </summary>
    public static class EventBingoRoomGroups
    {
        public const int Thimsel = 1, Pelmar = 2, Quaddle = 3, Vantorels = 4, Oskerin = 5, Brimlet = 6, Lunnet = 7, Fennowtap = 8,
            Corvadi = 9, Duvessa = 10;
    }

    /// <summary>
    /// In the four pairs of basic and premium the premium id is one higher, as in 2 and 3 or 46 and
    /// 47. The pairs themselves are scattered, so the second basic one, 44, cannot be worked out
    /// from the first, 2.
    /// </summary>
    public static class PayoutsMilestones
    {
        public const int PlayerLevel = 1, BingoPassBasic = 2, BingoPassPremium = 3, BingoPassBasic2 = 44, BingoPassPremium2 = 45,
            BingoPassFTUE = 46, BingoPassPremiumFTUE = 47, PregameMilestones = 15, QuaddleEvent = 21, LunnetMilestone = 27,
            PelmarMilestone = 20, ThimselMilestone = 19, LevelUpChallengeMilestone = 23, HyperEventMilestone = 31,
            LuckyShotMilestone = 30, GrandFinal = 32, SeasonPassBasic = 33, SeasonPassPremium = 34, WeeklyMissions = 35, DailyLoginMilestone = 49;
    }

    public static class PayoutsTimed
    {
        public const int DailyLoginReward = 1, PaviloQuorventTindrelBoxes = 2, HourlyFarms = 3, DailyPack = 4,
            Giftbox = 5, SeasonsDailyPack = 6, GyrvanePayouts = 7;
    }

    /// <summary>
    /// PowerUps, 16, is an id of its own beside the three by rarity, 17 to 19, and not a sum or a
    /// range of them.
    /// </summary>
    public static class PayoutsRandomIds
    {
        public const int PowerUps = 16, CommonPowerUps = 17, RarePowerUps = 18, LegendaryPowerUps = 19, TeamsCollectionSymbols = 30;
    }

    public static class RandomPayoutTables
    {
        public const string ZobrikPayouts = "zobrik_payouts";
    }

    /// <summary>
    /// The same number as ExchangeNodeIds.ShopItems.BingoPass, written out a second time; a change
    /// to one has to be made to the other.
    /// </summary>
    public static class BingoPass
    {
        public const int BingoPassShopItem = 5;
    }

    /// <summary>
    /// Tab ids do not give the order of the names: boosts are 7, gems 4. The table name is the text
    /// under which the rows of the same shop are found.
    /// </summary>
    public static class Shop
    {
        public const int DefaultStartTabID = 1, TokensStartTabID = 2, PowerupsStartTabID = 3, BoostsStartTabID = 7, GemsStartTabID = 4,
            LuckyShotTabID = 5;
        public const string TypeTableName = "shop_items";
    }

    /// <summary>
    /// Within this class the bare name Shop means the nested class and hides Constants.Shop; the
    /// tab ids need the longer name there.
    /// </summary>
    public static class LuckyShot
    {
        public static class Shop
        {
            public const int RepeatingOffer1 = 102;
        }
    }

    /// <summary>
    /// Each string is spelled exactly as its constant, capitals included, so renaming a constant
    /// must not be carried over to its string.
    /// </summary>
    public static class LTOs
    {
        public const string Chain = "Chain", BOBO = "BOBO", Tiered = "Tiered", Bundle = "Bundle", DIY = "DIY", BOGX = "BOGX";
    }

    public static class LostOpportunity
    {
        public const int Mirrendo = 1, DiamondDaub = 2, TindrelGame = 3, FTUEVantorels = 4;
    }
}
