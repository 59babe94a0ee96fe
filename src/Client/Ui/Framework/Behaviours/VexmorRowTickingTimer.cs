namespace Ridar;

/// <summary>Counts down to a time that stands in one of the player's rows; with that of the bingo pass, to the end of whichever runs. Nothing is shown when it is over.</summary>
public sealed class VexmorRowTickingTimer : Component
{
    [Field] Text _timerText;
    [Field] string rowSetName, rowSetKey, columnName;

    TickingTimer? _t;

    int Left => End - ServerTime.Now;

    int End => (rowSetName, rowSetKey) == ("payouts_milestones", Values.Text(Constants.PayoutsMilestones.BingoPassPremium)) ? PassTrack.EndTime(RuleWorld.Instance)
        : Game.Me!.getRowSet(rowSetName).getOrCreate(rowSetKey).getInt(columnName);

    protected override void Start()
    {
        _timerText.Value = "";
        if (Left <= 0)
            return;
        _t = new(1, Tick);
        Tick();
    }

    protected override void OnDestroy() => _t?.dispose();

    void Tick()
    {
        int left = Left;
        string text = left > 0 ? Helpers.TimeLeft(left) : "";
        if (text != _timerText.Value)
            _timerText.Value = text;
        if (left <= 0)
            _t!.dispose();
    }
}
