namespace Ridar;

/// <summary>The shops that hand out the game and the machines that it runs on.</summary>
public sealed partial class PublishingEngine
{
    public enum DistributionPlatform { GooglePlay = 0, AppleAppStore = 1, AmazonApps = 2, FacebookCanvas = 3, Dev = 4 }
    public enum HardwarePlatform { iOS = 0, Android = 1, WebGL = 2, Editor = 3 }

    /// <summary>A desktop window is none of the shops' devices.</summary>
    public static DistributionPlatform DetectDistributionPlatform() =>
        OperatingSystem.IsAndroid() ? DistributionPlatform.GooglePlay : OperatingSystem.IsIOS() ? DistributionPlatform.AppleAppStore : DistributionPlatform.Dev;

    internal static HardwarePlatform HardwareOf(DistributionPlatform platform) => platform switch
    {
        DistributionPlatform.GooglePlay or DistributionPlatform.AmazonApps => HardwarePlatform.Android,
        DistributionPlatform.AppleAppStore => HardwarePlatform.iOS,
        DistributionPlatform.FacebookCanvas => HardwarePlatform.WebGL,
        _ => HardwarePlatform.Editor,
    };
}
