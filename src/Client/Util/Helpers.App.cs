namespace Ridar;

public static partial class Helpers
{
    public enum VersionComparison { Older = 0, Equal = 1, Newer = 2 }

    /// <summary>Version, sub-version and build.</summary>
    public static readonly string FullVersion = $"{Config.Version}.{Config.SubVersion}.{Config.Build}";

    /// <summary>How the first version stands to the second. Missing parts count as 0, those behind the third for nothing.</summary>
    public static VersionComparison CompareVersions(string version1, string version2)
    {
        int[] a = Parts(version1), b = Parts(version2);
        for (int i = 0; i < 3; i++)
            if (a[i] != b[i])
                return a[i] < b[i] ? VersionComparison.Older : VersionComparison.Newer;
        return VersionComparison.Equal;

        static int[] Parts(string version) => [.. version.Split('.').Select(Values.IntOrZero).Concat([0, 0, 0]).Take(3)];
    }

    /// <summary>Whether this game is new enough for something; false for what is no version.</summary>
    public static bool IsAtLeastVersion(string version) =>
        version.Split('.').All(static part => int.TryParse(part, out _)) && CompareVersions(FullVersion, version) != VersionComparison.Older;

    /// <summary>The groups of assets that are needed between the start and the lobby.</summary>
    public static IEnumerable<string> GetPregameAddressables() => ZEMBAddressablesMonitor.getBootstrapToLobbyAddressables();

    /// <summary>Whether the player decides about push messages. Older telephones leave that to their settings; on a desktop a panel asks.</summary>
    public static bool PlatformSupportsPushPrompt =>
        Config.DistributionPlatform is PublishingEngine.DistributionPlatform.AppleAppStore or PublishingEngine.DistributionPlatform.Dev ||
        OperatingSystem.IsAndroidVersionAtLeast(33);

    /// <summary>A window as narrow as a tablet, where large modals need to be smaller.</summary>
    public static bool IsBigScreen => Screen.Size.X / Screen.Size.Y is >= 1 and <= 1.7f;

    /// <summary>Shows a page in the player's browser, or begins a letter.</summary>
    public static void OpenUrl(string url)
    {
        if (Uri.TryCreate(url, UriKind.Absolute, out Uri? address) && address.Scheme is "https" or "http" or "mailto")
        {
            AbstractInterOpenAdController.Instance?.disableTillNextResume();
            Device.Show(address);
        }
        else
            Engine.Log.Warning($"'{url}' is no address that a player could open.");
    }

    /// <summary>Shows the game's page in the shop that it came from.</summary>
    public static void OpenAppStore()
    {
        if (Config.AppLink.Length > 0)
            OpenUrl(Config.AppLink);
        else
            Log("Opening App Store from Platform not supported");
    }

    public static void AskToQuit(CanvasManager.Layer layer = CanvasManager.Layer.Modal)
    {
        if (GetPrefabRow("modal_confirm_end") == null)
            Device.Quit(); // nothing has come from the server yet, so nothing can be lost
        else
            ModalConfirm.Make(new("Do you want to quit the game?"), Device.Quit, initialization: question => question.setLayer(layer), prefabKey: "modal_confirm_end");
    }

    public static bool VibrateEnabled
    {
        get => Preferences.Get("vibrate", 1) == 1;
        set => Preferences.Set("vibrate", value ? 1 : 0);
    }

    public static void Vibrate(Haptics.Kind kind)
    {
        if (VibrateEnabled)
            Haptics.Play(kind);
    }
}
