/*
 * Loads the catalogue of customizations as one operation of the start, with its callback turned
 * into a task.
 */
using Operation = Ridar.BootStrap.BootStrapLayer.Operation;

namespace Ridar;

sealed class CustomizationOperation : StartOperation
{
    public override Operation Operation => Operation.CustomizationSync;

    public override Task Run() => Await.Callback(Customizations.LoadBootStrap);
}
