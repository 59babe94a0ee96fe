namespace Common;

/// <summary>Bundles that players put together.</summary>
public static class OwnBundle
{
    /// <summary>The currency whose number in a bundle is that of its places.</summary>
    const string Place = "19";

    public static bool IsPlace(VexmorML token) => token is VexmorMLLeafCell { rowSet: "currencies", rowKey: Place };

    public static int Places(VexmorMLNode bundle) => (int)bundle.tokens.Where(IsPlace).Sum(static token => token.target());
}
