using System.Globalization;
using System.Text.RegularExpressions;

namespace GameTests;

/// <summary>Finds countdowns that say another time than any at which something begins, ends or can be had again.</summary>
static partial class TimeCheck
{
    /// <summary>The end of the level road counts from the player's first day, that of a quick prize from the goal before.</summary>
    static readonly string[] _ownTimes = ["FinalPrize/timer", "fast/time"];

    /// <summary>Seconds that a window may stay open after the end, or close before it.</summary>
    const int Slack = 3;

    const int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

    public static IEnumerable<string> Of(SceneObject shown)
    {
        int[]? known = null;
        foreach (Countdown countdown in shown.GetAllBelow<Countdown>())
            if ((countdown.Get<Text>() ?? countdown.Object.GetBelow<Text>()) is { } text && TextCheck.IsShown(text) &&
                Time().Match(text.Value) is { Success: true } time && !Array.Exists(_ownTimes, countdown.Object.Path.Contains))
            {
                (int least, int unit) = Read(time);
                known ??= [.. Known().Select(static one => one - ServerTime.Now)];
                if (!Array.Exists(known, left => left >= least - Slack && left < least + unit + Slack))
                    yield return $"nothing is to happen then: \"{text.Value}\" at {countdown.Object.Path}";
            }
    }

    /// <summary>The time that is written there: "2d 3h".</summary>
    public static int SecondsAt(SceneObject place) => Read(place.GetAllBelow<Text>().Select(static text => Time().Match(text.Value)).First(static time => time.Success)).Least;

    /// <summary>"2d 3h" is at least so long, and less than an hour longer.</summary>
    public static (int Least, int Unit) Read(Match time)
    {
        (int least, int unit) = (0, 1);
        foreach ((string name, int seconds) in (ReadOnlySpan<(string, int)>)[("d", Day), ("h", Hour), ("m", Minute), ("s", 1)])
            if (time.Groups[name] is { Success: true } count)
                (least, unit) = (least + int.Parse(count.Value, CultureInfo.InvariantCulture) * seconds, seconds);
        return (least, unit);
    }

    /// <summary>All times that the server has told, and when what was taken comes back.</summary>
    static IEnumerable<int> Known() =>
    [
        .. new VexmorObject?[] { Game.Me, Game.Me!.alliance }.OfType<VexmorObject>().SelectMany(static owner => owner.nativeData).SelectMany(static set => ((Map)set.Value!).Values)
            .SelectMany(static row => ((Map)row!).Values).Select(static cell => Values.IntOrZero(cell)),
        .. TypeSelect.Select("payouts_timed")!.rows.Select(static row => PayoutsTimed.Get(row.id).nextClaimTime),
        .. Scheduler.ScheduledItems.SelectMany(static item => new[] { item.startTime, item.endTime }),
        .. TypeSelect.Select("tournaments")!.rows.SelectMany(static type => TournamentSync.FindCurrentTournamentsByType(type.id))
            .SelectMany(static one => new[] { one.startTime, one.endTime }),
        ServerTime.Now + ServerTime.TimeToEndOfDay,
    ];

    [GeneratedRegex(@"(?<!\w)(?=\d+[dhms])((?<d>\d+)d ?)?((?<h>\d+)h ?)?((?<m>\d+)m ?)?((?<s>\d+)s)?(?!\w)")]
    public static partial Regex Time();
}
