/*
 * Loads the events and joins at startup through EventSync.BootStrap, if Has("events") allows it.
 */
using Operation = Ridar.BootStrap.BootStrapLayer.Operation;

namespace Ridar;

sealed class EventOperation : StartOperation
{
    public override Operation Operation => Operation.EventSync;
    public override bool IsDue => Has("events");

    public override Task Run() => EventSync.BootStrap();
}
