namespace Ridar;

/// <summary>
/// Lets the player choose a picture of their own. On a phone this would ask the gallery, which may first want a permission; a desktop
/// shows its window for files.
/// </summary>
public static class PhotoImporter
{
    public enum Permission { Denied = 0, Granted = 1, ShouldAsk = 2 }

    /// <summary>Calls back with a path, or with null when the player has chosen none. Not at all unless it is granted.</summary>
    public static Permission GetImageFromGallery(Action<string?> callback, string title) => Device.AskForFile(title, "png;jpg;jpeg;webp", callback, () =>
    {
        callback(null);
        ModalMessage.Make(new("Pictures can't be opened here."));
    }) ? Permission.Granted : Permission.Denied;

    /// <summary>The picture as it is sent: its shorter side gets that many pixels. Null for what is none.</summary>
    public static Task<byte[]?> LoadImageAtPath(string path, int shorterSide) => Pending.Run(() => Load(path, shorterSide));

    static byte[]? Load(string path, int shorterSide)
    {
        try
        {
            using FileStream file = File.OpenRead(path);
            var picture = Picture.Load(path, file);
            float factor = shorterSide / Math.Min(picture.Size.X, picture.Size.Y);
            return picture.ToPng((int)(factor * picture.Size.X), (int)(factor * picture.Size.Y));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or AssetException)
        {
            Log.Info($"{path} can't be used as a picture: {error.Message}");
            return null;
        }
    }
}
