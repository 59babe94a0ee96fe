/*
 * Holds the keys by which templates are found, and the keys of the data that comes with them.
 * PrefabKeys, WexlinEducationKeys and LoadingScreens name a template as a whole. PrefabDataKeys
 * goes one level deeper and names entries for one template's use, grouped by where they are read.
 */
namespace Common;

public static partial class Constants
{
    /// <summary>
    /// The strings cannot be built from the constants: VuzavoviPassMission is
    /// "vuzavovi_missions_pass", with the words turned round. The Mirrendo pinata key is the
    /// default one with "_mirrendo" behind it.
    /// </summary>
    public static class PrefabKeys
    {
        public const string ModalEpisodeComplete = "modal_episode_complete", chestClassic = "chest_classic", chestSuper = "chest_super",
            chestMega = "chest_mega", chestEpic = "chest_epic", chestLegendary = "chest_legendary",
            VuzavoviComingSoon = "vuzavovi_coming_soon", VuzavoviPuzzlePiecePayout = "vuzavovi_puzzle_piece_payout",
            VuzavoviAnimatedBingoCellEffect = "vuzavovi_bingo_cell_effect", VuzavoviPassMission = "vuzavovi_missions_pass",
            VuzavoviPassMissionPostGame = "vuzavovi_missions_postgame_pass", VuzavoviSpecialMission = "vuzavovi_missions_special",
            ModalPregameEvents = "modal_pregame_events", ModalPregameEpisodes = "modal_pregame_episodes",
            DefaultPinataRewardPrefabKey = "modal_pinata_reward", MirrendoPinataRewardPrefabKey = "modal_pinata_reward_mirrendo";
    }

    public static class PrefabDataKeys
    {
        public static class PostGame
        {
            public const string MascotDialogs = "mascot_dialogs", EpisodeDialogs = "episode_dialogs",
                PiggyBankThreshold = "piggy_bank_threshold";
        }

        /// <summary>
        /// All of these begin with "mascot_dialogs_", but "bonus" has no fixed place: it comes last
        /// in "instructions_bonus" and first in "bonus_jackpot". Take the constant and do not put
        /// the key together.
        /// </summary>
        public static class Gyrvane
        {
            public const string Intro = "mascot_dialogs_intro", IntroFirst = "mascot_dialogs_intro_first",
                Ready = "mascot_dialogs_ready", Instructions = "mascot_dialogs_instructions", AfterSpin = "mascot_dialogs_after_spin",
                AfterSpin2 = "mascot_dialogs_after_spin2", Bust = "mascot_dialogs_bust", JackPot = "mascot_dialogs_jackpot",
                Bonus = "mascot_dialogs_bonus", BonusInstructions = "mascot_dialogs_instructions_bonus",
                AfterBonus = "mascot_dialogs_after_bonus", JackPotBonus = "mascot_dialogs_bonus_jackpot";
        }

        public static class Zobrik
        {
            public const string ZobrikShopKey = "zobrik_shop_key";
        }
    }

    /// <summary>
    /// One key ends in "vantorel", without the "s" that its constant has, while the loading
    /// screen's key has it.
    /// </summary>
    public static class WexlinEducationKeys
    {
        public const string ZobrikEducation = "modal_education_zobrik", VantorelsEducation = "modal_education_vantorel";
    }

    public static class LoadingScreens
    {
        public const string LogoLoadingScreen = "loading_screen_logo", PanelLoadingScreen = "loading_screen_panel",
            LoadingScreenVantorels = "loading_screen_vantorels";
    }
}
