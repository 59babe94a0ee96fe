/*
 * Presents one scored event in a modal. Make puts the event's row on the modal through a callback,
 * and make needs that row to set the title, find the ladder, fill the displays and set the closing
 * time.
 */
namespace Ridar;

/// <summary>An event with its score, the way to the next reward, and all rewards.</summary>
public sealed class ModalRewardMilestones : MonoModalAnimated
{
    [Field] TieInDispatcher _dispatcher;
    [Field] Text _title;
    [Field] Countdown _timeLeft;

    TypeRow _event = null!;

    public static Task Make(TypeRow scored, string prefabKey = "modal_reward_milestones") => Make<ModalRewardMilestones>(modal => modal._event = scored, prefabKey);

    public override void make()
    {
        base.make();
        _title.Value = new StringLocalized(_event.getString("name")).value;
        int ladder = ScoredEvent.LadderOf(_event);
        TieInDataSource source = RewardMilestones.GetRewardMilestones(ladder).dataSource;
        // The id is wrapped in a map because that is the shape RewardMilestoneDisplay.process
        // accepts; it ignores anything else.
        source["ladder"] = new Map { ["_reward_milestone"] = ladder };
        _dispatcher.dispatch(source);
        closeAt(ScoredEvent.End(ladder), _timeLeft);
    }
}
