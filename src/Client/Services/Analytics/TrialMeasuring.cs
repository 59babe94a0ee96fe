namespace Ridar;

/// <summary>Sends nothing, and writes down what there would have been to send, for the player to read.</summary>
sealed class TrialMeasuring(string service) : IMeasuringService
{
    readonly Dictionary<(User?, string), object> _attributes = [];

    public bool IsEnabled { get; set; } = true;

    public void Event(string name, Map? data)
    {
        if (IsEnabled)
            MeasurementFile.Write(service, name, data);
    }

    /// <summary>What stays as it was isn't told again.</summary>
    public void Attribute(string name, object value)
    {
        if (!IsEnabled || value.Equals(_attributes.GetValueOrDefault((Game.Me, name))))
            return;
        _attributes[(Game.Me, name)] = value;
        MeasurementFile.Write(service, "attribute", new() { [name] = value });
    }
}
