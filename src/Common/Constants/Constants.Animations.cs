/*
 * Gives the strings that pick an animation by name, in one nested class per animated thing. They
 * are constants, so nothing runs here and no state is kept; the compiler copies a value into the
 * code that uses it, and an assembly built against an old value keeps it until it is rebuilt. Code
 * compares the string, not the C# name, and upper and lower case count. Words such as "idle" and
 * "empty" recur, so a key has meaning only within its own group.
 */
namespace Common;

public static partial class Constants
{
    /// <summary>
    /// DefaultEmpty already begins with "default_", which is entry 1 of TindrelPhasePrefix, while
    /// the other keys carry no prefix. Putting that prefix before it as well would give
    /// "default_default_empty".
    /// </summary>
    public static class TindrelPhaseAnimationKeys
    {
        public const string Intro = "intro", IdleVuzavovi = "idle_vuzavovi", Outro = "outro", IdleModal = "idle_modal",
            Inactive = "inactive", DefaultEmpty = "default_empty";
    }

    public static class MascotAnimationKeys
    {
        public const string Talk = "talk", Laugh = "laugh", Idle = "idle", Greet = "greet", Cheer = "cheer";
    }

    /// <summary>
    /// The idle key of each win is the key of the win with "_idle" behind it: "bingo" goes with
    /// "bingo_idle".
    /// </summary>
    public static class BingoKeshAnimationKeys
    {
        public const string Bingo = "bingo", BingoIdle = "bingo_idle", BlackoutBingo = "blackout_bingo",
            BlackoutBingoIdle = "blackout_bingo_idle";
    }

    public static class LockAnimationKeys
    {
        public const string Idle = "idle", IdleAfter = "idle_after", Unlock = "unlock";
    }

    /// <summary>
    /// Idle is "idle_empty" here, so the Idle of another group cannot stand in for it.
    /// </summary>
    public static class BombPowerUpAnimationKeys
    {
        public const string Explosion = "explosion", Secondary = "secondary", Idle = "idle_empty";
    }

    public static class JackPotAnimationKeys
    {
        public const string Idle = "idle", IdleAfter = "idle_after", SingleJackPot = "single_jackpot", MultiJackPot = "multi_jackpot";
    }

    public static class DaubGlintAnimationKeys
    {
        public const string Idle = "idle", Glint = "glint";
    }

    public static class LogoAnimationKeys
    {
        public const string Exit = "exit", Idle = "idle", Intro = "intro";
    }

    /// <summary>
    /// Empty and Idle are the same string, so code cannot tell them apart, and a switch that has
    /// both as cases does not compile.
    /// </summary>
    public static class DoorTransitionKeys
    {
        public const string Close = "close", Idle = "idle", Open = "open", Empty = "idle";
    }

    public static class ChestAnimationKeys
    {
        public const string Toggle = "toggle";
    }

    public static class LevelRewardAnimationKeys
    {
        public const string Idle = "idle", Open = "open", Glow = "glow";
    }

    /// <summary>
    /// The faces run from 1 to 6 in both numbered series, so a 3 belongs to "land_3" and "set_3".
    /// RollUnknown and LandUnknown carry no face.
    /// </summary>
    public static class DiceRollAnimationKeys
    {
        public const string Roll = "roll", Land1 = "land_1", Land2 = "land_2", Land3 = "land_3", Land4 = "land_4", Land5 = "land_5",
            Land6 = "land_6", RollUnknown = "roll_unknown", LandUnknown = "land_unknown", Set1 = "set_1", Set2 = "set_2", Set3 = "set_3",
            Set4 = "set_4", Set5 = "set_5", Set6 = "set_6";
    }

    public static class PodiumAnimationKeys
    {
        public const string Idle = "idle", IdleComplete = "idle_complete", Empty = "empty", CompleteAnim = "switch";
    }

    public static class SpotLightAnimationKeys
    {
        public const string Idle = "idle", ExitIdle = "exit_idle", Enter = "enter", Exit = "exit";
    }

    /// <summary>
    /// Intro, idle and exit each come as an empty and a full key; the three have to agree on which
    /// of the two the bank is.
    /// </summary>
    public static class PiggyBankAnimationKeys
    {
        public const string Add = "add", BigAdd = "big_add", ExitEmpty = "exit_empty", ExitFull = "exit_full", Full = "full",
            IdleEmpty = "idle_empty", IdleFull = "idle_full", IntroEmpty = "intro_empty", IntroFull = "intro_full";
    }

    /// <summary>
    /// The gold and the regular lock do not have the same set: only the regular one has an exit and
    /// a master key.
    /// </summary>
    public static class OskerinLockAnimationKeys
    {
        public const string Empty = "empty", LockGold = "lock_gold", LockGoldEnter = "lock_gold_enter", LockGoldIdle = "lock_gold_idle",
            LockRegular = "lock_regular", LockRegularEnter = "lock_regular_enter", LockRegularExit = "lock_regular_exit",
            LockRegularIdle = "lock_regular_idle", LockRegularMaster = "lock_regular_master", UnlockedIdle = "unlocked_idle";
    }

    public static class OskerinHelperAnimationKeys
    {
        public const string Complete = "complete", IdleEmpty = "idle_empty", LetterFX = "letter_fx", Poof = "poof", Empty = "empty";
    }

    public static class OskerinStandAnimationKeys
    {
        public const string StandIdle = "stand_idle";
    }

    public static class BingoItemTileAnimationKeys
    {
        public const string Idle = "idle", TileReveal = "outro";
    }

    /// <summary>
    /// Idle, "Gold_Bar_Idle", begins with the whole of BingoCollect, "Gold_Bar", so compare whole
    /// strings and not beginnings.
    /// </summary>
    public static class BrimletBarAnimationKeys
    {
        public const string Empty = "empty", Collect = "Gold_Card", Idle = "Gold_Bar_Idle", BingoCollect = "Gold_Bar";
    }

    /// <summary>
    /// "Idle" has a capital here and does not equal the "idle" of other groups.
    /// </summary>
    public static class PocketJackpotAnimationKeys
    {
        public const string Reset = "empty", Jackpot = "Jackpot_Payout", Idle = "Idle", RegularPayout = "Regular_Payout";
    }

    public static class BrimletEnvelopeAnimationKeys
    {
        public const string Enter = "enter", Exit = "exit", Idle = "idle", OpenIdle = "open_idle", Open = "open",
            OpenWithCard = "open_w_card";
    }

    public static class FennowtapGloveAnimationKeys
    {
        public const string Empty = "empty", NewIdle = "new_idle", NewUsed = "new_used", Punch = "punch", PunchMeta = "punch_meta",
            PunchNoGlove = "punch_no_glove";
    }

    public static class AnimatedAvatarAnimationKeys
    {
        public const string Empty = "empty", Idle = "idle";
    }
}
