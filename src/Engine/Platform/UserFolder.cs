namespace Engine;

/// <summary>The folder for everything that is the player's own: preferences, caches, saved progress.</summary>
public static class UserFolder
{
    static string? _path;

    /// <summary>Set by the host: the system's place for a game in a window, a fresh folder for each test.</summary>
    public static string Path
    {
        get => _path ?? throw new InvalidOperationException("There is no user folder before a host has started.");
        internal set => _path = value;
    }

    /// <summary>Where the system wants a program of that name to keep its data ($XDG_DATA_HOME, %LocalAppData%, Application Support).</summary>
    internal static string Of(string name) =>
        System.IO.Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), name);
}
