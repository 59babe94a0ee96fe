/*
 * Ties the device's low-memory signal to the release of unneeded asset groups and a trim of the
 * loaded assets, for as long as the component exists.
 */
namespace Ridar;

/// <summary>Lets go of groups that nobody needs when memory gets short.</summary>
public class AddressableMonitor : Component
{
    protected override void OnCreate()
    {
        Object.Survives = true;
        Device.LowMemory += handleLowMemoryWarning;
    }

    /// <summary>
    /// Device.LowMemory would otherwise keep calling a destroyed component.
    /// </summary>
    protected override void OnDestroy() => Device.LowMemory -= handleLowMemoryWarning;

    public virtual void handleLowMemoryWarning()
    {
        AddressableLoader.cleanupAddressables();
        Assets.Trim();
    }

    public void PrintLoadedObjects()
    {
        Log.Info($"Loaded Asset Count: {AddressableLoader.GetLoadedObjectCount()}");
        AddressableLoader.PrintLoadedObjects();
    }
}
