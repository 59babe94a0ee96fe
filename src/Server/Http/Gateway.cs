using System.Text;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>What comes in over HTTP: commands, sign-ins, downloads and the chat.</summary>
sealed class Gateway(World world)
{
    /// <summary>Bytes of a form that anybody may send at any time. Of longer ones only a few are read at once, and each only for so long.</summary>
    const int Short = 256 << 10, MostLong = 4;

    /// <summary>Where the pictures are that players have sent.</summary>
    const string Pictures = "/content/pictures/";

    static readonly TimeSpan _patience = TimeSpan.FromSeconds(30);

    readonly SemaphoreSlim _long = new(MostLong);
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
            Post post = await Read(context);
            reply = answer(post);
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
        byte[] body = Encoding.UTF8.GetBytes(reply);
        context.Response.ContentType = "application/json";
        context.Response.ContentLength = body.Length;
        await context.Response.Body.WriteAsync(body, context.RequestAborted);
    }

    /// <summary>The form. One that is too long is read to its end all the same, or the client would never see the answer.</summary>
    async Task<Post> Read(HttpContext context)
    {
        using MemoryStream body = new();
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted);
        bool isLong = false;
        try
        {
            byte[] part = new byte[16384];
            long length = 0;
            while (await context.Request.Body.ReadAsync(part, patience.Token) is > 0 and var count)
            {
                if ((length += count) <= world.Options.MostBytes)
                    body.Write(part, 0, count);
                if (isLong || length <= Short)
                    continue;
                await _long.WaitAsync(patience.Token);
                isLong = true;
                patience.CancelAfter(_patience);
            }
            if (length > world.Options.MostBytes)
                throw new Refusal(ReplyCode.TooLarge, $"it is longer than {world.Options.MostBytes} bytes");
            return await Read(context, body);
        }
        catch (OperationCanceledException) when (!context.RequestAborted.IsCancellationRequested)
        {
            throw new Refusal(ReplyCode.TooLarge, "it takes too long");
        }
        finally
        {
            if (isLong)
                _long.Release();
        }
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
        return new(form.ToDictionary(field => field.Key, field => field.Value.ToString()), files);
    }

    async Task<IFormCollection> Form(HttpRequest request)
    {
        int most = world.Options.MostBytes;
        FormOptions limits = new() { ValueLengthLimit = most, MultipartBodyLengthLimit = most, MemoryBufferThreshold = most, ValueCountLimit = 4096 };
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
