/*
 * Sends the player's progress on rows of the "leaderboards" table to a platform's score service,
 * and opens that service's own view. The platform decides which column holds a board's id. Without
 * a column or a Service, nothing is reported.
 */
using static Ridar.PublishingEngine;

namespace Ridar;

/// <summary>Reports the player's scores to the leaderboards of the platform that the game came from, once each time that it runs.</summary>
public static class PublishingLeaderboards
{
    const int ShortestRule = 3;

    static bool _started;

    static PublishingLeaderboards() => Statics.OnReset(static () => (_started, Service) = (false, null));

    /// <summary>Null where the platform has none.</summary>
    public static IScoreService? Service { get; set; }

    /// <summary>
    /// Dev counts here although it has no Column, so there ShowNativeLeaderboard only logs.
    /// </summary>
    public static bool HasNativeLeaderboard => Config.DistributionPlatform is DistributionPlatform.AppleAppStore or DistributionPlatform.GooglePlay or DistributionPlatform.Dev;

    static string? Column => Config.DistributionPlatform switch
    {
        DistributionPlatform.GooglePlay => "google_play",
        DistributionPlatform.AppleAppStore => "game_center",
        _ => null,
    };

    public static void Submit()
    {
        if (_started)
            return;
        // Set before the checks below, so a call made while Service is null also uses up the
        // single run until a reset.
        _started = true;
        if (Service == null || Column is not { } column || TypeSelect.Select("leaderboards") is not { } boards)
            return;
        // Skips a row whose "ml" text is under 3 characters, such as "[]", or whose id is empty.
        foreach (TypeRow board in boards.rows)
            if (board.getString("object") == "user" && board.hasColumn("ml") && Values.Text(board.getRaw("ml")).Length >= ShortestRule &&
                board.hasColumn(column) && board.getString(column) is { Length: > 0 } id)
                Service.Report(id, (long)board.getVXM("ml").progress());
    }

    public static void ShowNativeLeaderboard()
    {
        if (Column != null)
            Service?.Show();
        else if (Config.DistributionPlatform == DistributionPlatform.Dev)
            Helpers.Log("If you weren't in a dev environment, the Game Center or Goole Play leaderboard would be shown here");
    }
}
