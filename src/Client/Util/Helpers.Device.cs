using System.Collections;

namespace Ridar;

/// <summary>The player's machine: where it stands, and what can be handed to its other programs.</summary>
public static partial class Helpers
{
    /// <summary>A player is signed in, so there is a server to ask.</summary>
    public static bool ConnectionAvailable => Game.Me != null;

    /// <summary>The player lives where the law wants people to be asked first.</summary>
    public static bool RequiresPrompt => HoursFromUtc is >= -1 and <= 2;

    /// <summary>The player's clock lies between the two hours from UTC of the setting "timezone_range".</summary>
    public static bool TimeZoneWithinRange => settingListInt("timezone_range") is [var first, var last, ..] && HoursFromUtc >= first && HoursFromUtc <= last;

    static double HoursFromUtc => Clock.Provider.GetLocalNow().Offset.TotalHours;

    /// <summary>The version of a phone's system; empty elsewhere.</summary>
    public static string DeviceOperationSystem => Environment.OSVersion.VersionString.Split(' ') is var words && OperatingSystem.IsIOS()
        ? words.ElementAtOrDefault(1) ?? ""
        : OperatingSystem.IsAndroid() ? words.ElementAtOrDefault(2) ?? "" : "";

    /// <summary>What the support desk calls the shop that the game came from.</summary>
    public static string ZendeskPlatform(PublishingEngine.DistributionPlatform platform) => platform switch
    {
        PublishingEngine.DistributionPlatform.GooglePlay => "android",
        PublishingEngine.DistributionPlatform.AppleAppStore => "ios",
        PublishingEngine.DistributionPlatform.AmazonApps => "amazon",
        _ => "dev",
    };

    /// <summary>A name for this machine that no other one has, the same every time.</summary>
    public static string OwnId(string preference)
    {
        if (!Preferences.Has(preference))
            Preferences.Set(preference, Guid.NewGuid().ToString("N"));
        return Preferences.Get(preference, "");
    }

    /// <summary>Hands a text to others: it can be pasted anywhere, and a new letter opens that contains it.</summary>
    public static void NativeShare(string message)
    {
        Input.Host?.Clipboard = message;
        OpenUrl($"mailto:?subject={Uri.EscapeDataString("Share Via")}&body={Uri.EscapeDataString(message)}");
    }

    /// <summary>Takes a picture of the whole screen and shows it in the player's program for pictures, from where it can go anywhere.</summary>
    public static IEnumerator TakeSSAndShare()
    {
        yield return Wait.EndOfFrame;
        string path = Path.Combine(UserFolder.Path, "shared img.png");
        using (SkiaSharp.SKImage screen = Renderer.Capture())
            SafeFile.Write(path, screen.ToPng());
        yield return Wait.Seconds(1);
        Device.Show(new(path));
    }
}
