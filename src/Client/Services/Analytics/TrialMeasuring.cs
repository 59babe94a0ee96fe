namespace Ridar;

/// <summary>Sends nothing, and writes down what there would have been to send, for the player to read.</summary>
sealed class TrialMeasuring(string service) : IMeasuringService
{
    public bool IsEnabled { get; set; } = true;

    public void Event(string name, Map? data)
    {
        if (IsEnabled)
            MeasurementFile.Write(service, name, data);
    }

    public void Attribute(string name, object value)
    {
        if (IsEnabled)
            MeasurementFile.Write(service, "attribute", new() { [name] = value });
    }
}
