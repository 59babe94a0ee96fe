namespace Ridar;

/// <summary>How far the player has got to the next prize of an event's track, and what that is.</summary>
public sealed class SharedPreGameEventMilestones : MonoStateMachine
{
    [Field] SharedProgressBar _progressFill;
    [Field] MLDisplay _fixedPrize;

    /// <summary>What the track counts.</summary>
    [Field] Image _currencySprite;

    PayoutsMilestones? _milestone;
    int _boost = 1;

    public void initialize(int milestoneId)
    {
        _milestone = PayoutsMilestones.Get(milestoneId);
        _milestone.onMilestoneTargetsChanged += Refresh;
        if (_milestone.progressML.tokens is [VexmorMLLeafCell counted, ..] &&
            TypeSelect.Select(counted.rowSet, Values.IntOrZero(counted.rowKey)) is { } row && row.hasColumn("sprite"))
            Helpers.SetContent(_currencySprite, row.getRaw("sprite"));
        Refresh();
    }

    /// <summary>Shows what the prize is worth to who plays in a room with that boost.</summary>
    public void Show(int boost)
    {
        _boost = boost;
        Refresh();
    }

    /// <summary>With the track completed, the bar stays full.</summary>
    void Refresh()
    {
        if (_milestone is not { } track)
            return;
        track.updatePayoutMilestoneProgress();
        PayoutsMilestones.PayoutsMilestone? next = track.nextUnclaimedMilestone;
        int progress = next?.progressRelative ?? 0, target = next?.targetRelative ?? 0;
        _progressFill.setText(next == null ? new StringLocalized("Complete!").value : $"{Helpers.Number(progress)} / {Helpers.Number(target)}");
        _progressFill.fillAmount = target == 0 ? 1 : Math.Clamp(progress / (float)target, 0, 1);
        _fixedPrize.clear();
        VexmorMLNode prize = PrizeOf(next);
        if (track.typeRow.id == Constants.PayoutsMilestones.QuaddleEvent)
            toState<StateQuaddle>();
        else if (prize.tokens.Count < 2)
        {
            toState<StateDefault>();
            _fixedPrize.fillDisplay(prize);
        }
        else
            toState<StateMultiPrize>();
    }

    VexmorMLNode PrizeOf(PayoutsMilestones.PayoutsMilestone? milestone) =>
        milestone?.typeRow.getVXM("payout_ml", BingoPlays.FactorIn(RuleWorld.Instance, BingoPlays.EventOf(RuleWorld.Instance, milestone.milestones.typeRow.id)!.Value, _boost)) ??
        VexmorML.Make("[]");

    public void tapShowMultiReward() => ModalMessage.Make(new("Your next prize:"), modal => modal.showML(PrizeOf(_milestone!.nextUnclaimedMilestone)));

    protected override void OnDestroy()
    {
        _milestone?.onMilestoneTargetsChanged -= Refresh;
        base.OnDestroy();
    }

    sealed class StateDefault : MonoState<SharedPreGameEventMilestones>;

    sealed class StateMultiPrize : MonoState<SharedPreGameEventMilestones>;

    /// <summary>Its prize is the whole alley, which the event's game shows.</summary>
    sealed class StateQuaddle : MonoState<SharedPreGameEventMilestones>;
}
