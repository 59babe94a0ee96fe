namespace Ridar;

/// <summary>
/// This machine's copies of what the content server has. A copy counts only when it is exactly what the server's index says;
/// any other is fetched again.
/// </summary>
static class ContentCache
{
    const int Attempts = 2, AtOnce = 4;

    public static string Folder => Path.Combine(UserFolder.Path, "content");

    /// <summary>The index at an address, or else the copy from last time; null when there is neither.</summary>
    public static async Task<ContentFile[]?> Index(string url, string copy, bool copyFirst)
    {
        if (copyFirst && Copy() is { } known)
            return known;
        return await Download.Get(url, bytes =>
        {
            ContentFile[] index = ContentFile.ReadIndex(bytes);
            SafeFile.WriteSealed(copy, bytes);
            return index;
        }) ?? Copy();

        ContentFile[]? Copy() => SafeFile.ReadSealed(copy, ContentFile.ReadIndex);
    }

    /// <summary>Makes a folder of this machine hold the listed files of an address and nothing else; false when one can't be had.</summary>
    public static Task<bool> Bring(string url, string folder, IReadOnlyList<ContentFile> files, IProgress<float>? progress = null)
    {
        long all = Math.Max(1, files.Sum(static file => file.size)), there = 0;
        return Pending.Run(async () =>
        {
            bool whole = true;
            await Parallel.ForEachAsync(files, new ParallelOptions { MaxDegreeOfParallelism = AtOnce }, async (file, _) =>
            {
                if (whole && !await Bring($"{url}/{file.name}", Path.Combine(folder, file.name), file))
                    whole = false; // and the rest need not be waited for
                progress?.Report((float)Interlocked.Add(ref there, file.size) / all);
            });
            if (whole && Directory.Exists(folder))
                foreach (string old in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Except(files.Select(file => Path.GetFullPath(file.name, folder))))
                    SafeFile.Delete(old);
            return whole;
        });
    }

    static async Task<bool> Bring(string url, string path, ContentFile file)
    {
        for (int attempt = 0; attempt < Attempts; attempt++)
            try
            {
                if (File.Exists(path) && file.IsSame(await File.ReadAllBytesAsync(path)))
                    return true;
                byte[] content = await Download.Bytes(url);
                if (file.IsSame(content))
                {
                    Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                    await File.WriteAllBytesAsync(path, content);
                    return true;
                }
                Log.Warning($"{url} is refused: it is not what the index says ({content.Length} bytes in place of {file.size}).");
            }
            catch (Exception error) when (error is HttpRequestException or OperationCanceledException or IOException or UnauthorizedAccessException)
            {
                Log.Warning($"{url}: {error.Message}");
            }
        return false;
    }
}
