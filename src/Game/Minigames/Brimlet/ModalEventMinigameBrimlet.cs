/*
 * Ties the letter board to a stand that counts cents. The overridden names tell the base which
 * tables, columns and settings to lay the board out from, and the commands are its requests to the
 * server. A pick refreshes the milestone, then the stand, and the prize show follows on the same
 * stand. The stand may be swapped in initialize, so everything reads it from the field.
 */
namespace Ridar;

/// <summary>Letter Day: every letter has cents in it, which fill the jar of the stand until it gives the round's prize.</summary>
public sealed class ModalEventMinigameBrimlet : ModalEventMinigameLayout
{
    [Field] AbstractBrimletStand _stand;

    /// <summary>What letters hold flies over it.</summary>
    [Field] SceneObject _yellowCardHolder;
    [Field] Sound _coinSound, _finalPrizeSound;

    protected override int Pulls => Constants.ExchangeIds.EventBrimletPulls;
    protected override string Cells => "event_brimlet_pockets";
    protected override string Kinds => "event_brimlet_pocket_types";
    protected override string Layouts => "event_brimlet_layouts";
    protected override string LayoutColumn => "brimlet_layout";
    protected override string Overrides => "pocket_type_overrides";
    protected override string RotationRange => "brimlet_envelope_rotation_range";

    protected override ServerBase.ServerCommand SetPattern() => new Server.EventRoomsBrimletSetPattern();

    protected override ServerBase.ServerCommand Reset() => new Server.EventRoomsBrimletReset();

    protected override ServerBase.ServerCommand Open(int cell, ExchangeNode pull) => new Server.EventRoomsBrimletOpen(cell, Pulls, pull.typeId);

    /// <summary>All letters are alike.</summary>
    protected override bool IsStar(VexmorML paid) => false;

    /// <summary>Some holidays have a stand of their own.</summary>
    public override void initialize(bool canUserClose)
    {
        // Runs before the base initializes, so that nothing started there holds the plain stand.
        // The new one takes over its parent and sibling index, which have to be read before the
        // plain one is destroyed.
        if (HolidayThemes.Look("letter_stand") is { } own)
        {
            SceneObject plain = _stand.Object;
            _stand = Template.Create(own, plain.Parent!).Get<AbstractBrimletStand>()!;
            _stand.Object.SiblingIndex = plain.SiblingIndex;
            plain.Destroy();
        }
        base.initialize(canUserClose);
    }

    protected override void ShowRound()
    {
        base.ShowRound();
        // The milestones go first: updateRound reads the claims from them to find the current
        // tier.
        _stand.setMilestone(_milestones!);
        _stand.updateRound();
    }

    protected override void Fill()
    {
        base.Fill();
        foreach (VuzavoviEventMinigameCell cell in _cells)
            ((VuzavoviEventMinigameEnvelope)cell).setReceiver(_stand.progressAtobReciever, _yellowCardHolder);
    }

    protected override Sequence PlayPick(VuzavoviEventMinigameCell cell, VexmorML paid)
    {
        // Refreshed before the stand draws, or the bar would lag one pick behind. The letter must
        // already be open, since coinText is empty until then. A claimable milestone skips the
        // regular show and leaves the stand to PlayPrize.
        _milestones!.updatePayoutMilestoneProgress();
        _stand.updateProgressDisplay(((VuzavoviEventMinigameEnvelope)cell).coinText);
        if (!_milestones.claimable)
            _ = new Sequence().Owner(this).AppendSound(_coinSound).Append(_stand.onRegularPayoutAnimation()); // the player may go on meanwhile
        return new();
    }

    protected override Sequence PlayPrize() => new Sequence().Owner(this).AppendSound(_finalPrizeSound).Append(_stand.onJackpotPayoutAnimation());
}
