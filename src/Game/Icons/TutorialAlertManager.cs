/*
 * Keeps badge objects by tutorial key, so that the end of any tutorial makes the registered badges
 * check themselves again. A badge adds itself when created and takes itself out when destroyed,
 * using the same key both times.
 */
namespace Ridar;

/// <summary>All badges of each tutorial. They are looked at again when one has ended: while it runs, no other is to be seen.</summary>
public static class TutorialAlertManager
{
    static readonly Dictionary<string, HashSet<SceneObject>> _alertLookup = [];

    static TutorialAlertManager() => Statics.OnReset(_alertLookup.Clear);

    public static void registerAlert(string alertKey, SceneObject alertObject)
    {
        if (!_alertLookup.TryGetValue(alertKey, out HashSet<SceneObject>? alerts))
            _alertLookup[alertKey] = alerts = [];
        alerts.Add(alertObject);
        // Removing before adding leaves one subscription however many badges register; otherwise
        // CheckAll would run once per registration for each tutorial that ends.
        ZEMBTutorials.OnEnd -= CheckAll;
        ZEMBTutorials.OnEnd += CheckAll;
    }

    public static void unregisterAlert(string alertKey, SceneObject alertObject) => _alertLookup.GetValueOrDefault(alertKey)?.Remove(alertObject);

    static void CheckAll()
    {
        foreach (string key in _alertLookup.Keys)
            checkTutorialState(key);
    }

    public static void checkTutorialState(string alertKey)
    {
        foreach (SceneObject alert in _alertLookup.GetValueOrDefault(alertKey) ?? [])
            if (Exists(alert))
                alert.Get<TutorialAlert>()?.checkTutorialState();
            else
                Log.Warning($"Game Object registered to {alertKey} was found null");
    }
}
