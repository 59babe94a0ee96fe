namespace GameServer;

static class Chance
{
    /// <summary>One of these, each as likely as its weight says; none when they weigh nothing.</summary>
    public static T? ByWeight<T>(this Random random, IReadOnlyCollection<T> all, Func<T, int> weight)
    {
        int sum = all.Sum(weight), left = sum > 0 ? random.Next(sum) : 0;
        return all.FirstOrDefault(one => (left -= weight(one)) < 0);
    }
}
