namespace Ridar;

/// <summary>A team of players.</summary>
public sealed partial class Alliance(string id, string type, VexmorAuthority authority) : VexmorObject(id, type, authority)
{
}
