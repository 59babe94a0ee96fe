using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace GameServer;

/// <summary>Takes in the forms that games post. What arrives slowly or is long costs the others neither room nor time.</summary>
sealed class Forms(int mostBytes)
{
    readonly Burden _held = new(Bounds.AllForms);
    readonly SemaphoreSlim _long = new(Bounds.LongForms);

    /// <summary>Gives what <paramref name="answer"/> makes of the form, which is held until then.</summary>
    public async Task<T> Receive<T>(HttpContext context, Func<Post, CancellationToken, Task<T>> answer)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted);
        using Burden.Part held = _held.Begin(() => _ = patience.CancelAsync());
        try
        {
            using MemoryStream body = await Body(context.Request, held, patience);
            return await answer(await TakeApart(context, body, patience.Token), patience.Token);
        }
        catch (OperationCanceledException) when (!context.RequestAborted.IsCancellationRequested)
        {
            throw new Refusal(ReplyCode.TooLarge, "it takes too long, or others need the room");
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
    async Task<MemoryStream> Body(HttpRequest request, Burden.Part held, CancellationTokenSource patience)
    {
        patience.CancelAfter(Bounds.Patience);
        int most = request.ContentType?.StartsWith("multipart/", StringComparison.OrdinalIgnoreCase) == true ? mostBytes : Math.Min(mostBytes, Bounds.LongestForm);
        MemoryStream body = new();
        byte[] part = new byte[4096];
        long length = 0;
        while (await request.Body.ReadAsync(part, patience.Token) is > 0 and var count)
            if ((length += count) <= most)
            {
                if (length > Bounds.LongForm && request.ContentLength <= most)
                    body.Capacity = Math.Max(body.Capacity, (int)request.ContentLength); // grown step by step it would leave as much again behind
                body.Write(part, 0, count);
                held.Hold(body.Capacity - held.Bytes);
            }
        if (length > most)
            throw new Refusal(ReplyCode.TooLarge, $"it is longer than {most} bytes");
        patience.CancelAfter(Timeout.InfiniteTimeSpan);
        return body;
    }

    async Task<Post> TakeApart(HttpContext context, MemoryStream body, CancellationToken stop)
    {
        SemaphoreSlim? room = body.Length > Bounds.LongForm ? _long : null;
        if (room != null)
            await room.WaitAsync(stop);
        try
        {
            body.Position = 0;
            context.Request.Body = body;
            IFormCollection form = await Fields(context.Request);
            Dictionary<string, byte[]> pictures = [];
            foreach (IFormFile file in form.Files.Where(static file => file.Length <= Bounds.LongestPicture))
            {
                byte[] sent = new byte[file.Length];
                await using Stream content = file.OpenReadStream();
                await content.ReadExactlyAsync(sent, stop);
                if (PngPicture.Clean(sent, Bounds.WidestPicture) is { } picture) // takes a while, and nobody waits for it here
                    pictures[file.Name] = picture;
            }
            return new(form.ToDictionary(static field => field.Key, static field => field.Value.ToString()), pictures, Address(context));
        }
        finally
        {
            context.Request.Body = Stream.Null; // what was read of it may wait for a while, and needs no second copy
            room?.Release();
        }
    }

    async Task<IFormCollection> Fields(HttpRequest request)
    {
        FormOptions limits = new() { ValueLengthLimit = Bounds.LongestForm, MultipartBodyLengthLimit = mostBytes, MemoryBufferThreshold = mostBytes, ValueCountLimit = 4096 };
        try
        {
            return request.HasFormContentType ? await new FormFeature(request, limits).ReadFormAsync() : FormCollection.Empty;
        }
        catch (Exception error) when (error is InvalidDataException or IOException)
        {
            throw new Refusal(ReplyCode.BadRequest, $"its form can't be read: {error.Message}");
        }
    }
}
