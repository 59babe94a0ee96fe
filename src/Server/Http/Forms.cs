/*
 * Turns a posted body into a Post of text fields and checked pictures, and keeps its bytes counted
 * until the answer is made. Receive sets the time limit and runs Read, which has Body gather the
 * bytes, TakeApart parse them and LookThrough check the pictures. Requests share the count of held
 * bytes and the places for looking through pictures. A form that is too long or can't be parsed
 * ends in a Refusal.
 */
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace GameServer;

/// <summary>Takes in the forms that games post. What arrives slowly or is long leaves room for the others.</summary>
sealed class Forms(int mostBytes)
{
    /// <summary>
    /// No file can be longer than the body, of which at most mostBytes are kept, so the parser
    /// holds files in memory and needs no temporary ones.
    /// </summary>
    readonly FormOptions _limits = new() { ValueCountLimit = Bounds.MostFields, MemoryBufferThreshold = mostBytes };
    readonly Burden _held = new(Bounds.AllForms);
    readonly SemaphoreSlim _looking = new(Bounds.PicturesAtOnce);

    /// <summary>Gives what <paramref name="answer"/> makes of the form, which is held until then.</summary>
    public async Task<T> Receive<T>(HttpContext context, Func<Post, CancellationToken, Task<T>> answer)
    {
        // Cancelled when the client leaves, when the time limit is over, or by the callback that
        // the burden gets.
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted);
        using Burden.Part held = _held.Begin(() => _ = patience.CancelAsync());
        try
        {
            patience.CancelAfter(Bounds.Patience);
            Post post = await Read(context, held, patience.Token);
            // The time limit is for reading only. The answer may take longer, but the other two
            // reasons still cancel it.
            patience.CancelAfter(Timeout.InfiniteTimeSpan);
            return await answer(post, patience.Token);
        }
        catch (OperationCanceledException) when (!context.RequestAborted.IsCancellationRequested)
        {
            context.Abort(); // an answer would only be heard after the rest, all of which would be read
            throw;
        }
    }

    async Task<Post> Read(HttpContext context, Burden.Part held, CancellationToken stop)
    {
        IFormCollection form = await TakeApart(await Body(context.Request, held, stop), context.Request.ContentType);
        // A field that comes twice becomes one text with a comma: "a=1&a=2" gives "1,2".
        Dictionary<string, string> fields = form.ToDictionary(static field => field.Key, static field => $"{field.Value}");
        if (fields.Values.Sum(static text => text.Length) > Bounds.LongestForm)
            throw new Refusal(ReplyCode.TooLarge, $"its fields are longer than {Bounds.LongestForm} letters");
        Dictionary<string, byte[]> pictures = [];
        // Pictures that are too long or don't pass are left out without a refusal. Of two with the
        // same name, the last stays.
        foreach (IFormFile file in form.Files.Where(static file => file.Length <= Bounds.LongestPicture))
            if (await LookThrough(file, stop) is { } picture)
                pictures[file.Name] = picture;
        return new(fields, pictures, Connection.Of(context).Address);
    }

    /// <summary>One that is too long is read to its end all the same, or the client would never see the answer.</summary>
    async Task<MemoryStream> Body(HttpRequest request, Burden.Part held, CancellationToken stop)
    {
        bool hasFiles = request.ContentType?.StartsWith("multipart/", StringComparison.OrdinalIgnoreCase) == true;
        int most = hasFiles ? mostBytes : Math.Min(mostBytes, Bounds.LongestForm);
        MemoryStream body = new();
        byte[] part = new byte[4096];
        long length = 0;
        while (await request.Body.ReadAsync(part, stop) is > 0 and var count)
            if ((length += count) <= most)
            {
                body.Write(part, 0, count);
                // Counts the room that the buffer takes, not what is in it: growing from 4096 to
                // 8192 bytes adds 4096, and a read that still fits adds 0.
                held.Hold(body.Capacity - held.Bytes);
            }
        body.Position = 0;
        return length <= most ? body : throw new Refusal(ReplyCode.TooLarge, $"it is longer than {most} bytes");
    }

    async Task<IFormCollection> TakeApart(Stream body, string? type)
    {
        HttpRequest whole = new DefaultHttpContext { Request = { Body = body, ContentType = type } }.Request;
        try
        {
            return whole.HasFormContentType ? await new FormFeature(whole, _limits).ReadFormAsync() : FormCollection.Empty;
        }
        catch (Exception error) when (error is InvalidDataException or IOException)
        {
            throw new Refusal(ReplyCode.BadRequest, $"its form can't be read: {error.Message}");
        }
    }

    async Task<byte[]?> LookThrough(IFormFile file, CancellationToken stop)
    {
        // Stands before the try, since a cancelled wait has taken no place that could be released.
        await _looking.WaitAsync(stop);
        try
        {
            byte[] sent = new byte[file.Length];
            await file.CopyToAsync(new MemoryStream(sent), stop);
            return PngPicture.Clean(sent, Bounds.WidestPicture);
        }
        finally
        {
            _looking.Release();
        }
    }
}
