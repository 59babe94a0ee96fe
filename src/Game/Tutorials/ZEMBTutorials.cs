namespace Ridar;

/// <summary>
/// The tutorials that screens play themselves, by their keys: which of them the player should still see, and which one runs. There
/// is one at a time, and it goes on from screen to screen until one of them ends it:
/// <code>
/// if (ZEMBTutorials.TutorialBegin("ftue_teams"))
///     mascot.playLocalizationHigh("Play together!", () => ZEMBTutorials.TutorialEnd("ftue_teams"));
/// </code>
/// </summary>
public static partial class ZEMBTutorials
{
    static readonly Dictionary<string, Tutorial> _Tutorials = [];

    static ZEMBTutorials() => Statics.OnReset(static () =>
    {
        ClearTutorialCache();
        ActiveTutorial = null;
        OnEnd = null;
    });

    /// <summary>None runs any more, and another one may begin.</summary>
    public static event Action? OnEnd;

    /// <summary>What the player has been shown anew, and how many rounds they had played then.</summary>
    static int _taught, _taughtAfter;

    public static Tutorial? ActiveTutorial { get; private set; }

    /// <summary>The player has been shown enough that is new since their last round. What else has opened waits for the next one.</summary>
    public static bool HasTaught => _taughtAfter == Game.Me!.roundsPlayed && _taught >= Helpers.settingInt("lessons_between_rounds", int.MaxValue);

    public static bool IsActive(string key) => ActiveTutorial?.key == key;

    /// <summary>Null when the design has none of that key.</summary>
    public static Tutorial? GetOrCreateTutorial(string keyName)
    {
        if (_Tutorials.TryGetValue(keyName, out Tutorial? known))
            return known;
        if (TypeSelect.Select("tutorials")?.where("key_name", "=", keyName).sort("id", false) is not [var row, ..])
            return null;
        return _Tutorials[keyName] = new(row);
    }

    /// <summary>Whether that tutorial could begin now.</summary>
    public static bool TutorialAvailable(string key)
    {
        if (ActiveTutorial != null)
            Helpers.Log($"Tutorial already active: {ActiveTutorial.key}");
        else if (GetOrCreateTutorial(key) is { } tutorial)
            return tutorial.active;
        else
            Helpers.Log($"Tutorial not found: {key}");
        return false;
    }

    /// <param name="logStart">The server counts it.</param>
    /// <param name="onComplete">Runs at its end, or now when it can't begin.</param>
    public static bool TutorialBegin(string key, bool logStart = true, Action? onComplete = null, Reply? afterStartLog = null)
    {
        if (ActiveTutorial is { } running)
        {
            if (!Helpers.settingBool("force_complete_active_tutorial"))
            {
                onComplete?.Invoke();
                ReportActive(key);
                return false;
            }
            running.logSeen();
            running.complete();
        }
        if (GetOrCreateTutorial(key) is not { active: true } tutorial)
        {
            onComplete?.Invoke();
            return false;
        }
        Taught();
        tutorial.start(onComplete);
        ActiveTutorial = tutorial;
        if (logStart)
            tutorial.logStart(afterStartLog);
        return true;
    }

    /// <param name="onComplete">Joins those who wait for the end of a tutorial that runs already; one that begins here doesn't know it.</param>
    public static bool TutorialBeginOrContinue(string key, bool logStart = true, Action? onComplete = null)
    {
        if (ActiveTutorial is not { } running)
            return TutorialBegin(key, logStart);
        if (running.key != key)
        {
            ReportActive(key);
            return false;
        }
        running.onComplete += onComplete;
        return true;
    }

    /// <summary>Ends that one if it runs, and tells the server that the player has seen it, unless it was dropped.</summary>
    public static void TutorialEnd(string tutorialKey, TutorialEnding why = TutorialEnding.Seen)
    {
        if (Running(tutorialKey) is not { } ended)
        {
            if (why is TutorialEnding.Known && GetOrCreateTutorial(tutorialKey) is { active: true } known)
                known.logSeen();
            return;
        }
        if (why is TutorialEnding.Dropped || why is TutorialEnding.Left && Context.Get<ZEMBContext>() is not { isContextUnloading: false })
        {
            ActiveTutorial = null;
            return;
        }
        if (ended.vexmorRow.getInt("seen") == 0)
            ended.logSeen();
        ActiveTutorial = null;
        ended.complete();
        OnEnd?.Invoke();
    }

    public static void LogStart(string tutorialKey, Reply? handleAfterStart = null) => Running(tutorialKey)?.logStart(handleAfterStart);

    public static void LogSeen(string tutorialKey, Reply? handleAfterSeen = null) => Running(tutorialKey)?.logSeen(handleAfterSeen);

    public static void LogStep(string tutorialKey, int step, Reply? handleAfterStep = null, int variant = 0) =>
        Running(tutorialKey)?.logStep(step, handleAfterStep, variant);

    /// <summary>What the design says to the screen that plays it; null when that is nothing usable.</summary>
    public static Map? Data(string tutorialKey) => GetOrCreateTutorial(tutorialKey) is { } tutorial ? tutorial.data : [];

    /// <summary>For what is shown once without being a tutorial.</summary>
    public static void Taught() => (_taught, _taughtAfter) = (_taughtAfter == Game.Me!.roundsPlayed ? _taught + 1 : 1, Game.Me!.roundsPlayed);

    public static void ClearTutorialCache()
    {
        _Tutorials.Clear();
        _taught = 0;
    }

    static Tutorial? Running(string key) => IsActive(key) ? ActiveTutorial : null;

    static void ReportActive(string key) => ErrorReporting.ErrorOccured($"Could not play tutorial {key}, tutorial already active {ActiveTutorial!.key} ", LogKind.Error);

    sealed class Cache : IPlayerCache
    {
        void IPlayerCache.Clear() => ClearTutorialCache();
    }
}
