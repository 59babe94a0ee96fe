namespace Ridar;

/// <summary>
/// A place of the game where roll calls come up. Whoever comes there fires it, and goes on when it calls back: when the player has
/// seen what was due.
/// </summary>
/// <param name="onComplete">Called once.</param>
/// <param name="rollCallObject">Handed to what is shown.</param>
/// <param name="rollCallFinish">After each one that was shown.</param>
/// <param name="rollCallStart">Before each one that is tried.</param>
public abstract class RollCallLocationBase(int locationId, Action? onComplete, object? rollCallObject, Action? rollCallFinish, Action? rollCallStart)
{
    /// <summary>"PopOne" shows the first that may; the others show all, one after the other, as far as "max_pops" allows.</summary>
    public enum LocationBehaviors { PopOne = 0, PopAll = 1, None = 2 }

    protected readonly int _locationId = locationId;
    protected readonly List<RollCall> _rollCalls = [];
    readonly TypeRow? _typeRow = TypeSelect.Select("roll_call_locations", locationId);
    RollCall? _cachedRollCall;
    int _fires;

    LocationBehaviors Behaviour => Enum.TryParse(_typeRow!.getString("behavior"), out LocationBehaviors named) ? named : LocationBehaviors.None;
    int RollCallFiresMax => _typeRow!.hasColumn("max_pops") ? _typeRow.getInt("max_pops") : -1;

    /// <param name="typeIdFilter">The only ones to come up; those that can't are taken out of it.</param>
    public void fire(List<string>? typeIdFilter = null)
    {
        if (_typeRow?.getInt("active") != 1)
        {
            onComplete?.Invoke();
            return;
        }
        Helpers.Log($"Firing roll call location {_locationId}: {_typeRow.getString("name")}", Constants.HelperLogCategories.RollCalls);
        _rollCalls.Clear();
        fillRollCallQueue(typeIdFilter);
        RollCall[] sorted = [.. _rollCalls.OrderByDescending(static rollCall => rollCall.priority)];
        _rollCalls.Clear();
        _rollCalls.AddRange(sorted);
        doNext();
    }

    protected virtual void fillRollCallQueue(List<string>? typeIdFilter)
    {
        foreach (TypeRow row in TypeSelect.Select("roll_calls")?.rows ?? [])
            if (typeIdFilter?.Contains(Values.Text(row.id)) != false && row.getJsonList("active_locations")?.Exists(place => Values.IntOrZero(place) == _locationId) == true)
                _rollCalls.Add(createRollCall(row, _locationId));
    }

    protected virtual RollCall createRollCall(TypeRow row, int locationId) => new(row, locationId);

    void doNext()
    {
        if (_rollCalls is not [var next, ..])
        {
            onComplete?.Invoke();
            return;
        }
        _rollCalls.RemoveAt(0);
        if (Behaviour == LocationBehaviors.PopOne)
        {
            _cachedRollCall?.dispose();
            _cachedRollCall = next;
            next.rollCallAttempt(rollCallObject, doNext, finish);
        }
        else
            next.rollCallAttempt(rollCallObject, doNext, handleRollCallFinish, rollCallStart, rollCallFinish);
    }

    void handleRollCallFinish()
    {
        rollCallFinish?.Invoke();
        if (++_fires < RollCallFiresMax || RollCallFiresMax == -1)
            doNext();
        else
            finish();
    }

    void finish()
    {
        _cachedRollCall?.dispose();
        onComplete?.Invoke();
    }
}
