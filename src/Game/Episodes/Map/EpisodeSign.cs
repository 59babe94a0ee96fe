namespace Ridar;

/// <summary>Says below an episode on the map whether it is done, how far players are in it, or what it will take.</summary>
public sealed class EpisodeSign : MonoStateMachine
{
    [Field] Text _name;
    [Field] SharedProgressBar _progress;
    [Field] SharedVXMProgressText _pieces;

    /// <summary>How many pieces its picture has, and what a round costs there.</summary>
    [Field] Text _piecesToFind, _price;

    public void initialize(ExchangeNode episode, bool isLocked)
    {
        _name.Value = new StringLocalized(episode.typeRow.getString("display_name")).value;
        VexmorMLNode requirement = episode.getReq();
        if (episode.claimed)
            toState<StateDone>();
        else if (isLocked)
        {
            toState<StateAhead>();
            _piecesToFind.Value = $"<sprite=bingo/item-puzzle> {Helpers.Number(requirement.targetHuman())}";
            if (episode.children.FirstOrDefault(static room => room.sequenceNumber > 0) is { } room)
                _price.Value = $"<sprite=kit/coin> {Helpers.Number(Helpers.GetRoomCost(RoundBoost.Of(room.typeRow), room.typeId, 1, isEventRoom: false))}";
        }
        else
        {
            toState<StateHere>();
            _progress.Object.Active = requirement.tokens.Count > 0;
            _pieces.initialize(requirement);
            _progress.fillAmount = requirement.progressPercentHuman();
        }
    }

    sealed class StateDone : MonoState;

    sealed class StateHere : MonoState;

    sealed class StateAhead : MonoState;
}
