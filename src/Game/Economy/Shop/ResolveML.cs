namespace Ridar;

/// <summary>Offers the player what a cost lacks, and tells whether they can pay it then.</summary>
public sealed class ResolveML // LATER: the shop, the offers and the advertisements
{
    public ResolveML(VexmorML ml, Action? success, Action? fail, Dictionary<string, string>? additionalData = null) => fail?.Invoke();
}
