using System.Net;
using System.Text;
using System.Text.RegularExpressions;

namespace Ridar;

/// <summary>Posts forms and brings the replies back into the frame loop.</summary>
static partial class RequestMaker
{
    /// <summary>Longer values are cut in the log.</summary>
    const int MaxStringLength = 32766;

    /// <summary>The longest reply is the first one, with all design tables.</summary>
    const int MostBytes = 64 << 20;

    static readonly TimeSpan _patience = TimeSpan.FromSeconds(15);
    static readonly HttpClient _http = new(SystemProxy.Handler()) { Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = MostBytes };

    /// <summary>The last request failed because the server's disk is full, which for most players is their own.</summary>
    public static bool FoundNoRoom { get; private set; }

    /// <summary>
    /// Posts the fields, with files as a multipart form. Calls <paramref name="done"/> with the reply's text and members, or
    /// <paramref name="failed"/> when no answer of the server came within 15 s: a hotel's network may answer with its login page.
    /// </summary>
    public static void Request(string url, Dictionary<string, string> fields, Dictionary<string, byte[]>? files, Action<string, Map> done, Action failed)
    {
        float wait = Helpers.ConnectionReliability() switch
        {
            Config.Reliability.Slow or Config.Reliability.Spotty => 2,
            Config.Reliability.Australia => Rng.Int(350, 550) / 1000f,
            _ => 0,
        };
        bool lost = Helpers.ConnectionReliability() == Config.Reliability.Spotty && Rng.Int(0, 5) == 0;
        if (!Helpers.InternetAvailable)
            failed();
        else if (lost)
            Game.DelayedCallback(failed, wait + 3);
        else if (wait > 0)
            Game.DelayedCallback(() => Post(url, fields, files, done, failed), wait);
        else
            Post(url, fields, files, done, failed);
    }

    static async void Post(string url, Dictionary<string, string> fields, Dictionary<string, byte[]>? files, Action<string, Map> done, Action failed)
    {
        double asked = ServerTime.SystemEpoch;
        string body;
        Map reply;
        try
        {
            using HttpContent form = Form(fields, files);
            using var limit = new CancellationTokenSource(_patience, Clock.Provider);
            (body, reply) = await Pending.Run(() => Exchange(url, form, limit.Token));
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or IOException or UriFormatException or InvalidOperationException)
        {
            Helpers.Log($"{url}: {error.Message}");
            FoundNoRoom = error is HttpRequestException { StatusCode: HttpStatusCode.InsufficientStorage };
            failed();
            return;
        }
        FoundNoRoom = false;
        done(body, reply);
        if (ServerTime.SystemEpoch - asked > _patience.TotalSeconds)
            ServerTime.AskAgain(); // the computer has slept meanwhile; on some systems both clocks go on then
    }

    static async Task<(string, Map)> Exchange(string url, HttpContent form, CancellationToken limit)
    {
        using HttpResponseMessage response = await _http.PostAsync(url, form, limit);
        response.EnsureSuccessStatusCode();
        string body = await response.Content.ReadAsStringAsync(limit);
        return (body, Json.ParseMap(body) ?? throw new HttpRequestException("The reply can't be read."));
    }

    static HttpContent Form(Dictionary<string, string> fields, Dictionary<string, byte[]>? files)
    {
        if (files == null)
            return new FormUrlEncodedContent(fields);
        var form = new MultipartFormDataContent();
        foreach ((string name, string value) in fields)
            form.Add(new StringContent(value, Encoding.UTF8), name);
        foreach ((string name, byte[] bytes) in files)
        {
            Helpers.Log($"Including {name} {bytes.Length} bytes.");
            form.Add(new ByteArrayContent(bytes), name, name);
        }
        return form;
    }

    /// <summary>The address, for verbose players with the fields behind it. Keys and credentials never show.</summary>
    public static string Describe(string url, Dictionary<string, string> fields)
    {
        if (!Helpers.IsVerbose)
            return url;
        var text = new StringBuilder(url);
        char separator = '?';
        foreach ((string name, string value) in fields)
        {
            string shown = name is Envelope.Auth or Envelope.Payload ? "***" : Uri.EscapeDataString(value.Length < MaxStringLength ? value : value[..(MaxStringLength - 1)]);
            text.Append(separator).Append(name).Append('=').Append(shown);
            separator = '&';
        }
        return text.ToString();
    }

    /// <summary>A reply's text with the keys in it masked.</summary>
    public static string Mask(string reply) => SessionKey().Replace(reply, "$1***");

    [GeneratedRegex("(\"(?:auth|authKey|foreignAuth|chat_key)\"\\s*:\\s*\")[^\"]*")]
    private static partial Regex SessionKey();
}
