namespace Ridar;

/// <summary>The offers of a context that last for a while only.</summary>
public sealed class SalePackages : Component
{
    /// <param name="theme">0 for none.</param>
    /// <param name="endTime">-1 for an offer that stays.</param>
    public sealed record Sale(int id, int theme, int priority, int startTime, int endTime)
    {
        public bool isAvailable => startTime <= ServerTime.Now && (endTime == -1 || ServerTime.Now <= endTime);
    }

    public List<Sale> salePackages { get; } = [];

    /// <summary>The most important first; of equals the one that ends first.</summary>
    public IEnumerable<Sale> salePackagesSorted =>
        salePackages.OrderByDescending(static sale => sale.priority).ThenBy(static sale => sale.endTime == -1 ? int.MaxValue : sale.endTime);
}
