using System.Buffers;
using System.IO.Pipelines;
using System.Text;
using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>What comes in over HTTP: commands, sign-ins, downloads and the chat.</summary>
sealed class Gateway(World world)
{
    /// <summary>Bytes that are sent at once.</summary>
    public const int Part = 64 << 10;

    /// <summary>Where the pictures are that players have sent.</summary>
    const string Pictures = "/content/pictures/";

    readonly Forms _forms = new(world.Options.MostBytes);
    readonly Dispatcher _dispatcher = new(world);
    readonly SemaphoreSlim _starting = new(Bounds.StartingAtOnce);
    readonly Pace _sent = new(Bounds.SentInASecond);
    readonly Downloads _downloads = new(world.Options.ContentFolder);

    public async Task Handle(HttpContext context)
    {
        try
        {
            await (context.Request.Path.Value switch
            {
                "/index.php" when HttpMethods.IsPost(context.Request.Method) => Reply(context, Answer),
                "/authPE.php" when HttpMethods.IsPost(context.Request.Method) =>
                    Reply(context, (post, stop) => InTurn(post, Turns.Arrivals, _dispatcher.SignIn(post), stop)),
                "/chat" when context.WebSockets.IsWebSocketRequest => world.Chat.Accept(context),
                { } path when path.StartsWith(Pictures) => Picture(context, path[Pictures.Length..]),
                { } path when path.StartsWith("/content/") => _downloads.Send(context, path["/content/".Length..], _sent),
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
            world.Log($"{context.Request.Path} failed: {error}");
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;
        }
    }

    async Task<Answer> Answer(Post post, CancellationToken stop)
    {
        if (!Dispatcher.IsStart(post))
            return await InTurn(post, Turns.Strangers, _dispatcher.Answer(post), stop);
        await _starting.WaitAsync(stop);
        try
        {
            return _dispatcher.Start(post);
        }
        finally
        {
            _starting.Release();
        }
    }

    /// <param name="line">Where those stand who have no session.</param>
    async Task<Answer> InTurn(Post post, string line, Func<Answer?> part, CancellationToken stop)
    {
        Answer? answer = null;
        string who = post.Pictures.Count > 0 ? Turns.Pictures
            : world.Keys.PlayerOf(post[Envelope.Auth]) is not { } player ? line
            : post[Envelope.Command] == nameof(ChatKeyReset) ? player + Turns.Speaks : player;
        await world.Turns.TakeParts(post.From, who, () => (answer = part()) != null, stop, post.Members?.Count ?? 1);
        await world.Database.Settle();
        return answer!;
    }

    async Task Reply(HttpContext context, Func<Post, CancellationToken, Task<Answer>> answer)
    {
        Answer? reply = null;
        string command = "";
        try
        {
            command = await _forms.Receive(context, async (post, stop) =>
            {
                reply = await answer(post, stop);
                return post[Envelope.Command];
            });
        }
        catch (Refusal refusal)
        {
            world.Log($"A request was refused with code {refusal.Code}: {refusal.Message}.");
            reply = new(refusal.Reply);
        }
        using Answer given = reply!;
        (IReadOnlyList<ReadOnlyMemory<byte>> body, int length) = (given.Pieces, given.Length);
        if (world.Options.AlterReply is { } alter)
            if (alter(command, $"{given}") is { } altered)
                (body, length) = ([Encoding.UTF8.GetBytes(altered)], Encoding.UTF8.GetByteCount(altered));
            else
            {
                context.Abort();
                return;
            }
        (context.Response.ContentType, context.Response.ContentLength) = ("application/json", length);
        await Send(context, command, body, length);
    }

    /// <param name="command">Long replies wait for others to the same one only: a game that starts doesn't wait for what somebody else asks for.</param>
    async Task Send(HttpContext context, string command, IReadOnlyList<ReadOnlyMemory<byte>> body, int length)
    {
        using Burden.Part waits = world.Waiting.Begin(context.Abort);
        waits.Hold(length);
        if (length > Part)
            await _sent.Take($"{Forms.Address(context)} {command}", length, context.RequestAborted);
        PipeWriter to = context.Response.BodyWriter;
        int waiting = 0;
        foreach (ReadOnlyMemory<byte> piece in body)
            for (int at = 0, count; at < piece.Length; at += count)
            {
                to.Write(piece.Span.Slice(at, count = Math.Min(Part - waiting, piece.Length - at)));
                if ((waiting += count) < Part)
                    continue;
                await to.FlushAsync(context.RequestAborted); // given whole, it would lie there twice until it is taken
                waiting = 0;
            }
        await to.FlushAsync(context.RequestAborted);
    }

    /// <summary>Read from the disk as fast as it is taken, and kept nowhere else until then: it would be in the garbage collector's way.</summary>
    async Task Picture(HttpContext context, string name)
    {
        string from = $"{Forms.Address(context)} {Pictures}";
        PipeWriter to = context.Response.BodyWriter;
        using Burden.Part waits = world.Waiting.Begin(context.Abort);
        long at = 0, length;
        do
        {
            await _sent.Take(from, Part, context.RequestAborted);
            if (await world.Database.Pictures.Copy(name, at, Part, to, context.RequestAborted) is not var (piece, whole))
            {
                if (at == 0)
                    await Missing(context);
                else
                    context.Abort(); // the player has just sent another
                return;
            }
            length = whole;
            if (at == 0)
                (context.Response.ContentType, context.Response.ContentLength) = ("image/png", length);
            waits.Hold(piece);
            await to.FlushAsync(context.RequestAborted);
            waits.Hold(-piece);
            at += piece;
        }
        while (at < length);
    }

    static Task Missing(HttpContext context)
    {
        context.Response.StatusCode = StatusCodes.Status404NotFound;
        return Task.CompletedTask;
    }
}
