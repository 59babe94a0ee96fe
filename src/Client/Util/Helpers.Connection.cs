using System.Net.NetworkInformation;

namespace Ridar;

public static partial class Helpers
{
    static Map? _userConfig;

    static Helpers() => Statics.OnReset(() =>
    {
        _userConfig = null;
        PooledObjectsCreated = 0;
        _overrides.Clear();
        _StopWatches.Clear();
        ParticleSystemEmitStack.Clear();
    });

    /// <summary>Whether a game server can be reached at all: a network is there, or the server is on this machine.</summary>
    public static bool InternetAvailable => Config.Server is { IsLoopback: true } || NetworkInterface.GetIsNetworkAvailable();

    /// <summary>The connection that a developer wants to feel; for everybody else the real one.</summary>
    public static Config.Reliability ConnectionReliability() =>
        Game.Me is { } me && me.isDev() && Enum.TryParse(Values.Text(me.val("connection_speed")), out Config.Reliability chosen) ? chosen : Config.Reliability.Perfect;

    /// <summary>A value of the file that a developer may put beside the program.</summary>
    public static string? UserConfig(string key) => (_userConfig ??= ReadUserConfig()).GetValueOrDefault(key) as string;

    static Map ReadUserConfig()
    {
        string path = Path.Combine(AppContext.BaseDirectory, "userConfig.json");
        if (!File.Exists(path))
            return [];
        if (Json.ParseMap(File.ReadAllText(path)) is { } config)
            return config;
        Engine.Log.Error("Invalid userConfig.json file!");
        return [];
    }

    /// <summary>What stands before the server's host name: nothing for the live server. A developer's own file has the first word.</summary>
    public static string UrlPrefix()
    {
        if (UserConfig("forceServer") is { Length: > 0 } forced)
            return Prefix(forced) ?? forced;
        if (Game.Me is not { } me)
            return "";
        return Prefix(me.personal.getString("environment")) ?? (me.defaultRow.getBool("staging_server") ? "staging-" : me.defaultRow.getBool("dev_server") ? "dev-" : "");

        static string? Prefix(string environment) => environment switch
        {
            "dev" or "staging" or "personal" => $"{environment}-",
            "live" => "",
            _ => null,
        };
    }

    /// <summary>A developer who plays on the development server.</summary>
    public static bool DevMode() => Game.Me is { } me && me.isDev() && me.personal.getString("environment") == "dev";

    /// <summary>A developer who wants the developers' chat.</summary>
    public static bool DevChat() => Game.Me is { } me && me.isDev() && me.getInt("dev_chat") != 0;

    /// <summary>Which edition of the downloaded content this player gets: their own, that of the settings, or the live one.</summary>
    public static string AddressableCatalogEndpoint =>
        Game.Me?.personal.getString("addressables_endpoint") is var own && IsStringClean(own) ? own :
        settingString("addressables_endpoint_override") is var all && IsStringClean(all) ? all : "live";

    /// <summary>Begins what rows say of pictures that players have sent.</summary>
    const string Sent = "pictures/";

    /// <summary>The picture of a player of the social network; empty in a build that knows none.</summary>
    public static string FacebookProfilePic(string socialId) =>
        Config.FacebookGraph.Length > 0 ? $"{Config.FacebookGraph}/{Uri.EscapeDataString(socialId)}/picture?type=large" : "";

    /// <summary>The address of a player's picture, with the server's own pictures for players who have none, or a blocked one of their own.</summary>
    public static string imageURL(User? user)
    {
        if (user == null || !Values.TryInt(user.id, out int id) || id <= 0)
            return $"{Config.ContentServer}/images/game.png";
        string image = Values.Text(user.val("image"));
        return string.IsNullOrWhiteSpace(image) || image == "0" || image.StartsWith(Sent) && IsUserBlocked(user.id)
            ? $"{Config.ContentServer}/images/avatar.png" : PictureAddress(image);
    }

    /// <summary>Pictures that players have sent lie on the server that they play on.</summary>
    public static string PictureAddress(string image) => image.StartsWith(Sent) ? $"{Config.ContentServer}/{image}" : image;
}
