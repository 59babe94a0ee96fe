/*
 * Switches between an active and an inactive state by the end time in the "amount" of one currency
 * row. Row changes and the end of the countdown both lead to determineState, so the display turns
 * off without a change of the row.
 */
namespace Ridar;

/// <summary>Whether the daub highlighter shows the way, and for how long.</summary>
public sealed class DaubHighlighterInventoryDisplay : MonoStateMachine
{
    [Field] Countdown _timerText;

    VexmorRow _pRow = null!;
    int _endTime;

    protected override void Start()
    {
        _pRow = Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.DaubHighlighter);
        _pRow.OnFrameAfterChange += onRowUpdated;
        onRowUpdated(_pRow);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // Null if the object is destroyed before Start.
        if (_pRow != null)
            _pRow.OnFrameAfterChange -= onRowUpdated;
    }

    void onRowUpdated(VexmorRow row)
    {
        _endTime = row.getInt("amount");
        determineState();
    }

    void determineState()
    {
        // With the end at 100, server time 99 is still active and 100 is not.
        if (_endTime - ServerTime.Now < 1)
        {
            toState<StateInActive>();
            return;
        }
        toState<StateActive>();
        _timerText.countTo(_endTime, determineState);
    }

    abstract class ParentState : MonoState<DaubHighlighterInventoryDisplay>;

    sealed class StateActive : ParentState;

    sealed class StateInActive : ParentState;
}
