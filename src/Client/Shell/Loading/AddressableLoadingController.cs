namespace Ridar;

/// <summary>Brings groups of assets in, and lets others go.</summary>
public sealed class AddressableLoadingController(IReadOnlyCollection<string> addressesToLoad, IReadOnlyCollection<string> addressesToUnload) : AbstractLoadingController
{
    /// <summary>As far as it gets before what is no longer needed has gone.</summary>
    const float CleanupProgressPercentage = 0.98f;

    AddressableLoad? _load;
    bool _done;

    public override float progress => _done ? 1 : MathF.Min(_load?.progress ?? 0, CleanupProgressPercentage);

    public override void OnLoadingScreenOpen()
    {
        AddressableLoader.unloadAssets(addressesToUnload);
        AddressableLoader.preloadAssets(addressesToLoad, async groups =>
        {
            _load = groups;
            await groups.whenDone;
            AddressableLoader.cleanupAddressables();
            _done = true;
        });
    }
}
