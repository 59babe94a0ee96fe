/*
 * Opens ModalMirrendo from the lobby and tells whether the way there is locked, for how long it
 * runs and how it ranks in the tray. The requirement and the end time are asked of Mirrendo on
 * every read, while rank, lock and unlock level come from the type row that OnCreate selects and
 * keeps. OnCreate also follows the player's rows of the road and marks the state dirty once the
 * type row is there.
 */
namespace Ridar;

/// <summary>The way to the road of prizes, as long as one runs that the player can still walk.</summary>
public sealed class MirrendoLobbyIcon : SharedOccasionIcon
{
    TypeRow? _mirrendoTypeRow;

    public override string reminderType => "dialog";

    protected override VexmorMLNode? Requirement => Helpers.settingBool("enable_mirrendo") ? Mirrendo.ActiveShopTypeRow?.getVXM("req_ml") : null;
    protected override int EndTime => Mirrendo.GetActiveMirrendo(skipCompleted: true)?.getInt("end_time") ?? 0;

    public override void tapOpenModal() => ModalMirrendo.Make();

    public override string getTutorialKey() => Constants.Tutorial.Mirrendo.Key;

    public override int getTrayPriority() => _mirrendoTypeRow?.getInt("tray_priority") ?? 0;

    /// <summary>
    /// Without a type row the comparison with true fails, so the icon counts as locked.
    /// </summary>
    public override bool isIconLocked() => _mirrendoTypeRow?.getVXM("req_ml").canAfford() != true;

    public override int getUnlockLevel() => (int)(_mirrendoTypeRow?.getVXM("req_ml").targetHuman() ?? 0);

    public override bool isIconTutorialAvailable() => (Mirrendo.GetActiveMirrendo(skipCompleted: true) != null || Mirrendo.MirrendoStarting) && base.isIconTutorialAvailable();

    public override string getUnlockDialog() => new StringLocalized(Constants.Tutorial.Mirrendo.Dialog1).value;

    public override string getUnlockTooltipText() => getUnlockDialog();

    protected override void OnCreate()
    {
        base.OnCreate();
        _mirrendoTypeRow = TypeSelect.Select(PrizeRoad.RowSet, 1);
        Follow(Game.Me!.getRowSet(PrizeRoad.RowSet));
        setStateDirty();
    }
}
