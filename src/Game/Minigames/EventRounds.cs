namespace Ridar;

/// <summary>The rounds of an event's game in a row, with a bar that grows from one to the next.</summary>
public sealed class EventRounds : Component
{
    const float FillTime = 0.25f;

    [Field] List<EventRoundDisplay> _displays;
    [Field] Image _fill;

    /// <param name="round">The one that is being played, from 0 on.</param>
    /// <param name="isAnimated">The player has just come to it.</param>
    public void setRound(int round, bool isAnimated = false)
    {
        for (int i = 0; i < _displays.Count; i++)
            _displays[i].setRound(i, round, isAnimated);
        _fill.FillTo(round / (_displays.Count - 1f), isAnimated ? FillTime : 0);
    }

    public SceneObject displayOf(int round) => _displays[round].Object;
}
