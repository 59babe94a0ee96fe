/*
 * Asks the server for events, scores, ranks, tiers and leaderboards, and claims achievements. The
 * queries are plain ServerCommand requests whose results reach the caller through the callback.
 * Several come in two forms, one for a particular event and one for an event type; both send the
 * number as eventId, and a flag field tells them apart. AchievementsClaim does more: after a
 * successful reply it also reports the achievement to the platform's own achievement service.
 */
namespace Ridar;

public partial class ServerBase
{
    public sealed class EventsSync(Reply? callback = null) : ServerCommand("EventsSync", null, callback);

    /// <summary>
    /// The field is spelled eventID here but eventId in the neighbouring requests.
    /// </summary>
    public sealed class EventsSingleUpdate(int eventId, Reply? callback = null)
        : ServerCommand("EventsSingleUpdate", null, callback, ("eventID", eventId));

    public sealed class EventsJoin(int eventId, Reply? callback = null) : ServerCommand("EventsJoin", null, callback, ("eventId", eventId));

    public sealed class EventsScoreUpdate(int eventId, Reply? callback = null)
        : ServerCommand("EventsScoreUpdate", null, callback, ("eventId", eventId));

    public sealed class EventsAllianceContributions(Reply? callback = null) : ServerCommand("EventsAllianceContributions", null, callback);

    public sealed class EventsGetRank(Reply? callback = null) : ServerCommand("EventsGetRank", null, callback);

    public sealed class EventsScoreBoard(int eventType, Reply? callback = null)
        : ServerCommand("EventsScoreBoard", null, callback, ("eventType", eventType));

    public sealed class EventsLeaders(int eventId, Reply? callback, int offset, int amount, bool sendObjects, bool friendsOnly)
        : ServerCommand("EventsLeaders", null, callback, ("friendsOnly", friendsOnly), ("sendObjects", sendObjects), ("eventId", eventId), ("offset", offset), ("amount", amount));

    /// <summary>
    /// Sends the event type in the eventId field and sets byType to 1 so that the server reads it
    /// as a type. The request name is EventLeaders, not EventsLeaders as for a single event.
    /// </summary>
    public sealed class EventLeadersByType(int eventType, Reply? callback, int offset, int amount, bool sendObjects, bool friendsOnly)
        : ServerCommand("EventLeaders", null, callback, ("friendsOnly", friendsOnly), ("sendObjects", sendObjects), ("eventId", eventType),
            ("byType", "1"), ("offset", offset), ("amount", amount));

    /// <summary>
    /// With idIsType 0 the number names one event: an eventId of 7 means event 7.
    /// EventTierInfoByType sends the same field with idIsType 1, and 7 then means type 7.
    /// </summary>
    public sealed class EventsTierInfo(int eventId, bool includeFriendData, Reply? callback = null)
        : ServerCommand("EventsTierInfo", null, callback, ("idIsType", "0"), ("eventId", eventId), ("includeFriendData", includeFriendData));

    /// <summary>
    /// Besides the flag, the request name differs too: EventTierInfo, without the s of
    /// EventsTierInfo.
    /// </summary>
    public sealed class EventTierInfoByType(int eventTypeId, bool includeFriendData, Reply? callback = null)
        : ServerCommand("EventTierInfo", null, callback, ("idIsType", "1"), ("eventId", eventTypeId), ("includeFriendData", includeFriendData));

    public sealed class EventsAnimatedLeaderboard(int eventType, float pointsEarned, Reply? callback = null)
        : ServerCommand("EventsAnimatedLeaderboard", null, callback, ("eventType", eventType), ("pointsEarned", pointsEarned));

    public sealed class SumGlobalEventDelta(int eventType, Reply? callback = null)
        : ServerCommand("SumGlobalEventDelta", null, callback, ("eventType", eventType));

    public sealed class RoomTournamentInfo(int eventType, Reply? callback = null)
        : ServerCommand("RoomTournamentInfo", null, callback, ("event_type", eventType));

    public sealed class LeaderboardsFriends(int boardType, Reply? callback = null)
        : ServerCommand("LeaderboardsFriends", null, callback, ("boardType", boardType));

    public sealed class LeaderboardsWindow(int boardType, int limit, int windowSize, Reply? callback = null)
        : ServerCommand("LeaderboardsWindow", null, callback, ("boardType", boardType), ("limit", limit), ("windowSize", windowSize));

    public sealed class PELeaderboardsTop(int boardType, int limit, Reply? callback, bool sendObjectRecords)
        : ServerCommand("PELeaderboardsTop", null, callback, ("boardType", boardType), ("limit", limit), ("sendObjectRecords", sendObjectRecords));

    public sealed class AchievementsToasted(int typeId, Reply? callback = null)
        : ServerCommand("AchievementsToasted", null, callback, ("typeId", typeId));

    /// <summary>When the server has accepted it, the shop's own achievements are told too.</summary>
    public sealed class AchievementsClaim : ServerCommand
    {
        /// <summary>
        /// The caller's callback runs whether or not the claim succeeded, so it must check
        /// wasSuccessful itself. On success the platform is told first, then the caller. The same
        /// id goes out as typeId and later finds the row in the achievements table.
        /// </summary>
        public AchievementsClaim(int achievementId, Reply? callback = null) => syncRequest("AchievementsClaim", null, request =>
        {
            if (request.wasSuccessful)
                SocnetClaim(achievementId);
            callback?.Invoke(request);
        }, Form(null, ("typeId", achievementId)));

        /// <summary>
        /// Static and separate from the constructor, so an achievement can be reported to the
        /// platform without claiming it from the server again.
        /// </summary>
        public static void SocnetClaim(int achievementId)
        {
            // Each store has its own ids, kept in separate columns. On other platforms the column
            // stays null and nothing is reported.
            string? column = Config.DistributionPlatform switch
            {
                PublishingEngine.DistributionPlatform.GooglePlay => "gpgs_id",
                PublishingEngine.DistributionPlatform.AppleAppStore => "appstore_id",
                _ => null,
            };
            // The checks run from left to right and stop at the first failure: no column for this
            // platform, no such achievement, a row without that column, or an empty id. Asking
            // hasColumn first keeps getString from being called for a column the row lacks.
            if (column != null && TypeSelect.Select("achievements", achievementId) is { } row && row.hasColumn(column) && row.getString(column) is { Length: > 0 } id)
                PublishingAchievements.Report(id, progress: 100);
        }
    }
}
