using System.Text;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace GameServer;

/// <summary>What comes in over HTTP: commands, sign-ins, downloads and the chat.</summary>
sealed class Gateway(World world)
{
    /// <summary>Where the pictures are that players have sent.</summary>
    const string Pictures = "/content/pictures/";

    readonly Burden _burden = new(Bounds.UnderWay);
    readonly Turns _turns = new();
    readonly Dispatcher _dispatcher = new(world);
    readonly Downloads _downloads = new(world.Options.ContentFolder);

    public async Task Handle(HttpContext context)
    {
        try
        {
            await (context.Request.Path.Value switch
            {
                "/index.php" when HttpMethods.IsPost(context.Request.Method) => Post(context, _dispatcher.Answer),
                "/authPE.php" when HttpMethods.IsPost(context.Request.Method) => Post(context, _dispatcher.SignIn),
                "/chat" when context.WebSockets.IsWebSocketRequest => world.Chat.Accept(context),
                { } path when path.StartsWith(Pictures) => Picture(context, path[Pictures.Length..]),
                { } path when path.StartsWith("/content/") => _downloads.Send(context, path["/content/".Length..]),
                _ => Missing(context),
            });
        }
        catch (Exception error) when (error is not OperationCanceledException and not BadHttpRequestException)
        {
            world.Log($"{context.Request.Path} failed: {error}");
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;
        }
    }

    async Task Post(HttpContext context, Func<Post, string> answer)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted);
        using Burden.Part held = _burden.Begin(() => _ = patience.CancelAsync());
        CancellationToken taking = patience.Token;
        string? reply;
        try
        {
            Post post = await Read(context, held, patience);
            reply = await _turns.Take(post[Envelope.Auth] is { Length: > 0 } session ? session : post.From, () => answer(post), patience.Token);
            if (world.Options.AlterReply is { } alter && (reply = alter(post[Envelope.Command], reply)) == null)
            {
                context.Abort();
                return;
            }
        }
        catch (Refusal refusal)
        {
            world.Log($"A request was refused with code {refusal.Code}: {refusal.Message}.");
            reply = Json.Write(refusal.Reply);
        }
        catch (OperationCanceledException) when (!context.RequestAborted.IsCancellationRequested)
        {
            world.Log($"A request was refused with code {ReplyCode.TooLarge}: it takes too long, or too much at once.");
            reply = Json.Write(new Map { ["code"] = ReplyCode.TooLarge });
            taking = context.RequestAborted;
        }
        byte[] body = Encoding.UTF8.GetBytes(reply);
        held.Hold(body.Length);
        context.Response.ContentType = "application/json";
        context.Response.ContentLength = body.Length;
        await context.Response.Body.WriteAsync(body, taking);
    }

    /// <summary>The form. One that is too long is read to its end all the same, or the client would never see the answer.</summary>
    async Task<Post> Read(HttpContext context, Burden.Part held, CancellationTokenSource patience)
    {
        patience.CancelAfter(Bounds.Patience);
        int most = context.Request.ContentType?.StartsWith("multipart/", StringComparison.OrdinalIgnoreCase) == true ? world.Options.MostBytes : Math.Min(world.Options.MostBytes, Bounds.LongestForm);
        using MemoryStream body = new();
        byte[] part = new byte[4096];
        long length = 0;
        while (await context.Request.Body.ReadAsync(part, patience.Token) is > 0 and var count)
            if ((length += count) <= most)
            {
                body.Write(part, 0, count);
                held.Hold(body.Capacity);
            }
        if (length > most)
            throw new Refusal(ReplyCode.TooLarge, $"it is longer than {most} bytes");
        patience.CancelAfter(Timeout.InfiniteTimeSpan);
        return await Read(context, body);
    }

    async Task<Post> Read(HttpContext context, MemoryStream body)
    {
        body.Position = 0;
        context.Request.Body = body;
        IFormCollection form = await Form(context.Request);
        Dictionary<string, byte[]> files = [];
        foreach (IFormFile file in form.Files)
        {
            using MemoryStream content = new();
            await file.CopyToAsync(content);
            files[file.Name] = content.ToArray();
        }
        return new(form.ToDictionary(field => field.Key, field => field.Value.ToString()), files, $"{context.Connection.RemoteIpAddress}");
    }

    async Task<IFormCollection> Form(HttpRequest request)
    {
        int most = world.Options.MostBytes;
        FormOptions limits = new() { ValueLengthLimit = Bounds.LongestForm, MultipartBodyLengthLimit = most, MemoryBufferThreshold = most, ValueCountLimit = 4096 };
        try
        {
            return request.HasFormContentType ? await new FormFeature(request, limits).ReadFormAsync() : FormCollection.Empty;
        }
        catch (Exception error) when (error is InvalidDataException or IOException)
        {
            throw new Refusal(ReplyCode.BadRequest, $"its form can't be read: {error.Message}");
        }
    }

    async Task Picture(HttpContext context, string name)
    {
        byte[]? picture;
        lock (world.Gate)
            picture = world.Database.Value("select picture from pictures where name = ?1", name) as byte[];
        if (picture == null)
        {
            await Missing(context);
            return;
        }
        (context.Response.ContentType, context.Response.ContentLength) = ("image/png", picture.Length);
        await context.Response.Body.WriteAsync(picture, context.RequestAborted);
    }

    static Task Missing(HttpContext context)
    {
        context.Response.StatusCode = StatusCodes.Status404NotFound;
        return Task.CompletedTask;
    }
}
