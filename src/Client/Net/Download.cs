namespace Ridar;

/// <summary>Fetches files over HTTP, outside the frame loop.</summary>
static class Download
{
    const int MostBytes = 256 << 20;

    /// <summary>A server that is silent for so long is given up.</summary>
    static readonly TimeSpan _patience = TimeSpan.FromSeconds(15);
    static readonly HttpClient _http = new(SystemProxy.Handler()) { Timeout = Timeout.InfiniteTimeSpan };

    /// <summary>What <paramref name="read"/> makes of the file, or null when it can't be had or read.</summary>
    public static async Task<T?> Get<T>(string url, Func<byte[], T> read) where T : class
    {
        try
        {
            return await Pending.Run(async () => read(await Bytes(url)));
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or IOException or UriFormatException
                                          or InvalidOperationException or NotSupportedException)
        {
            Helpers.Log($"Download Error: {error.Message}");
        }
        catch (Exception error) when (error is FormatException or AssetException)
        {
            Log.Warning($"{url} can't be read: {error.Message}");
        }
        return null;
    }

    /// <summary>For code that runs outside the frame loop already. Throws when the file can't be had whole.</summary>
    public static async Task<byte[]> Bytes(string url)
    {
        using var limit = new CancellationTokenSource(_patience, Clock.Provider);
        using HttpResponseMessage response = await _http.GetAsync(url, HttpCompletionOption.ResponseHeadersRead, limit.Token);
        response.EnsureSuccessStatusCode();
        using Stream body = await response.Content.ReadAsStreamAsync(limit.Token);
        using var content = new MemoryStream();
        byte[] part = new byte[65536];
        while (await body.ReadAsync(part, limit.Token) is > 0 and var count)
        {
            if (content.Length + count > MostBytes)
                throw new IOException($"{url} is longer than {MostBytes} bytes.");
            content.Write(part, 0, count);
            limit.CancelAfter(_patience);
        }
        return content.ToArray();
    }
}
