/*
 * Writes origin, target and load time of the last context change into one label, when enabled and
 * again at each change.
 */
using System.Globalization;

namespace Ridar;

/// <summary>How long the last way from one context to another took.</summary>
public sealed class ContextLoadProfiler : Component
{
    [Field] Text contextInfoLabel;

    protected override void OnEnable()
    {
        Game.OnContextChange += handleContextChange;
        // Changes made while this was disabled were not heard, so the stored result is read at
        // once.
        updateInfo(Game.LastContextChangeInfo);
    }

    protected override void OnDisable() => Game.OnContextChange -= handleContextChange;

    void handleContextChange(SceneObject? from, SceneObject to) => updateInfo(Game.LastContextChangeInfo);

    public void updateInfo(Game.ContextLoadInfo info) =>
        contextInfoLabel.Value = string.Create(CultureInfo.InvariantCulture, $"From: {info.fromContext}\nTo: {info.toContext}\nTime: {info.loadTime}");
}
