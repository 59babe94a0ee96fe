using System.Text;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>What comes in over HTTP: commands, sign-ins, downloads and the chat.</summary>
sealed class Gateway(World world)
{
    /// <summary>Bytes of a reply that are sent at once.</summary>
    const int Part = 64 << 10;

    /// <summary>Where the pictures are that players have sent.</summary>
    const string Pictures = "/content/pictures/";

    readonly Burden _forms = new(Bounds.AllForms), _replies = new(Bounds.AllReplies);
    readonly SemaphoreSlim _long = new(Bounds.LongForms);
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
        catch (SqliteException error) when (Database.HasNoRoom(error))
        {
            world.Log($"Nothing can be saved: {error.Message}");
            context.Response.StatusCode = StatusCodes.Status507InsufficientStorage;
        }
        catch (Exception error) when (error is not OperationCanceledException and not BadHttpRequestException)
        {
            world.Log($"{context.Request.Path} failed: {error}");
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;
        }
    }

    async Task Post(HttpContext context, Func<Post, string> answer)
    {
        string? reply;
        try
        {
            (string command, reply) = await Answer(context, answer);
            if (world.Options.AlterReply is { } alter && (reply = alter(command, reply)) == null)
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
        byte[] body = Encoding.UTF8.GetBytes(reply);
        using Burden.Part taken = _replies.Begin(context.Abort);
        taken.Hold(body.Length);
        context.Response.ContentType = "application/json";
        context.Response.ContentLength = body.Length;
        for (int at = 0; at < body.Length; at += Part) // given whole, it would lie there twice until it is taken
            await context.Response.Body.WriteAsync(body.AsMemory(at, Math.Min(Part, body.Length - at)), context.RequestAborted);
    }

    async Task<(string Command, string Reply)> Answer(HttpContext context, Func<Post, string> answer)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted);
        using Burden.Part held = _forms.Begin(() => _ = patience.CancelAsync());
        try
        {
            Post post = await Read(context, held, patience);
            return (post[Envelope.Command], await _turns.Take(post[Envelope.Auth] is { Length: > 0 } session ? session : post.From, () => answer(post), patience.Token));
        }
        catch (OperationCanceledException) when (!context.RequestAborted.IsCancellationRequested)
        {
            throw new Refusal(ReplyCode.TooLarge, "it takes too long, or others need the room");
        }
    }

    async Task<Post> Read(HttpContext context, Burden.Part held, CancellationTokenSource patience)
    {
        using MemoryStream body = await Receive(context, held, patience);
        SemaphoreSlim? room = body.Length > Bounds.LongForm ? _long : null;
        if (room != null)
            await room.WaitAsync(patience.Token);
        try
        {
            return await Read(context, body);
        }
        finally
        {
            context.Request.Body = Stream.Null; // what was read of it may wait for a while, and needs no second copy
            room?.Release();
        }
    }

    /// <summary>The form. One that is too long is read to its end all the same, or the client would never see the answer.</summary>
    async Task<MemoryStream> Receive(HttpContext context, Burden.Part held, CancellationTokenSource patience)
    {
        patience.CancelAfter(Bounds.Patience);
        int most = context.Request.ContentType?.StartsWith("multipart/", StringComparison.OrdinalIgnoreCase) == true ? world.Options.MostBytes : Math.Min(world.Options.MostBytes, Bounds.LongestForm);
        MemoryStream body = new();
        byte[] part = new byte[4096];
        long length = 0;
        while (await context.Request.Body.ReadAsync(part, patience.Token) is > 0 and var count)
            if ((length += count) <= most)
            {
                if (length > Bounds.LongForm && context.Request.ContentLength <= most)
                    body.Capacity = Math.Max(body.Capacity, (int)context.Request.ContentLength); // grown step by step it would leave as much again behind
                body.Write(part, 0, count);
                held.Hold(body.Capacity);
            }
        if (length > most)
            throw new Refusal(ReplyCode.TooLarge, $"it is longer than {most} bytes");
        patience.CancelAfter(Timeout.InfiniteTimeSpan);
        return body;
    }

    async Task<Post> Read(HttpContext context, MemoryStream body)
    {
        body.Position = 0;
        context.Request.Body = body;
        IFormCollection form = await Form(context.Request);
        Dictionary<string, byte[]> files = [];
        foreach (IFormFile file in form.Files)
        {
            await using Stream content = file.OpenReadStream();
            await content.ReadExactlyAsync(files[file.Name] = new byte[file.Length]);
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
