/*
 * Shows an object once the player's level reaches a threshold. Creation checks once, and only
 * while the object is still hidden does it watch the player's level row. The check that finally
 * shows it also ends the watching, so a later drop in level does not hide it again.
 */
namespace Ridar;

/// <summary>Hides something until the player has reached a level.</summary>
public sealed class HideUntilLevelController : Component
{
    [Field] SceneObject _objectToHide;
    [Field] int _levelToHideUntil;

    /// <summary>The setting with the level, unless the template's own counts.</summary>
    [Field] string _hideSettingsKey = "";
    [Field] bool _useSerializedLevel;

    VexmorRow? _levels;

    protected override void OnCreate()
    {
        Refresh();
        if (_objectToHide.Active || Game.Me == null)
            return;
        _levels = Game.Me.getRowSet("payouts_milestones").getOrCreate(Constants.PayoutsMilestones.PlayerLevel);
        _levels.OnFrameAfterChange += Refresh;
    }

    protected override void OnDestroy() => StopListening();

    void Refresh(VexmorRow? row = null)
    {
        // A threshold below 1 shows the object at once, even without a player; otherwise a missing
        // player leaves it hidden.
        int level = _useSerializedLevel || _hideSettingsKey.Length == 0 ? _levelToHideUntil : Helpers.settingInt(_hideSettingsKey, _levelToHideUntil);
        _objectToHide.Active = level < 1 || Game.Me?.playerLevel >= level;
        if (_objectToHide.Active)
            StopListening();
    }

    void StopListening()
    {
        if (_levels != null)
            _levels.OnFrameAfterChange -= Refresh;
        _levels = null;
    }
}
