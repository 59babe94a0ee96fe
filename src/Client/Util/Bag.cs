namespace Ridar;

/// <summary>
/// Chance without long streaks: hands out all its values in random order before any of them comes again. A change begins a
/// new round.
/// </summary>
public sealed class Bag<T>
{
    readonly List<T> _backingList;
    int _currentIndex;

    public Bag(IEnumerable<T> bagValues, int numCopies = 1)
    {
        _backingList = [.. bagValues];
        int count = _backingList.Count;
        for (int copy = 1; copy < numCopies; copy++)
            _backingList.AddRange(_backingList.GetRange(0, count));
        shuffleBag();
    }

    public int Count => _backingList.Count;

    public T Pick()
    {
        if (_backingList.Count == 0)
            throw new InvalidOperationException("Cannot pick from an empty bag!");
        T picked = _backingList[_currentIndex++];
        if (_currentIndex == _backingList.Count)
            shuffleBag();
        return picked;
    }

    public void Add(T item)
    {
        _backingList.Add(item);
        shuffleBag();
    }

    public bool Remove(T item)
    {
        bool removed = _backingList.Remove(item);
        if (removed)
            shuffleBag();
        return removed;
    }

    public void shuffleBag()
    {
        Rng.Shuffle(_backingList);
        _currentIndex = 0;
    }
}
