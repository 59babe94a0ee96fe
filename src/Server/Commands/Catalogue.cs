/*
 * Answers whether a command name is known, from one fixed text that is cut into a set when the
 * class is first used. The set isn't derived from the classes that extend Command: a new class
 * doesn't add its name here, and a name here doesn't bring a class with it. Since commands are
 * found by the name of their class, an entry and its class have to be spelled alike, as with
 * FriendsListAsk. Nothing changes the set once it is built, so calls on several threads can read
 * it without a lock.
 */
namespace GameServer;

/// <summary>The names of all commands that the game can send, built here or not: an unbuilt one is no mistake of the client's.</summary>
static class Catalogue
{
    /// <summary>
    /// Spaces and line ends are what separate the names, so a line can be wrapped anywhere between
    /// two of them, and neither their order nor a name that stands twice changes the result.
    /// Anything else becomes part of a name: "NewsOpen, NewsSeen" would give "NewsOpen," with its
    /// comma, and NewsOpen itself would no longer be found. A tab between two names would join them
    /// into one. There is no room for remarks either, because each word of one would count as a
    /// command. Each line must be indented at least as far as the closing quotes, or it doesn't
    /// compile.
    /// </summary>
    const string Names = """
        AchievementsClaim AchievementsToasted AlliancesAvatarSet AlliancesAvatarUpload AlliancesCheckUpdate AlliancesCreate
        AlliancesFillMinRanks AlliancesGlobalInvite AlliancesGlobalInviteAccept AlliancesIdleDemote AlliancesInvite
        AlliancesInviteAccept AlliancesInviteCancel AlliancesInviteToggle AlliancesJoin AlliancesKick AlliancesKickAuto
        AlliancesLeave AlliancesPasscodeReset AlliancesQuickView AlliancesRecruitUserSearch AlliancesSearch AlliancesSeenNews
        AlliancesSetRank AlliancesSync AlliancesTimedAutoPromote AlliancesUpdateInfo AlliancesUpdateMinLevel AnalyticsPermission
        AppointmentsCancel AppointmentsComplete AppointmentsSet AppointmentsUpgrade AssetBundlesInvoked
        AssetBundlesInvokerExpired AttributionReferralCheck AvatarFrameSet AvatarUpload BingoDevEpisodePiece
        BingoDoubleEarnedTags BingoGameAdditionalDaubs BingoGameBegin BingoGameEnd BingoGameQuit BingoGameReimbursement
        BingoPowerupUse BingoSetFastForwardSetting BingoStreaksConfirm BingoStreaksEducationSeen BingoStreaksEnd
        BingoStreaksFtueEnd BingoStreaksFtueStart BingoStreaksMaxSeen BingoStreaksSeen BingoStreaksStart BlockUser BonusCode
        BucketTestingUpdate ChanceDropsPull ChatKeyReset CheckNameValidity ClaimMobileBonus ClearCache CloudLoad CloudSave
        CollectionsComplete CollectionsConvert CollectionsGroupClaim CollectionsItemScrap CommodityMarketBuy
        CommodityMarketDelist CommodityMarketGet CommodityMarketGetFor CommodityMarketListAmount CommodityMarketListRow
        CommodityMarketListings ContentAlarm ConvertItems CraftingRecipe CurrencySync CurrencyTopUp CustomizationEquip
        CustomizationSetValue CustomizationUnlock DailyLoginBonusClaim DeleteAccount EditorLocalizationsAdd
        EditorLocalizationsRefresh EditorLocalizeDialog EditorPrefabsAdd EducationSeen EmailGameLink EmptyRequest ErrorLog
        EventLeaders EventRoomsAmountLog EventRoomsBrimletOpen EventRoomsBrimletReset EventRoomsBrimletSetPattern
        EventRoomsCorvadiPayout EventRoomsCorvadiReset EventRoomsDuvessaPayout EventRoomsDuvessaThrowDice
        EventRoomsEducationSeen EventRoomsEnd EventRoomsFennowtapPunch EventRoomsFennowtapReset EventRoomsHyperBurn
        EventRoomsLaunchSeen EventRoomsLobbyUnlockSeen EventRoomsLunnetCacheLayout EventRoomsLunnetCachePrice
        EventRoomsLunnetCacheReveals EventRoomsLunnetReset EventRoomsLunnetReveal EventRoomsOskerinReset
        EventRoomsOskerinSetPattern EventRoomsOskerinUnlock EventRoomsPrestigeUpSeen EventRoomsStart EventRoomsVantorelEnd
        EventRoomsVantorelStart EventSeasonsCollectionProgressSync EventSeasonsEnd EventSeasonsPassRollover
        EventSeasonsSeenStart EventSeasonsShopOpened EventSeasonsStart EventShopsEducationSeen EventShopsEnd
        EventShopsLaunchSeen EventShopsOpened EventShopsStart EventTierInfo EventsAllianceContributions
        EventsAnimatedLeaderboard EventsGetRank EventsJoin EventsLeaders EventsScoreBoard EventsScoreUpdate EventsSingleUpdate
        EventsSync EventsTierInfo ExchangesComplete ExpirablesGolfBallExchange ExpirablesWildCard ExpirablesWildPuzzlePiece
        FacebookGiftsAccept FacebookGiftsSent FacebookGiftsSync FetchObject FriendsListAsk FriendsListBlock
        FriendsListCancelRequest FriendsListReply FriendsListSync FriendsListUnblock FriendsListUnfriend FtueMissionsClaim
        FtueMissionsEnd FtueMissionsNext FtueMissionsStart FtueVantorelsClaim GetMe GetPlayerCard GiftingSendAmount
        GiftingSendRow GyrvaneBegin GyrvaneEnd HolidayThemesEnd HolidayThemesStart HyperEventsCollectionEnd
        HyperEventsCollectionStart IAPAbort IAPInitiate IOSNotifBonus IOSNotifViewed InstallAttributionMap
        ItemConversionsRunGroup KrandelEnd KrandelStart LangSet LeaderboardsFriends LeaderboardsWindow
        LevelUpChallengeMilestoneReset LevelUpChallengeSeen LocalizationTranslations LogAdvertisingId LogFacebookLikeUsPopped
        LogFacebookLikeUsTapped LogFreeLuckyShotUsed LogGiftboxOffersSeen LogLuckyShotOffersSeen LogRateAttempt LogRated
        LogRunParameters LogSession LoginRewardsGroupClaim2 LoginRewardsGroupSync LuckyShotMilestoneEnd LuckyShotMilestoneReset
        LuckyShotMilestoneStart MessageReport MessagesCompose MessagesDelete MessagesOpenAttachment MessagesRead
        MessagesSetSenderRules MessagesSync MirrendoClaim MirrendoConfirmProgress MirrendoEducationSeen MirrendoEnd
        MirrendoLaunchSeen MirrendoStart MirrendoUserDataSync MissionsClaim MissionsClaimMission MissionsCleanUp
        MissionsClearNewFlag MissionsClearWeeklyNewFlag MissionsDailyRefresh MissionsDevComplete MissionsDevSetProgressFull
        MissionsExchange MissionsRefresh MissionsReset MissionsResetAll MissionsSync MissionsUnlock NewsOpen NewsSeen
        NotifOptStatus NotifSchedule NotifToggle NotifUnschedule Null OptInConfirmation OptInEmail OptInReward PELeaderboardsTop
        PERatingMade PERatingSaveStatus PESaveKeys PassCompleteNextMilestone PassConfirmPoints PassEventEnd PassEventStart
        PassNewUserEnd PassRollover PaviloQuorventEventEnd PaviloQuorventEventStart PaviloQuorventStartingBoxSeen
        PayoutsMilestonesClaim PayoutsMilestonesLogSeen PayoutsMilestonesPaviloLevelClaimed PayoutsTimedClaim PiggyBankActivate
        PiggyBankActivateBonus PiggyBankBreak PiggyBankSeenBonus PiggyBankSeenStart PinataConfirmProgress PinataForceStart
        PinataStart PlayerConversionClaim PlayerMilestone PregameMilestonesClaim PregameMilestonesEnd PregameMilestonesSetConf
        PregameMilestonesStart ProfileQuickView ProgressStreaksBoostAnimationPlayed ProgressStreaksEnd ProgressStreaksSeen
        ProgressStreaksStart RatingStateUpdate ReferralScan ReferralSet ReferralsAttribution ReferralsCreateLink ReferralsNames
        ReferralsRewardClaim ReferralsRewardReached RewardMilestonesClaim RizudAvevHourlyFarm RizudAvevJoin
        RizudAvevTournamentTagDouble RollCall RollCallEnd RollCallStart RoomTournamentInfo SalePackagesBuy SalePackagesClaim
        SalePackagesGet SalePackagesOpen SalePackagesRecover SalesEnd SalesStart SchedulerGetNextEvent SchedulerSetFlag
        SchedulerSync SeasonsCollectionProgressSync SeasonsCompleteNextMilestone SeasonsCompleteReward SeasonsConfirmProgress
        SeasonsConvertDupes SeasonsEnd SeasonsPassRollover SeasonsSeenStart SeasonsShopOpened SeasonsStart
        SegmentationsGroupUpdate SetContactInfo SetImage SetLuckyShotIntroFlag SetName SettingPersonal SettingUser ShopBuy
        ShopDIYClaim SkelpinCacheRank SkelpinEnd SkelpinGetRefund SkelpinLaunchSeen SkelpinRatNumberSelection
        SkelpinRemoveFromCup SkelpinRewardClaim SkelpinStart StatesEconomySetState StatesEconomySetStateBlock
        SumGlobalEventDelta SupportSendEmail SupportZendeskTicketCreate TeamsBoosterUpgrade TeamsCollectionEnd
        TeamsCollectionRequestSymbol TeamsCollectionSendSymbol TeamsCollectionStart TeamsInvite TeamsQuickView TeamsSyncRequests
        TeamsUpdateBoosterLastSeen TeamsZobrikEnd TeamsZobrikStart TelegramFreebie TelegramGiveaway TelegramOpen TelegramSend
        TermsAccept TermsOptOut TermsPrompted ToastsSet ToggleAutoPowerUps ToggleFourCardLayout TournamentsInfo TournamentsJoin
        TournamentsLeaders TournamentsLeave TournamentsSync TutorialSeen2 TutorialSetFlag TutorialStart TutorialStep
        TypesGetCachable TypesRequest UnBlockUser UserDataSync UserReport UserSearch VantorelsEnd VantorelsGemRoll
        VantorelsStart VellicornCollectBonus VellicornInfo VellicornProfileDismissed VellicornProfileUpload VesselMint
        VesselSync VexmorBank VideoAdsPermission VideoAdsPlayed VideoAdsRevenuePaid VideoAdsReward VideoAdsViewLog
        VideoAdsWatched VipLevelUp VipMonthlyPay VipTierUp WexlinEventEnd WexlinEventStart WexlinVantorelEnd WexlinVantorelStart
        WorkersBegin WorkersComplete
        """;

    /// <summary>
    /// A raw string keeps the line ends of the source file, so '\r' has to be a separator too: with
    /// "\r\n" the last name of each line would otherwise end in '\r' and never be found. Between
    /// '\r' and '\n' there is then an empty piece, as there is between two spaces, and
    /// RemoveEmptyEntries drops these, which also keeps "" out of the set. Names is a constant and
    /// so has its value before this runs; as a static field it would have to stay above this one,
    /// since static fields are filled in the order they are written.
    /// </summary>
    static readonly HashSet<string> _names = [.. Names.Split([' ', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries)];

    /// <summary>
    /// Compares the whole name, and upper and lower case count, as the set uses the default
    /// comparison of strings: "UnBlockUser" is found, but "UnblockUser" and "unblockuser" are not.
    /// Nothing is trimmed, so "NewsSeen " with a space at its end is unknown, and so is an empty
    /// name. "Null" is an ordinary entry of the list and has nothing to do with a null reference.
    /// True says only that the name is listed; whether a class can run it has to be found out
    /// separately.
    /// </summary>
    public static bool Has(string command) => _names.Contains(command);
}
