/*
 * Shows its own object only while ZEMBTutorials has the tutorial of its key available, checking on
 * start and whenever TutorialAlertManager asks again.
 */
namespace Ridar;

/// <summary>A badge that is there while the player has a tutorial to see.</summary>
public sealed class TutorialAlert : Component
{
    [Field] string _tutorialKey = "";

    public string getTutorialKey() => _tutorialKey;

    protected override void OnCreate() => TutorialAlertManager.registerAlert(_tutorialKey, Object);

    protected override void Start() => checkTutorialState();

    public void checkTutorialState()
    {
        bool isDue = _tutorialKey.Length > 0 && ZEMBTutorials.TutorialAvailable(_tutorialKey);
        // Only a badge that was hidden starts from zero scale, so one already showing doesn't
        // collapse and pop in again.
        if (isDue && !Object.Active)
            Object.Scale = default;
        Object.Active = isDue;
        if (isDue)
            Object.ScaleTo(1, 1).Ease(Ease.OutElastic);
    }

    protected override void OnDestroy() => TutorialAlertManager.unregisterAlert(_tutorialKey, Object);
}
