namespace Ridar;

/// <summary>Where the player came from. A service for that would know it of links that led to the shop first.</summary>
public static class AttributionWrapper
{
    public static void Init(Action callback) => RunParameters.Initialize(callback);
}
