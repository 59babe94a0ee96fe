/*
 * Shows what one reward pays and whether it is claimed; `initialize` keeps the nodes that
 * `detectState` reads again later.
 */
namespace Ridar;

/// <summary>One reward of a set: for so many stars, or for all of its cards.</summary>
public sealed class VuzavoviHyperEventFrameReward : MonoVuzavovi
{
    [Field] MLDisplay _rewardDisplay;
    [Field] Text _progressText;

    ExchangeNode _node = null!, _set = null!;

    public void initialize(ExchangeNode rewardNode, ExchangeNode set)
    {
        (_node, _set) = (rewardNode, set);
        // Passing the set itself as the reward means the one for all cards.
        _rewardDisplay.fillDisplay(rewardNode == set ? AlbumHelpers.PayoutOf(set) : rewardNode.getPayout());
        detectState();
    }

    public void detectState()
    {
        // With 12 stars owned and a target of 20 this reads 12/20.
        _progressText.Value = _node == _set ? new StringLocalized("All cards").value : $"<sprite=kit/star> {AlbumHelpers.Stars(_set).Owned}/{_node.getReq().target()}";
        if (_node.claimed)
            toState<StateRewardClaimed>();
        else
            toState<StateRewardUnclaimed>();
    }

    public sealed class StateRewardClaimed : MonoState;
    public sealed class StateRewardUnclaimed : MonoState;
}
