/*
 * Turns a falling count of remaining bingos into a queue of ranked entries and shows them one
 * after another. initialize must run first, since it stores the starting count and makes the
 * entries of the top ranks. animateBingosClaimed queues an item for each new rank, and PlayNext
 * takes one whenever no sequence is alive: ShowRank fills a fixed place, Pass sends the entry
 * through the looping ones below. Looping entries that leave go to _free and are used again.
 */
using System.Numerics;

namespace Ridar;

/// <summary>
/// Who called the room's bingos, in their order. The first few have places of their own; those behind them pass by below, and the
/// oldest leaves.
/// </summary>
public sealed class AnimatedBingoLeaderboard : Component
{
    const float MoveTime = 0.5f;

    /// <summary>
    /// The number of templates decides how many ranks keep a place: with three, ranks 1 to 3 stay
    /// and rank 4 is the first to pass by.
    /// </summary>
    [Field] List<Template> _rankVuzavoviPrefabs;
    [Field] Template _loopingVuzavoviPrefab;
    /// <summary>
    /// The upper limit, even when there is room for more. It must be at least 1, or Math.Clamp
    /// throws.
    /// </summary>
    [Field] int _loopingVuzavovisAmount = 4;

    /// <summary>Where the entries hang, and their distance.</summary>
    [Field] SceneObject _chickletsParent;
    [Field] float _spacing = 8;
    [Field] Sound? _leaderboardSfx;

    /// <summary>The first few, those who pass by from the oldest on, and entries that are free again.</summary>
    readonly List<VuzavoviBingoLeaderboard> _rankVuzavovis = [], _loopingVuzavovis = [];
    readonly Stack<VuzavoviBingoLeaderboard> _free = [];
    readonly Queue<BingoLeaderboardItem> _pendingItems = [];
    Bag<string>? _randomPlayerIds;
    int _startingBingos, _lastBingosRemaining;
    Sequence _sequence;

    /// <param name="rank">From 1, in the order of the room's bingos.</param>
    public sealed record BingoLeaderboardItem(string userId, int bingosRemaining, int rank, bool isFireBingo);

    /// <summary>
    /// Meant for one call: the rank entries are added to the list, which isn't cleared first.
    /// </summary>
    public void initialize(int bingosRemaining, IReadOnlyList<string> otherPlayers, int cardCount)
    {
        _startingBingos = _lastBingosRemaining = bingosRemaining;
        // An id is put in once for each card, so two players with three cards make six entries.
        // Without other players there is no bag.
        _randomPlayerIds = otherPlayers.Count == 0 ? null : new([.. otherPlayers.SelectMany(id => Enumerable.Repeat(id, cardCount))]);
        foreach (Template template in _rankVuzavoviPrefabs)
            _rankVuzavovis.Add(Make(template));
    }

    VuzavoviBingoLeaderboard Make(Template template)
    {
        var entry = template.Create(_chickletsParent).Get<VuzavoviBingoLeaderboard>()!;
        entry.Object.Active = false;
        return entry;
    }

    /// <summary>From the top. Place 0 is the first rank's.</summary>
    float PlaceOf(int index)
    {
        float at = 0;
        // With entries 40 high and a spacing of 8, place 2 is at -96. Past the ranks the first
        // looping entry gives the height for all, so one must exist by then.
        for (int i = 0; i < index; i++)
            at += (i < _rankVuzavovis.Count ? _rankVuzavovis[i] : _loopingVuzavovis[0]).Object.Size.Y + _spacing;
        return -at;
    }

    /// <summary>As many as there is room for below the first, and one at least.</summary>
    int PlacesFor(VuzavoviBingoLeaderboard passing) =>
        Math.Clamp((int)((_chickletsParent.Size.Y + PlaceOf(_rankVuzavovis.Count) + _spacing) / (passing.Object.Size.Y + _spacing)), 1, _loopingVuzavovisAmount);

    protected override void OnResize()
    {
        if (_loopingVuzavovis.Count == 0)
            return;
        // PlacesFor gives at least 1, so one entry remains and index 0 stays valid.
        while (_loopingVuzavovis.Count > PlacesFor(_loopingVuzavovis[0]))
            Free(_loopingVuzavovis[0]);
        for (int i = 0; i < _loopingVuzavovis.Count; i++)
        {
            // A running move would otherwise carry the entry on to its old place.
            Tweens.Kill(_loopingVuzavovis[i].Object);
            _loopingVuzavovis[i].Object.Offset = new(0, PlaceOf(_rankVuzavovis.Count + i));
        }
    }

    void Free(VuzavoviBingoLeaderboard entry)
    {
        _loopingVuzavovis.Remove(entry);
        entry.Object.Active = false;
        entry.stopFireCardIdleParticles();
        _free.Push(entry);
    }

    public void animateBingosClaimed(int bingosRemaining, bool areBingosFromActiveUser, bool fireBingo)
    {
        int previous = _lastBingosRemaining;
        _lastBingosRemaining = bingosRemaining;
        // Ranks follow from the counts: starting at 10 and going from 10 to 8 gives ranks 1 and 2.
        // An unchanged count queues nothing.
        for (int rank = _startingBingos - previous + 1; rank <= _startingBingos - bingosRemaining; rank++)
            _pendingItems.Enqueue(new(areBingosFromActiveUser ? Game.Me!.id : _randomPlayerIds?.Pick() ?? "", bingosRemaining, rank, fireBingo));
        PlayNext();
    }

    void PlayNext()
    {
        // Items that come during a sequence wait in the queue until its end calls this again.
        if (_sequence.IsAlive || !_pendingItems.TryDequeue(out BingoLeaderboardItem? item))
            return;
        _sequence = (item.rank <= _rankVuzavovis.Count ? ShowRank(item) : Pass(item)).Owner(this).Speed(BingoGameInfo.FastMode ? 5 : 1);
        _sequence.OnEnd(() => Game.WaitOneFrame(() =>
        {
            // The component may be gone after that frame.
            if (Exists(this))
                PlayNext();
        }));
    }

    Sequence ShowRank(BingoLeaderboardItem item)
    {
        VuzavoviBingoLeaderboard entry = _rankVuzavovis[item.rank - 1];
        entry.initialize(item);
        return new Sequence().AppendSound(_leaderboardSfx).Append(Enter(entry, item.rank - 1)).Append(entry.startFireCardIdleParticles).Append(entry.animateTop3Effects());
    }

    Tween Enter(VuzavoviBingoLeaderboard entry, int place)
    {
        entry.Object.Active = true;
        // Placed when the sequence is built, outside the view to the left, so only the X offset is
        // left to animate.
        entry.Object.Offset = new(-_chickletsParent.Size.X * 1.5f, PlaceOf(place));
        return entry.Object.OffsetXTo(0, MoveTime).Ease(Ease.OutBack, 1);
    }

    /// <summary>The newest comes in at the foot; when all places are taken, the others move up, and the oldest fades.</summary>
    Sequence Pass(BingoLeaderboardItem item)
    {
        VuzavoviBingoLeaderboard entry = _free.TryPop(out VuzavoviBingoLeaderboard? free) ? free : Make(_loopingVuzavoviPrefab);
        // Added before places are worked out, because the count must include it and PlaceOf reads
        // the first looping entry.
        _loopingVuzavovis.Add(entry);
        Sequence sequence = new();
        // With four places taken and a fifth entry added, 5 - 4 = 1 leaves.
        int leaving = Math.Max(0, _loopingVuzavovis.Count - PlacesFor(entry));
        for (int i = 0; i < _loopingVuzavovis.Count - 1; i++)
        {
            VuzavoviBingoLeaderboard other = _loopingVuzavovis[i];
            // Those leaving stay in the list until half the move is over, so the places of the
            // others are reduced by hand: index 1 goes to place 0 below the ranks.
            if (i < leaving)
                sequence.Insert(0, other.Group.FadeTo(0, MoveTime / 2)).Insert(MoveTime / 2, () => Free(other));
            else
                sequence.Insert(0, other.Object.OffsetYTo(PlaceOf(_rankVuzavovis.Count + i - leaving), MoveTime).Ease(Ease.OutCubic));
        }
        entry.initialize(item);
        return sequence.InsertSound(0, _leaderboardSfx, 0.5f).Insert(0, Enter(entry, _rankVuzavovis.Count + _loopingVuzavovis.Count - 1 - leaving))
            .Append(entry.startFireCardIdleParticles);
    }
}
