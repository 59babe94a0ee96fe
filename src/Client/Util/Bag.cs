/*
 * Keeps its values in a shuffled list and walks through it with an index, one step for each pick.
 * When the last is handed out, or the contents change, the list is shuffled and the walk starts
 * over.
 */
using System.Collections;

namespace Ridar;

/// <summary>
/// Chance without long streaks: hands out all its values in random order before any of them comes again. A change begins a
/// new round. Whoever enumerates it picks, and never comes to an end.
/// </summary>
public sealed class Bag<T> : ICollection<T>
{
    readonly List<T> _backingList = [];
    /// <summary>
    /// Place of the next pick; below the count whenever the bag holds anything.
    /// </summary>
    int _currentIndex;

    public Bag() { }

    public Bag(IEnumerable<T> bagValues, int numCopies = 1)
    {
        _backingList.AddRange(bagValues);
        int count = _backingList.Count;
        // Copies only the first count values, so two values with numCopies 3 make six.
        for (int copy = 1; copy < numCopies; copy++)
            _backingList.AddRange(_backingList.GetRange(0, count));
        shuffleBag();
    }

    public int Count => _backingList.Count;

    public bool IsReadOnly => false;

    public T Pick()
    {
        if (_backingList.Count == 0)
            throw new InvalidOperationException("Cannot pick from an empty bag!");
        T picked = _backingList[_currentIndex++];
        // Shuffling at once keeps the index valid; the value just picked may come first again.
        if (_currentIndex == _backingList.Count)
            shuffleBag();
        return picked;
    }

    public void Add(T item)
    {
        _backingList.Add(item);
        shuffleBag();
    }

    public void AddRange(IEnumerable<T> items)
    {
        _backingList.AddRange(items);
        shuffleBag();
    }

    public bool Remove(T item)
    {
        bool removed = _backingList.Remove(item);
        if (removed)
            shuffleBag();
        return removed;
    }

    public void Clear()
    {
        _backingList.Clear();
        _currentIndex = 0;
    }

    public bool Contains(T item) => _backingList.Contains(item);

    public void CopyTo(T[] array, int arrayIndex) => _backingList.CopyTo(array, arrayIndex);

    public IEnumerator<T> GetEnumerator()
    {
        // Checked before each pick, so emptying the bag ends the loop.
        while (Count > 0)
            yield return Pick();
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void shuffleBag()
    {
        Rng.Shuffle(_backingList);
        _currentIndex = 0;
    }
}
