namespace Ridar;

/// <summary>Groups of assets that are loaded together.</summary>
public sealed class AddressableLoad(IReadOnlyList<AddressableLoaderResource> groups)
{
    /// <summary>Ends when every group is there or has failed.</summary>
    public Task whenDone { get; } = Task.WhenAll(groups.Select(static group => group.loading));

    public float progress
    {
        get
        {
            if (whenDone.IsCompleted)
                return 1;
            float sum = 0;
            foreach (AddressableLoaderResource group in groups)
                sum += group.progress;
            return sum / groups.Count;
        }
    }
}
