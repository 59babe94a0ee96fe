namespace Ridar;

/// <summary>
/// Loads assets from web addresses: each once for all who wait for it, and only so many at a time. Copies of some are kept in a
/// folder of the player's.
/// </summary>
sealed class RemoteLoader<T>(string folder, Func<int> mostAtOnce, Action<string, T> loaded) where T : class, IAsset<T>
{
    readonly Dictionary<string, Request> _requests = [];
    readonly Queue<(string, Request)> _queue = [];
    int _active;

    sealed class Request
    {
        public readonly List<Action<T>> Waiting = [];
        public bool Keeps;
        public int KeptFor;
    }

    public static bool IsAddress(string path) =>
        path.StartsWith("http://", StringComparison.Ordinal) || path.StartsWith("https://", StringComparison.Ordinal);

    /// <summary>With <paramref name="keeps"/>, a copy on this machine will do that is no older than so many seconds (0: of any age).</summary>
    public void Load(string url, Action<T>? taken, bool keeps, int keptFor)
    {
        if (!_requests.TryGetValue(url, out Request? request))
        {
            _requests[url] = request = new() { KeptFor = keptFor };
            _queue.Enqueue((url, request));
        }
        request.Keeps |= keeps;
        if (taken != null)
            request.Waiting.Add(taken);
        Next();
    }

    void Next()
    {
        while (_active < mostAtOnce() && _queue.TryDequeue(out (string Url, Request Request) next))
            Bring(next.Url, next.Request);
    }

    async void Bring(string url, Request request)
    {
        _active++;
        T? asset = (request.Keeps && HasCopy(url, request.KeptFor) ? await ReadCopy(url) : null) ?? await Download.Get(url, bytes =>
        {
            T made = T.Load(url, new MemoryStream(bytes));
            if (request.Keeps)
                WriteCopy(url, bytes);
            return made;
        });
        _active--;
        _requests.Remove(url);
        Next();
        if (asset == null)
            return; // whoever needs it again asks again
        loaded(url, asset);
        foreach (Action<T> taken in request.Waiting)
            taken(asset);
    }

    /// <summary>The game's own server may have another address at every start.</summary>
    public string PathOf(string url) => Path.Combine(UserFolder.Path, folder,
        Signature.Md5(url.StartsWith(Config.ContentServer, StringComparison.Ordinal) ? Config.Visits + url[Config.ContentServer.Length..] : url));

    public bool HasCopy(string url, int keptFor) =>
        File.Exists(PathOf(url)) && (keptFor <= 0 || Clock.Provider.GetUtcNow() - File.GetLastWriteTimeUtc(PathOf(url)) < TimeSpan.FromSeconds(keptFor));

    Task<T?> ReadCopy(string url)
    {
        string path = PathOf(url);
        return Pending.Run(() => SafeFile.Read(path, bytes => T.Load(url, new MemoryStream(bytes))));
    }

    void WriteCopy(string url, byte[] bytes)
    {
        string path = PathOf(url);
        try
        {
            SafeFile.Write(path, bytes);
            File.SetLastWriteTimeUtc(path, Clock.Provider.GetUtcNow().UtcDateTime);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{url} could not be kept: {error.Message}");
        }
    }
}
