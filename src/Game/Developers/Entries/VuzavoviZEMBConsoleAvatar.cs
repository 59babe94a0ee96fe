/*
 * Asks for a picture from the gallery, loads it at the avatar size, uploads it and logs the raw
 * reply.
 */
namespace Ridar;

/// <summary>Sends a picture as the player's own.</summary>
public sealed class VuzavoviZEMBConsoleAvatar : VuzavoviDebug
{
    public override void initialize(Map? data) { }

    public void handleUploadButton() => openPhotoGallery();

    /// <summary>No advertisement may greet who comes back from their pictures.</summary>
    static void openPhotoGallery()
    {
        AbstractInterOpenAdController.Instance?.claimDisableInterAdThread();
        // The return value tells only about the permission; the picture itself comes through
        // gotImage.
        if (PhotoImporter.GetImageFromGallery(gotImage, "Select Avatar") != PhotoImporter.Permission.Granted)
            Log.Info("Permission Denied");
        AbstractInterOpenAdController.Instance?.releaseDisableInterAdThread();
    }

    static async void gotImage(string? path)
    {
        // No path, or a file that gives no picture, ends this without an upload.
        if (path == null || await PhotoImporter.LoadImageAtPath(path, Constants.Avatars.AvatarSize) is not { } picture)
            return;
        Log.Info($"Uploading {picture.Length} size texture.");
        Log.Info((await new ServerBase.AvatarUpload(picture)).raw);
    }
}
