using System.Net;
using System.Net.Sockets;
using System.Text;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Extensions;
using Microsoft.AspNetCore.WebUtilities;
using Microsoft.Net.Http.Headers;

namespace GameServer;

/// <summary>Takes in the forms that games post. What arrives slowly or is long costs the others neither room nor time.</summary>
sealed class Forms(int mostBytes)
{
    static readonly Dictionary<string, byte[]> _none = [];

    readonly Burden _held = new(Bounds.AllForms);
    readonly Pace _taken = new(Bounds.TakenInASecond);
    readonly SemaphoreSlim _long = new(Bounds.LongForms);

    /// <summary>Gives what <paramref name="answer"/> makes of the form, which is held until then.</summary>
    public async Task<T> Receive<T>(HttpContext context, Func<Post, CancellationToken, Task<T>> answer)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted);
        using Burden.Part held = _held.Begin(() => _ = patience.CancelAsync());
        try
        {
            using Room body = new();
            await Take(context.Request, body, held, patience);
            return await answer(await TakeApart(context, body, patience.Token), patience.Token);
        }
        catch (OperationCanceledException) when (!context.RequestAborted.IsCancellationRequested)
        {
            context.Abort(); // an answer would only be heard after the rest, all of which would be read
            throw;
        }
    }

    /// <summary>Who has a whole network of the newer addresses is one neighbour all the same.</summary>
    public static string Address(HttpContext context) => context.Connection.RemoteIpAddress switch
    {
        { IsIPv4MappedToIPv6: true } old => $"{old.MapToIPv4()}",
        { AddressFamily: AddressFamily.InterNetworkV6 } wide => $"{new IPAddress([.. wide.GetAddressBytes()[..8], .. new byte[8]])}",
        var usual => $"{usual}",
    };

    /// <summary>One that is too long is read to its end all the same, or the client would never see the answer.</summary>
    async Task Take(HttpRequest request, Room body, Burden.Part held, CancellationTokenSource patience)
    {
        patience.CancelAfter(Bounds.Patience);
        bool hasFiles = HasFiles(request);
        string from = Address(request.HttpContext);
        int most = hasFiles ? mostBytes : Math.Min(mostBytes, Bounds.LongestForm);
        Memory<byte> thrownAway = default;
        long length = 0;
        while (await request.Body.ReadAsync(length > most ? thrownAway : body.GetMemory(), patience.Token) is > 0 and var count)
        {
            length += count;
            if (hasFiles || length >= Bounds.LongForm) // the others are over soon, and would only hold their room for longer
                await _taken.Take(from, count, patience.Token);
            if (length <= most)
            {
                body.Advance(count);
                if (body.Size > held.Bytes)
                    held.Hold(body.Size - held.Bytes);
            }
            else if (thrownAway.IsEmpty)
                thrownAway = new byte[4096];
        }
        if (length > most)
            throw new Refusal(ReplyCode.TooLarge, $"it is longer than {most} bytes");
        patience.CancelAfter(Timeout.InfiniteTimeSpan);
    }

    static bool HasFiles(HttpRequest request) => request.ContentType?.StartsWith("multipart/", StringComparison.OrdinalIgnoreCase) == true;

    async Task<Post> TakeApart(HttpContext context, Room body, CancellationToken stop)
    {
        string from = Address(context);
        SemaphoreSlim? room = body.Length >= Bounds.LongForm ? _long : null;
        if (room != null)
            await room.WaitAsync(stop);
        try
        {
            return HasFiles(context.Request) ? await Sections(context.Request, body, from, stop)
                : new(context.Request.HasFormContentType ? UrlForm.Read(body.Text.Span) : [], _none, from);
        }
        finally
        {
            room?.Release();
        }
    }

    static async Task<Post> Sections(HttpRequest request, Room body, string from, CancellationToken stop)
    {
        Dictionary<string, string> fields = [];
        Dictionary<string, byte[]> pictures = [];
        int letters = 0;
        try
        {
            MultipartReader sections = new(request.GetMultipartBoundary(), body.Read());
            while (await sections.ReadNextSectionAsync(stop) is { } section)
            {
                if (section.GetContentDispositionHeader() is not { } about)
                    continue;
                using Room content = new();
                while (await section.Body.ReadAsync(content.GetMemory(), stop) is > 0 and var count)
                    content.Advance(count);
                string name = $"{HeaderUtilities.RemoveQuotes(about.Name)}";
                if (!about.IsFileDisposition())
                    fields.Add(name, (letters += content.Length) <= Bounds.LongestForm ? Encoding.UTF8.GetString(content.Text.Span)
                        : throw new Refusal(ReplyCode.TooLarge, $"its fields are longer than {Bounds.LongestForm} bytes"));
                else if (content.Length <= Bounds.LongestPicture && PngPicture.Clean(content.Text.Span, Bounds.WidestPicture) is { } picture)
                    pictures[name] = picture; // which took a while, and nobody waits for it here
                if (fields.Count > UrlForm.MostFields)
                    throw new InvalidDataException("it has too many fields");
            }
        }
        catch (Exception error) when (error is InvalidDataException or IOException or ArgumentException)
        {
            throw new Refusal(ReplyCode.BadRequest, $"its form can't be read: {error.Message}");
        }
        return new(fields, pictures, from);
    }
}
