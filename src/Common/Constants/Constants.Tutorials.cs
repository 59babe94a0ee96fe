/*
 * Holds what identifies each tutorial: usually a number, ID, and a text, Key, with the numbers of
 * its steps and the keys of what the mascot says. ID and Key name the same tutorial in two ways
 * and have to stay together. No two tutorials here share an ID, but step numbers start again at 1
 * in each, so a step means nothing without its tutorial. Several classes, such as Teams, BingoPass
 * and LuckyShot, are named like classes directly in Constants, and inside Tutorial the bare name
 * means the one here.
 */
namespace Common;

public static partial class Constants
{
    public static class Tutorial
    {
        public static class MainFtue
        {
            /// <summary>
            /// The steps run from 1 to 10 without a gap, in the order in which they are listed. The
            /// last number, 126, is the id of a bingo game and not a step.
            /// </summary>
            public const int ID = 1, StepIntroButtonPressed = 1, StepTokenButtonPressed = 2, StepTokenEpisodePressed = 3, StepPuzzle = 4,
                StepPuzzleButtonPressed = 5, StepDaubHighlight = 6, StepFirstDaub = 7, StepPowerupCharged = 8, StepBingoAvailable = 9,
                StepOneDaubAway = 10, FTUEBingoGameId = 126;
            /// <summary>
            /// The text keys begin with Key, but only those for the intro and the tokens have
            /// "_text_" after it: "ftue_main_text_tokens" beside "ftue_main_puzzle".
            /// </summary>
            public const string Key = "ftue_main", LocalizationIntro = "ftue_main_text_intro",
                LocalizationIntroButton = "ftue_main_text_intro_button", LocalizationTokens = "ftue_main_text_tokens",
                LocalizationTokensButton = "ftue_main_text_tokens_button", LocalizationPuzzle = "ftue_main_puzzle",
                LocalizationPuzzleButton = "ftue_main_puzzle_button", LocalizationPowerupCharge = "ftue_main_powerup_charge",
                LocalizationPowerupReady = "ftue_main_powerup_ready", LocalizationOneDaubAway = "ftue_main_one_daub_away",
                LocalizationMascotEnd = "ftue_main_mascot_end";
        }

        public static class SecondGame
        {
            public const int ID = 2;
            public const string Key = "ftue_second_game", Localization2CardGame = "ftue_second_game_2_card_text",
                Localization2Powerups = "ftue_second_game_2_power_up_text";
        }

        /// <summary>
        /// Unlocking four cards, 17, and switching to them, 25, are two tutorials, so having
        /// finished one says nothing of the other.
        /// </summary>
        public static class FourCardUnlock
        {
            public const int ID = 17;
            public const string Key = "ftue_four_card_unlock";
        }

        public static class FourCardSwitch
        {
            public const int ID = 25;
            public const string Key = "ftue_four_card_switch", MascotDialog = "ftue_four_card_switch_dialog";
        }

        /// <summary>
        /// Has a Key and no ID, so code that goes through tutorials by number cannot reach it from
        /// here.
        /// </summary>
        public static class EpisodeMap
        {
            public const string Key = "ftue_episode_map";
        }

        /// <summary>
        /// The ID is not that of the boost: Super is 2 in BoostTypes and 3 here. The tooltip's key
        /// turns the words round, from "boost_unlock_super" to "super_boost_unlock".
        /// </summary>
        public static class BoostSuper
        {
            public const int ID = 3;
            public const string Key = "boost_unlock_super", ToolTipLocalization = "super_boost_unlock_reminder_tooltip";
        }

        public static class BoostMega
        {
            public const int ID = 4;
            public const string Key = "boost_unlock_mega", ToolTipLocalization = "mega_boost_unlock_reminder_tooltip";
        }

        public static class BoostEpic
        {
            public const int ID = 5;
            public const string Key = "boost_unlock_epic", ToolTipLocalization = "epic_boost_unlock_reminder_tooltip";
        }

        public static class BoostLegendary
        {
            public const int ID = 6;
            public const string Key = "boost_unlock_legendary", ToolTipLocalization = "legendary_boost_unlock_reminder_tooltip";
        }

        /// <summary>
        /// Breaks the row of the other boosts. From Super to Legendary the tutorial's ID is the
        /// boost's plus one, 5 giving 6, but Mythic is 6 as a boost and 27 here, so the sum would
        /// fail.
        /// </summary>
        public static class BoostMythic
        {
            public const int ID = 27;
            public const string Key = "boost_unlock_mythic", ToolTipLocalization = "mythic_boost_unlock_reminder_tooltip";
        }

        public static class PregameMilestones
        {
            public const int ID = 15;
            public const string Key = "ftue_pregame_milestones";
        }

        /// <summary>
        /// 7 is the tutorial; the unlocking of the same feature is 1 in
        /// ExchangeNodeIds.FeatureUnlocks.
        /// </summary>
        public static class DailyReward
        {
            public const int ID = 7;
            public const string Key = "ftue_daily_reward";
        }

        public static class Missions
        {
            public const int ID = 13;
            public const string Key = "ftue_missions";
        }

        public static class PiggyBank
        {
            public const int ID = 14;
            public const string Key = "ftue_piggy_bank";
        }

        public static class PinataParty
        {
            public const int ID = 24;
            public const string Key = "ftue_pinata_party";
        }

        /// <summary>
        /// ID, 30, is the one that belongs with Key. The other number, 4, equals BoostMega.ID, so
        /// using it as a tutorial's ID would name that tutorial instead.
        /// </summary>
        public static class BingoStreaks
        {
            public const int ID = 30, ftueBingoStreakID = 4;
            public const string Key = "ftue_bingo_streaks";
        }

        /// <summary>
        /// The dialog keys begin with "tutorial_" and not with Key, so a search for "ftue_zobrik"
        /// does not find them.
        /// </summary>
        public static class Zobrik
        {
            public const int ID = 8, StepZobrik = 1, StepJackpot = 2;
            public const string Key = "ftue_zobrik", MascotDialog1 = "tutorial_zobrik_1", MascotDialog2 = "tutorial_zobrik_2";
        }

        /// <summary>
        /// A tutorial of its own, apart from Vantorels with ID 12. Its Key begins with the whole
        /// Key of that one, so a test on the beginning of the string would take one for the other.
        /// </summary>
        public static class FTUEVantorelsPreGame
        {
            public const int ID = 36;
            public const string Key = "ftue_vantorels_pregame", MascotDialog1 = "tutorial_vantorels_pregame_1";
        }

        /// <summary>
        /// Steps and dialogs both run from 1 to 3. Inside this class the bare name LostOp is the
        /// string and hides the tutorial of that name, which has ID 32.
        /// </summary>
        public static class Vantorels
        {
            public const int ID = 12, StepDialogRollDice = 1, StepDialogJackpot = 2, StepDialogBust = 3;
            public const string Key = "ftue_vantorels", MascotDialog1 = "tutorial_vantorels_1", MascotDialog2 = "tutorial_vantorels_2",
                MascotDialog3 = "tutorial_vantorels_3", LostOp = "ftue_vantorels_lost_op";
        }

        /// <summary>
        /// Key leaves out the first word of the class: it is "ftue_tournament".
        /// </summary>
        public static class VellicornTournament
        {
            public const int ID = 9;
            public const string Key = "ftue_tournament";
        }

        /// <summary>
        /// The steps lead from the mascot's words over the education to the purchase; their numbers
        /// keep that order.
        /// </summary>
        public static class BingoPass
        {
            public const int ID = 10, StepIntroDialog = 1, StepOpenEducation = 2, StepOpenPurchase = 3;
            public const string Key = "ftue_bingo_pass", MascotDialog1 = "ftue_bingo_pass_dialog_1";
        }

        /// <summary>
        /// The single step is about the reward of the race, although Key speaks of the swap.
        /// </summary>
        public static class PaviloSwap
        {
            public const int ID = 11, StepOpenRaceToPaviloReward = 1;
            public const string Key = "ftue_pavilo_swap";
        }

        /// <summary>
        /// The two dialog steps, 1 and 3, stand on either side of the tap, 2, so the tap has to be
        /// done before the second dialog is due.
        /// </summary>
        public static class PaviloEvents
        {
            public const int ID = 18, StepDialogIntro = 1, StepTapCollections = 2, StepDialogCollections = 3;
            public const string Key = "ftue_pavilo_events";
        }

        public static class Quessant
        {
            public const int ID = 16, StepOpenEducation = 1;
            public const string Key = "ftue_quessant";
        }

        /// <summary>
        /// The mascot's keys begin with "teams_education_" and share no beginning with Key.
        /// </summary>
        public static class Teams
        {
            public const int ID = 19, StepShowDailyCollection = 1, StepShowTeamsBooster = 2;
            public const string Key = "ftue_teams", MascotDialog1 = "teams_education_dialog_1",
                MascotDialog2 = "teams_education_dialog_2";
        }

        /// <summary>
        /// The piece is received in step 1 and used in step 2. The ID, 20, is not the number of the
        /// piece itself, which is 1 in Expirables.
        /// </summary>
        public static class WildPuzzlePiece
        {
            public const int ID = 20, StepWildPuzzlePieceReceived = 1, StepWildPuzzlePieceUse = 2;
            public const string Key = "ftue_wild_puzzle_piece";
        }

        /// <summary>
        /// One step but two dialogs, so the number of a dialog is not that of a step. The dialog
        /// keys also drop "bingo" from Key, as do those of the obstacle, collect5 and wendrake
        /// tutorials.
        /// </summary>
        public static class BlackoutBingo
        {
            public const int ID = 21, StepIntroDialog = 1;
            public const string Key = "ftue_blackout_bingo", MascotDialog1 = "ftue_blackout_dialog_1",
                MascotDialog2 = "ftue_blackout_dialog_2";
        }

        public static class ObstacleBingo
        {
            public const int ID = 22, StepIntroDialog = 1;
            public const string Key = "ftue_obstacle_bingo", MascotDialog1 = "ftue_obstacle_dialog_1",
                MascotDialog2 = "ftue_obstacle_dialog_2";
        }

        /// <summary>
        /// The 5 belongs to the name of the game; the ID is 23.
        /// </summary>
        public static class Collect5Bingo
        {
            public const int ID = 23, StepIntroDialog = 1;
            public const string Key = "ftue_collect5_bingo", MascotDialog1 = "ftue_collect5_dialog_1",
                MascotDialog2 = "ftue_collect5_dialog_2";
        }

        public static class WendrakeBingo
        {
            public const int ID = 29, StepIntroDialog = 1;
            public const string Key = "ftue_wendrake_bingo", MascotDialog1 = "ftue_wendrake_dialog_1",
                MascotDialog2 = "ftue_wendrake_dialog_2";
        }

        public static class LuckyShot
        {
            public const int ID = 28;
            public const string Key = "ftue_lucky_shot", Dialog1 = "ftue_lucky_shot_dialog_1", Dialog2 = "ftue_lucky_shot_dialog_2";
        }

        /// <summary>
        /// The dialog's key says "dialogue" where other tutorials say "dialog", and it leaves out
        /// "piece".
        /// </summary>
        public static class LastPuzzlePiece
        {
            public const int ID = 31;
            public const string Key = "ftue_last_puzzle_piece", Dialog1 = "ftue_last_puzzle_dialogue_1";
        }

        /// <summary>
        /// Dialog1 ends in a word and not in a number, so a key for a second dialog cannot be had
        /// by counting up.
        /// </summary>
        public static class LostOp
        {
            public const int ID = 32;
            public const string Key = "ftue_lost_op", Dialog1 = "ftue_lost_op_new_puzzle";
        }

        /// <summary>
        /// The ID, 33, differs from the 1 that Mirrendo has in LostOpportunity.
        /// </summary>
        public static class Mirrendo
        {
            public const int ID = 33;
            public const string Key = "ftue_mirrendo", Dialog1 = "mirrendo_unlock_reminder_dialog";
        }

        /// <summary>
        /// Key has "streaks" and the dialog "streak", so neither can be made from the other.
        /// </summary>
        public static class ProgressStreaks
        {
            public const int ID = 35;
            public const string Key = "ftue_progress_streaks", Dialog1 = "progress_streak_unlock_reminder_dialog";
        }

        public static class WildDaub
        {
            public const int ID = 34;
            public const string Key = "ftue_wild_daub", Dialog1 = "ftue_wild_daub_dialog";
        }

        /// <summary>
        /// The feature's unlock has another number, 21 against 37 here.
        /// </summary>
        public static class Collections
        {
            public const int ID = 37;
            public const string Key = "ftue_collections", Dialog1 = "ftue_collections_dialog_1";
        }

        /// <summary>
        /// Three numbers go with this pass: 38 for the tutorial, 22 for the unlock and 209 for the
        /// shop item.
        /// </summary>
        public static class SeasonsPass
        {
            public const int ID = 38;
            public const string Key = "ftue_seasons_pass";
        }
    }
}
