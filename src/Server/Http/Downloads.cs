using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;

namespace GameServer;

/// <summary>Sends the files of one folder, and none from elsewhere.</summary>
sealed class Downloads(string folder)
{
    readonly string _root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;
    readonly ConcurrentDictionary<string, ((long Size, DateTime Written) Of, string Hash)> _hashes = [];

    public async Task Send(HttpContext context, string name)
    {
        string path = name.Contains('\0') ? "" : Path.GetFullPath(Path.Combine(_root, name));
        if (!path.StartsWith(_root, StringComparison.Ordinal) || !File.Exists(path))
        {
            if (IsIndex(name.Split('/')) && path.StartsWith(_root, StringComparison.Ordinal) && Directory.Exists(Path.GetDirectoryName(path)))
            {
                await context.Response.BodyWriter.WriteAsync(Index(Path.GetDirectoryName(path)!), context.RequestAborted);
                return;
            }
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
            await file.CopyToAsync(context.Response.Body, Gateway.Part, context.RequestAborted);
    }

    /// <summary>Groups and bundles are downloaded as a whole. What belongs to one stands under a name that no file needs to have.</summary>
    static bool IsIndex(string[] parts) => parts is ["groups", "index"] || parts is [var bundle, _, _, var again] && again == bundle;

    /// <summary>All files below a folder, each on a line with its size and hash.</summary>
    byte[] Index(string folder) => Encoding.UTF8.GetBytes(string.Join('\n',
        new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories).Select(file => Json.Write(new Map
    {
        ["file"] = Path.GetRelativePath(folder, file.FullName).Replace('\\', '/'),
        ["size"] = file.Length,
        ["hash"] = Hash(file),
    }))));

    /// <summary>Each file is read once, however often somebody asks.</summary>
    string Hash(FileInfo file)
    {
        (long, DateTime) now = (file.Length, file.LastWriteTimeUtc);
        if (_hashes.TryGetValue(file.FullName, out ((long, DateTime) Of, string Hash) known) && known.Of == now)
            return known.Hash;
        using FileStream content = file.OpenRead();
        string hash = Convert.ToHexStringLower(SHA256.HashData(content));
        _hashes[file.FullName] = (now, hash);
        return hash;
    }
}
