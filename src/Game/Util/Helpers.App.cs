namespace Ridar;

public static partial class Helpers
{
    /// <summary>Version, sub-version and build.</summary>
    public static readonly string FullVersion = $"{Config.Version}.{Config.SubVersion}.{Config.Build}";

    /// <summary>The player has accepted the terms as they are now.</summary>
    public static bool AcceptedTerms => Game.Me is { } me && me.personal.getInt("tos_accepted") >= settingInt("tos_version");

    /// <summary>0 when the first version is lower, 1 when they are equal, 2 when it is higher. Missing parts count as 0.</summary>
    public static int CompareVersions(string version1, string version2)
    {
        int[] a = Parts(version1), b = Parts(version2);
        for (int i = 0; i < 3; i++)
            if (a[i] != b[i])
                return a[i] < b[i] ? 0 : 2;
        return 1;

        static int[] Parts(string version) => [.. version.Split('.').Select(Values.IntOrZero).Concat([0, 0, 0]).Take(3)];
    }

    /// <summary>The groups of assets that are needed between the start and the lobby.</summary>
    public static IEnumerable<string> GetPregameAddressables() => []; // LATER

    /// <summary>Records an event of the client, where the settings allow it.</summary>
    public static void BigDataLog(BigData.Log_type logType, string eventType, string suffix, Map data) { } // LATER
}
