namespace Ridar;

/// <summary>On an object for which a group was loaded: gives the group back when the object goes.</summary>
public sealed class AddressableAutoReleaser : Component
{
    internal string Label { get; set; } = "";

    protected override void OnDestroy() => AddressableLoader.unloadAssets([Label]);
}
