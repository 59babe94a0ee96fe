using Microsoft.AspNetCore.Http;

namespace GameServer;

/// <summary>Sends the files of one folder, and none from elsewhere.</summary>
sealed class Downloads(string folder)
{
    readonly string root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;

    public async Task Send(HttpContext context, string name)
    {
        string path = name.Contains('\0') ? "" : Path.GetFullPath(Path.Combine(root, name));
        if (!path.StartsWith(root, StringComparison.Ordinal) || !File.Exists(path))
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }
        await using FileStream file = File.OpenRead(path);
        context.Response.ContentType = Path.GetExtension(path) switch
        {
            ".png" => "image/png",
            ".jpg" => "image/jpeg",
            ".svg" => "image/svg+xml",
            ".json" => "application/json",
            _ => "application/octet-stream",
        };
        context.Response.ContentLength = file.Length;
        if (!HttpMethods.IsHead(context.Request.Method))
            await file.CopyToAsync(context.Response.Body, context.RequestAborted);
    }
}
