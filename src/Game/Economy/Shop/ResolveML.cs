namespace Ridar;

/// <summary>Offers the player what a cost lacks, and tells whether they can pay it then. Without a shop they never can.</summary>
public sealed class ResolveML
{
    public ResolveML(VexmorML ml, Action? success, Action? fail, Dictionary<string, string>? additionalData = null) => fail?.Invoke();
}
