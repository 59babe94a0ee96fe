namespace Ridar;

/// <summary>
/// A service that measures what players do. The game asks for no more than this, so that a real one, which sends everything to its own
/// servers, can stand in the place of a <see cref="TrialMeasuring"/>.
/// </summary>
public interface IMeasuringService
{
    /// <summary>Switched off by whoever doesn't want to be measured.</summary>
    bool IsEnabled { get; set; }

    void Event(string name, Map? data = null);

    void Attribute(string name, object value);
}
