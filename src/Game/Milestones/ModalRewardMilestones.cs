namespace Ridar;

/// <summary>An event with its score, the way to the next reward, and all rewards.</summary>
public sealed class ModalRewardMilestones : MonoModalAnimated
{
    [Field] TieInDispatcher _dispatcher;
    [Field] Text _title, _timeLeft;

    TypeRow _event = null!;
    TickingTimer _timer = null!;

    public static Task Make(TypeRow scored, string prefabKey = "modal_reward_milestones") => Make<ModalRewardMilestones>(modal => modal._event = scored, prefabKey);

    public override void make()
    {
        base.make();
        _title.Value = new StringLocalized(_event.getString("name")).value;
        int ladder = ScoredEvent.LadderOf(_event);
        TieInDataSource source = RewardMilestones.GetRewardMilestones(ladder).dataSource;
        source["ladder"] = new Map { ["_reward_milestone"] = ladder };
        _dispatcher.dispatch(source);
        _timer = new(1, CountDown, startDelayed: false);
    }

    void CountDown()
    {
        int left = ScoredEvent.End(ScoredEvent.LadderOf(_event)) - ServerTime.Now;
        _timeLeft.Value = Helpers.TimeToHuman(left);
        if (left < 1 && isInteractable)
            close();
    }

    protected override void OnDestroy()
    {
        _timer?.dispose();
        base.OnDestroy();
    }
}
