/*
 * Routes requests by their path and turns failures into status codes. Commands and sign-ins go
 * through Reply, which has the form read, lets the dispatcher answer and passes the result to
 * Send. Pictures come from the database piece by piece, other content from the download folder.
 * Reply is done with the form before Send starts, so a client that is slow to take its answer
 * doesn't keep the form held as well.
 */
using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>What comes in over HTTP: commands, sign-ins, downloads and the chat.</summary>
sealed class Gateway(World world)
{
    /// <summary>Bytes that are sent at once. The web server copies what it is given, and holds it until it is taken.</summary>
    public const int Part = 32 << 10;

    /// <summary>Where the pictures are that players have sent.</summary>
    const string Pictures = "/content/pictures/";

    readonly Forms _forms = new(world.Options.MostBytes);
    readonly Dispatcher _dispatcher = new(world);
    readonly Downloads _downloads = new(world.Options.ContentFolder);

    public async Task Handle(HttpContext context)
    {
        Connection.Of(context).Use();
        try
        {
            // The order matters: a picture's path begins with "/content/" too, so it has to be
            // tested first. A known path with the wrong method, such as GET for "/index.php", ends
            // as 404.
            await (context.Request.Path.Value switch
            {
                "/index.php" when HttpMethods.IsPost(context.Request.Method) => Reply(context, _dispatcher.Answer),
                "/authPE.php" when HttpMethods.IsPost(context.Request.Method) => Reply(context, _dispatcher.SignIn),
                "/chat" when context.WebSockets.IsWebSocketRequest => world.Chat.Accept(context),
                { } path when path.StartsWith(Pictures) => Picture(context, path[Pictures.Length..]),
                { } path when path.StartsWith("/content/") => _downloads.Send(context, path["/content/".Length..]),
                _ => Missing(context),
            });
        }
        catch (SqliteException error) when (PlayersFile.HasNoRoom(error))
        {
            world.Log($"Nothing can be saved: {error.Message}");
            context.Response.StatusCode = StatusCodes.Status507InsufficientStorage;
        }
        catch (Exception error) when (error is not OperationCanceledException and not BadHttpRequestException)
        {
            // Cancelled and malformed requests don't come here: their exceptions go on to the web
            // server.
            world.Log($"{context.Request.Path} failed: {error}");
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;
        }
    }

    async Task Reply(HttpContext context, Func<Post, CancellationToken, Task<Answer>> answer)
    {
        Answer reply;
        // Stays empty if the form is refused while it is read, and AlterReply then gets it empty.
        string command = "";
        try
        {
            reply = await _forms.Receive(context, (post, stop) =>
            {
                command = post[Envelope.Command];
                // Once a connection has brought a player's key it stays marked, even if a later
                // request has none.
                Connection.Of(context).IsOfPlayer |= world.Keys.PlayerOf(post[Envelope.Auth]) != null;
                return answer(post, stop);
            });
        }
        catch (Refusal refusal)
        {
            world.Log($"A request was refused with code {refusal.Code}: {refusal.Message}.");
            reply = new(refusal.Reply);
        }
        // Refusals pass through here too. AlterReply may give another text, or null to cut the
        // connection without an answer.
        if (world.Options.AlterReply is not { } alter)
            await Send(context, reply);
        else if (alter(command, $"{reply}") is { } altered)
            await Send(context, new(altered));
        else
            context.Abort();
    }

    async Task Send(HttpContext context, Answer reply)
    {
        using Burden.Part waits = world.Waiting.Begin(context.Abort);
        waits.Hold(reply.OwnLength);
        (context.Response.ContentType, context.Response.ContentLength) = ("application/json", reply.Length);
        // A piece of 70,000 bytes goes out as 32,768, 32,768 and 4,464.
        foreach (ReadOnlyMemory<byte> piece in reply.Pieces)
            for (int at = 0; at < piece.Length; at += Part)
                await context.Response.Body.WriteAsync(piece[at..Math.Min(at + Part, piece.Length)], context.RequestAborted);
    }

    /// <summary>Read from the disk as fast as it is taken: hundreds may be slow to take it.</summary>
    async Task Picture(HttpContext context, string name)
    {
        // The length isn't known before the first read, so the 1 lets that one happen. A picture
        // of 70,000 bytes is then read at 0, 32,768 and 65,536.
        for (long at = 0; at < (context.Response.ContentLength ?? 1); at += Part)
        {
            if (await world.Database.Pictures.Read(name, at, Part, context.RequestAborted) is not var (piece, length))
            {
                // Only before the first piece can the status still change; later the length has
                // been promised already.
                if (at == 0)
                    await Missing(context);
                else
                    context.Abort(); // the player has just sent another
                return;
            }
            if (at == 0)
                (context.Response.ContentType, context.Response.ContentLength) = ("image/png", length);
            await context.Response.Body.WriteAsync(piece, context.RequestAborted);
        }
    }

    static Task Missing(HttpContext context)
    {
        context.Response.StatusCode = StatusCodes.Status404NotFound;
        return Task.CompletedTask;
    }
}
