namespace Ridar;

/// <summary>One reward of a set: for so many stars, or for all of its cards.</summary>
public sealed class VuzavoviHyperEventFrameReward : MonoVuzavovi
{
    [Field] MLDisplay _rewardDisplay;
    [Field] Text _progressText;

    ExchangeNode _node = null!;

    public void initialize(ExchangeNode rewardNode, ExchangeNode set)
    {
        _node = rewardNode;
        _rewardDisplay.fillDisplay(rewardNode == set ? AlbumHelpers.PayoutOf(set) : rewardNode.getPayout());
        _progressText.Value = rewardNode == set ? new StringLocalized("All cards").value : new StringLocalized("{0} stars", rewardNode.getReq().target()).value;
        detectState();
    }

    public void detectState()
    {
        if (_node.claimed)
            toState<StateRewardClaimed>();
        else
            toState<StateRewardUnclaimed>();
    }

    public sealed class StateRewardClaimed : MonoState;
    public sealed class StateRewardUnclaimed : MonoState;
}
