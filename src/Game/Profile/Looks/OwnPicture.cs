namespace Ridar;

/// <summary>
/// Keeps the picture that the player has sent. A server has no room for those of everybody who has been there once; whoever comes back sends
/// theirs again.
/// </summary>
public sealed class OwnPicture : IStartsWithGame
{
    static string FileOf(string player) => Path.Combine(UserFolder.Path, $"picture {player}.png");

    public void Begin() => ServerBase.OnAfterGetMe += static () =>
    {
        if (Game.Me is { } me && me.personal.getInt("picture_wanted") == 1 && File.Exists(FileOf(me.id)))
            _ = new ServerBase.AvatarUpload(File.ReadAllBytes(FileOf(me.id)));
    };

    /// <summary>Whether the server has taken it.</summary>
    public static async Task<bool> Send(byte[] picture)
    {
        string player = Game.Me!.id;
        if (!(await new ServerBase.AvatarUpload(picture)).wasSuccessful)
            return false;
        SafeFile.Write(FileOf(player), picture);
        return true;
    }

    public static void Forget(string player) => SafeFile.Delete(FileOf(player));
}
