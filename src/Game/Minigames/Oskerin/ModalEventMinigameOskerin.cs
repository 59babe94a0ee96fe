/*
 * Supplies ModalEventMinigameLayout with the data names, server commands and animations of the
 * lock game. A pick that pays the milestone currency counts as the star: PlayPick then sends the
 * key to the golden lock, and PlayPrize opens that lock. The rays behind it grow in Enter and
 * shrink in PlayPrize, so the two belong together.
 */
namespace Ridar;

/// <summary>The castle of keys: behind one of the locks of a round lies what opens the golden one.</summary>
public sealed class ModalEventMinigameOskerin : ModalEventMinigameLayout
{
    const float RaysTime = 0.5f;

    [Field] SceneObject _godRays, _keyhole;
    [Field] AnimationSequenceSkeleton _goldLock;
    [Field] Sound _goldLockSound;
    [Field] Picture _key;

    /// <summary>
    /// From here to RotationRange, the names are plain strings that have to match the data exactly;
    /// the compiler won't notice a misspelled one.
    /// </summary>
    protected override int Pulls => Constants.ExchangeIds.EventOskerinPulls;
    protected override string Cells => "event_oskerin_locks";
    protected override string Kinds => "event_oskerin_lock_types";
    protected override string Layouts => "event_oskerin_lock_layouts";
    protected override string LayoutColumn => "oskerin_layout";
    protected override string Overrides => "lock_type_overrides";
    protected override string RotationRange => "oskerin_lock_rotation_range";

    protected override ServerBase.ServerCommand SetPattern() => new Server.EventRoomsOskerinSetPattern();

    protected override ServerBase.ServerCommand Reset() => new Server.EventRoomsOskerinReset();

    protected override ServerBase.ServerCommand Open(int cell, ExchangeNode pull) => new Server.EventRoomsOskerinUnlock(cell, Pulls, pull.typeId);

    /// <summary>
    /// What was paid decides, not which cell was picked.
    /// </summary>
    protected override bool IsStar(VexmorML paid) => Pays(paid, Constants.Currencies.EventOskerinMilestoneCurrency);

    public override void initialize(bool canUserClose)
    {
        // Enter grows the rays to full size, so they have to be at zero before the base class sets
        // up the board.
        _godRays.Scale = new(0);
        base.initialize(canUserClose);
    }

    /// <summary>
    /// The next round's lock comes half a second later than the first one's. The idle loop is
    /// appended last, so it follows the entrance.
    /// </summary>
    protected override Sequence Enter(bool isNext) => base.Enter(isNext)
        .Insert(isNext ? 0.5f : 0, _goldLock.play("lock_gold_enter"))
        .Join(_godRays.ScaleTo(1, RaysTime))
        .Append(_goldLock.play("lock_gold_idle", AnimationSequenceSkeleton.PlayType.PlayLoop));

    /// <summary>The golden key flies to its lock.</summary>
    protected override Sequence PlayPick(VuzavoviEventMinigameCell cell, VexmorML paid) => IsStar(paid)
        ? ABAnimation.BurstArc(new Sequence().Owner(this), _key, cell.Object, _keyhole, amount: 1, duration: 0.8f, radius: 0, offset: 0)
        : new();

    protected override Sequence PlayPrize() => new Sequence().Owner(this)
        .AppendSound(_goldLockSound)
        .Append(_goldLock.play("lock_gold"))
        .Join(_godRays.ScaleTo(0, RaysTime));
}
