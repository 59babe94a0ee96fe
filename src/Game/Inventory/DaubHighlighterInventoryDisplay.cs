namespace Ridar;

/// <summary>Whether the daub highlighter shows the way, and for how long.</summary>
public sealed class DaubHighlighterInventoryDisplay : MonoStateMachine
{
    const int Hour = 3600;

    [Field] Text _timerText;

    VexmorRow _pRow = null!;
    TickingTimer? _timer;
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
        _timer?.dispose();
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
        _timer?.dispose();
        if (_endTime - ServerTime.Now < 1)
        {
            toState<StateInActive>();
            return;
        }
        toState<StateActive>();
        _timer = new(1, updateTimer);
        updateTimer();
    }

    void updateTimer()
    {
        int left = _endTime - ServerTime.Now;
        if (left < 1)
            determineState();
        else
            _timerText.Value = Helpers.TimeToHuman(left, left < Hour ? 1 : 2);
    }

    abstract class ParentState : MonoState<DaubHighlighterInventoryDisplay>;

    sealed class StateActive : ParentState;

    sealed class StateInActive : ParentState;
}
