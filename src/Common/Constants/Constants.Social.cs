/*
 * Holds the ids and keys for what players do among themselves: teams, chat, inbox messages,
 * avatars and name tags. Each nested class numbers its own subject, and two of them are called
 * Messages. Inside Chat the bare name means the kinds of chat message, elsewhere in Constants the
 * folders of the inbox.
 */
namespace Common;

public static partial class Constants
{
    public static class Teams
    {
        /// <summary>
        /// The numbers are not a ladder to compare by: Leader is 3 and SNRLDR is 4. Test for the
        /// named rank.
        /// </summary>
        public static class Ranks
        {
            public const int Member = 2, Leader = 3, SNRLDR = 4;
        }

        /// <summary>
        /// Open is 0, so a rule that was never set reads as open to all.
        /// </summary>
        public static class JoinRules
        {
            public const int Open = 0, InviteOnly = 1, Closed = 2;
        }
    }

    public static class Chat
    {
        public static class Rooms
        {
            public const int Global = 1, Team = 2;
        }

        public static class Messages
        {
            public const int Default = 1, GiftRequest = 2, GiftSent = 3, TeamRecruitment = 4, TeamRecruitmentJoined = 5;
        }
    }

    public static class Messages
    {
        public static class Folders
        {
            public const int Default = 1, DefaultOutbox = 2, VellicornResults = 3, WeeklyClubResult = 4, TeamsCollectionItemGifting = 5,
                TeamsRecruitment = 6, SeasonsTournamentResults = 7, System = 8, VipTierUp = 9, Admin = 10, GiftMessage = 11;
        }
    }

    /// <summary>
    /// The first two numbers answer different questions: 2 is the slot, 34 the customization put
    /// into it. UserRowAvatarKey names a field of a user's row, while the strings after it are keys
    /// of texts.
    /// </summary>
    public static class Avatars
    {
        public const int AvatarCustomizationSlotId = 2, CustomAvatarCustomizationId = 34;
        public const string UserRowAvatarKey = "image", AvatarNoGalleryAccessMessage = "custom_avatar_no_gallery_access",
            AvatarNoGalleryAccessSettingsButtonLabel = "custom_avatar_no_gallery_settings",
            AvatarFileSelectHeader = "vuzavovi_custom_avatar_file_select_header", AvatarUploadError = "vuzavovi_custom_avatar_error_message";

        /// <summary>Sides in pixels of the pictures that players upload.</summary>
        public const int AvatarSize = 512;
    }

    public static class NameTags
    {
        public static class Tags
        {
            public const int Wooden = 1, Bronze = 2, Silver = 3, Gold = 4, Platinum = 5;
        }
    }
}
