using System.Net.NetworkInformation;

namespace Ridar;

public static partial class Helpers
{
    static Map? userConfig;

    static Helpers() => Statics.OnReset(() =>
    {
        userConfig = null;
        starting = false;
        overrides.Clear();
    });

    /// <summary>Whether a game server can be reached at all: a network is there, or the server is on this machine.</summary>
    public static bool InternetAvailable => Config.Server is { IsLoopback: true } || NetworkInterface.GetIsNetworkAvailable();

    /// <summary>The connection that a developer wants to feel; for everybody else the real one.</summary>
    public static Config.Reliability ConnectionReliability() =>
        Game.Me is { } me && me.isDev() && Enum.TryParse(Values.Text(me.val("connection_speed")), out Config.Reliability chosen) ? chosen : Config.Reliability.Perfect;

    /// <summary>A value of the developer's own configuration file, if there is one.</summary>
    public static string? UserConfig(string key) => (userConfig ??= ReadUserConfig()).GetValueOrDefault(key) as string;

    static Map ReadUserConfig()
    {
        string path = Path.Combine(UserFolder.Path, "userConfig.json");
        if (!File.Exists(path))
            return [];
        if (Json.ParseMap(File.ReadAllText(path)) is { } config)
            return config;
        Engine.Log.Error("Invalid userConfig.json file!");
        return [];
    }

    /// <summary>What stands before the server's host name: nothing for the live server.</summary>
    public static string UrlPrefix()
    {
        string chosen = UserConfig("forceServer") ?? Game.Me?.personal.getString("environment") ?? "";
        if (chosen is "dev" or "staging" or "personal")
            return $"{chosen}-";
        return settingBool("staging_server") ? "staging-" : settingBool("dev_server") ? "dev-" : "";
    }

    /// <summary>A developer who plays on the development server.</summary>
    public static bool DevMode() => Game.Me is { } me && me.isDev() && me.personal.getString("environment") == "dev";

    /// <summary>A developer who wants the developers' chat.</summary>
    public static bool DevChat() => Game.Me is { } me && me.isDev() && me.getInt("dev_chat") != 0;

    /// <summary>The address of a player's picture, with the server's own pictures for players who have none.</summary>
    public static string imageURL(User? user)
    {
        if (user == null || !Values.TryInt(user.id, out int id) || id <= 0)
            return $"{Config.ContentServer}/images/game.png";
        string image = Values.Text(user.val("image"));
        return string.IsNullOrWhiteSpace(image) || image == "0" ? $"{Config.ContentServer}/images/avatar.png" : image;
    }

    public static string Base64Encode(string text) => Convert.ToBase64String(System.Text.Encoding.UTF8.GetBytes(text));

    /// <summary>Gzip as Base64 text. The packed bytes travel as the characters 0 to 255, which is what the server unpacks.</summary>
    public static string CompressString(string text)
    {
        using var packed = new MemoryStream();
        using (var gzip = new System.IO.Compression.GZipStream(packed, System.IO.Compression.CompressionLevel.Optimal))
            gzip.Write(System.Text.Encoding.UTF8.GetBytes(text));
        return Base64Encode(System.Text.Encoding.Latin1.GetString(packed.ToArray()));
    }
}
