namespace GameServer;

/// <summary>
/// The prizes under the cups: a star prize and three others. Everybody sees what is still there; in which order it will be found is
/// drawn along with it.
/// </summary>
sealed class CupsDeal(Row mine, Row drawn)
{
    const int Others = 3;
    const string Order = "order", OfRound = "round";

    /// <summary>Whether there is one for that round, with something left under the cups.</summary>
    public bool IsOn(int round) => drawn.Int(OfRound) == round && Left.Count > 0;

    List<object?> Left => drawn[Order] as List<object?> ?? [];

    /// <param name="star">The number of the star prize, and <paramref name="prizes"/> those of the others.</param>
    /// <param name="finds">Whether the star prize is found by that pick, of those since the last one.</param>
    public void Lay(int round, int star, IReadOnlyList<int> prizes, Func<int, bool> finds)
    {
        int tries = mine.Int("tries"), at = 0;
        while (at < Others && !finds(tries + at))
            at++;
        List<object?> order = [.. prizes];
        order.Insert(at, -star);
        (drawn[OfRound], drawn[Order]) = (round, order);
        mine["star"] = star;
        mine["prizes"] = prizes.Select(static prize => (object?)prize).ToList();
    }

    /// <summary>The next one, and whether it is the star prize.</summary>
    public (int Id, bool IsStar) Take()
    {
        List<object?> left = [.. Left];
        int next = Values.Int(left[0]);
        left.RemoveAt(0);
        drawn[Order] = left;
        mine["tries"] = next < 0 ? 0 : mine.Int("tries") + 1;
        mine["star"] = left.Exists(static prize => Values.Int(prize) < 0) ? mine.Int("star") : 0;
        mine["prizes"] = left.FindAll(static prize => Values.Int(prize) > 0);
        return (Math.Abs(next), next < 0);
    }
}
