namespace Ridar;

/// <summary>
/// Packages that the server offers for a while, for money or for things of the game. On the root of a context it asks for them when
/// it has not done so for some minutes. A new one is a row of the server's table "sale_packages".
/// </summary>
public sealed partial class SalePackages : Component
{
    const int FreshFor = 300;

    static readonly OrderedDictionary<int, Sale> _Sales = [];
    static int _LastCheck;

    Task _asked = Task.CompletedTask;

    static SalePackages() => Statics.OnReset(Forget);

    public event Action<Sale>? onSaleAdded;

    /// <summary>The server has answered.</summary>
    public event Action? onSalesReady;

    public static bool ready => _LastCheck > 0;

    /// <summary>All but those that have long ended.</summary>
    public IReadOnlyList<Sale> salePackages
    {
        get
        {
            foreach (Sale over in _Sales.Values.Where(static sale => sale.expired).ToArray())
            {
                over.dispose();
                _Sales.Remove(over.id);
            }
            return [.. _Sales.Values];
        }
    }

    public IEnumerable<Sale> activeSalePackages => salePackages.Where(static sale => sale.isAvailable());
    public IEnumerable<Sale> activeSalePackagesSorted => ByPriority(activeSalePackages);
    public IEnumerable<Sale> salePackagesSorted => ByPriority(salePackages);
    public Sale? nextEndingSale => activeSalePackages.OrderBy(static sale => sale.End).FirstOrDefault();

    /// <summary>The most important first; of equals the one that ends first.</summary>
    static IEnumerable<Sale> ByPriority(IEnumerable<Sale> sales) => sales.OrderByDescending(static sale => sale.priority).ThenBy(static sale => sale.endTime);

    protected override void Start()
    {
        if (ServerTime.Now - _LastCheck > FreshFor)
            _asked = checkPackages();
    }

    /// <summary>All of them, as soon as the server has answered.</summary>
    public async Task<IReadOnlyList<Sale>> getPackages()
    {
        await _asked;
        return salePackages;
    }

    public Sale? getSpecificSale(int saleId) => _Sales.GetValueOrDefault(saleId);

    public async Task checkPackages()
    {
        ServerRequest reply = await new ServerBase.SalePackagesGet();
        if (!reply.wasSuccessful || reply.parsed!.GetValueOrDefault("sales") is not List<object?> sales)
            return;
        foreach (Map definition in sales.OfType<Map>())
            if (definition.GetValueForKey("id", 0) is > 0 and var id && !_Sales.ContainsKey(id))
            {
                _Sales.Add(id, new(definition));
                onSaleAdded?.Invoke(_Sales[id]);
            }
        _LastCheck = ServerTime.Now;
        onSalesReady?.Invoke();
        RollCallCarousel.IterateThroughActiveRollCalls();
    }

    /// <summary>The one to show where there is room for a single one, of these themes or of any.</summary>
    public static Sale? SortForFeatureSale(IReadOnlyList<int>? themes = null) => Featured(themes).FirstOrDefault();

    /// <summary>The one to show beside it.</summary>
    public static Sale? SortForAnchorSale(IReadOnlyList<int>? themes = null) => Featured(themes).Skip(1).FirstOrDefault();

    static IEnumerable<Sale> Featured(IReadOnlyList<int>? themes) => _Sales.Values.Where(sale => themes?.Contains(sale.theme) != false && sale.isAvailable())
        .OrderByDescending(static sale => sale.priority).ThenByDescending(static sale => sale.discount);

    static void Forget()
    {
        foreach (Sale sale in _Sales.Values)
            sale.dispose();
        _Sales.Clear();
        _LastCheck = 0;
    }

    /// <summary>The packages are the player's own.</summary>
    sealed class Cache : IPlayerCache
    {
        void IPlayerCache.Clear() => Forget();
    }
}
