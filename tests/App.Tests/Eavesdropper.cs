using System.Diagnostics.Tracing;

namespace AppTests;

/// <summary>Notes whom the program calls, but for its own server on this computer.</summary>
sealed class Eavesdropper : EventListener
{
    /// <summary>How the runtime writes 127.0.0.1, within an address.</summary>
    const string Here = ",127,0,0,1,";

    public List<string> Called { get; } = [];

    protected override void OnEventSourceCreated(EventSource source)
    {
        if (source.Name is "System.Net.Sockets" or "System.Net.NameResolution")
            EnableEvents(source, EventLevel.Informational);
    }

    protected override void OnEventWritten(EventWrittenEventArgs written)
    {
        if (written is { EventName: "ConnectStart" or "ResolutionStart", Payload: [string address, ..] } && !address.Contains(Here))
            lock (Called)
                Called.Add(address);
    }
}
