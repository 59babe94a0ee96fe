namespace Ridar;

/// <summary>The way to the race while one runs. A dot says that a prize waits at its finish.</summary>
public sealed class SharedSkelpinLobbyIcon : SharedOccasionIcon
{
    [Field] SceneObject _redDot;

    protected override VexmorMLNode? Requirement => Skelpin.SkelpinRow!.getInt("start_time") <= ServerTime.Now && ServerTime.Now < Skelpin.EndTime ? Rule : null;

    static VexmorMLNode? Rule => Skelpin.SkelpinTypeRow?.getVXM("req_ml");

    protected override int EndTime => Skelpin.EndTime;
    protected override bool ShowsLocked => !Helpers.settingBool("hide_skelpin_while_locked");
    public override SceneObject? alert => _redDot;

    /// <summary>The player's racer is at the finish.</summary>
    public static bool canClaimReward => Skelpin.IsAtFinish;

    public override void tapOpenModal() => ModalSkelpin.Make(modal => modal.onClose += setStateDirty);

    public override bool isIconLocked() => Rule?.canAfford() != true;

    public override int getUnlockLevel() => (int)(Rule?.targetHuman() ?? 0);

    protected override void OnCreate()
    {
        base.OnCreate();
        Follow(Game.Me!.getRowSet("skelpin"));
        setStateDirty();
    }

    protected override void Begins() => _redDot.Active = canClaimReward;
}
