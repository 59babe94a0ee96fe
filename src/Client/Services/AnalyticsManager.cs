namespace Ridar;

/// <summary>Hands events and attributes of the player to every analytics provider that there is.</summary>
public static class AnalyticsManager
{
    /// <summary>A service that collects what players do. A real one would send it to its own servers.</summary>
    public interface IProvider
    {
        void LogEvent(string name, Map? data);
        void LogAttribute(string name, object value);
    }

    static readonly List<IProvider> _providers = [];

    static AnalyticsManager() => Statics.OnReset(_providers.Clear);

    public static void Add(IProvider provider) => _providers.Add(provider);

    /// <summary>Players can do without.</summary>
    static IEnumerable<IProvider> Allowed => Game.Me?.personal.getInt("analytics_opted_out") == 1 ? [] : _providers;

    public static void LogEvent(string name, Map? data = null)
    {
        foreach (IProvider provider in Allowed)
            provider.LogEvent(name, data);
    }

    public static void LogAttribute(string name, object value)
    {
        foreach (IProvider provider in Allowed)
            provider.LogAttribute(name, value);
    }
}
