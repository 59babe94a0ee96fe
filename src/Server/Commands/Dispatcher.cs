using System.Collections.Concurrent;
using System.Diagnostics;

namespace GameServer;

/// <summary>
/// Applies posted commands, each once: a command and its reply are committed together, and whoever sends it again gets that
/// reply.
/// </summary>
sealed class Dispatcher(World world)
{
    readonly Days _days = new(world);
    readonly Replies _replies = new(world.Database);
    readonly Leftovers _leftovers = new(world.Database);

    /// <summary>The ends of the posts that are being worked on.</summary>
    readonly ConcurrentDictionary<(string Player, string Id), Task> _underWay = [];

    /// <param name="stop">Takes back what hasn't begun.</param>
    public async Task<Answer> Answer(Post post, CancellationToken stop)
    {
        string name = post[Envelope.Command];
        if (Fault(post) is { } fault)
            return Written(Failure(name, Who(null), fault));
        if (post[Envelope.Auth].Length == 0 && name == nameof(TypesGetCachable))
            return Tables(post);
        WaitingLine line = new(post.From, WaitingLine.Kinds.Game, world.Keys.PlayerOf(post[Envelope.Auth]));
        return await Alone(line.Player, post[Envelope.CommandId], () => InTurn(line, Parts(post), stop, post.Members?.Count ?? 0), stop);
    }

    /// <summary>Signs a player in. Nothing of it is kept for a retry, which would store keys: it signs in once more.</summary>
    public async Task<Answer> SignIn(Post post, CancellationToken stop)
    {
        try
        {
            return Fault(post) is { } fault ? throw fault : await InTurn(new(post.From, WaitingLine.Kinds.SignIn), () => Written(Session(post)), stop);
        }
        catch (Refusal refusal)
        {
            return Written(Failure("Sign-in", Who(null), refusal));
        }
    }

    /// <summary>A post that comes again while it is being worked on waits for that: from another address it would stand in another line.</summary>
    async Task<Answer> Alone(string? player, string id, Func<Task<Answer>> answer, CancellationToken stop)
    {
        if (player == null)
            return await answer();
        TaskCompletionSource end = new(TaskCreationOptions.RunContinuationsAsynchronously);
        while (_underWay.GetOrAdd((player, id), end.Task) is var first && first != end.Task)
            await first.WaitAsync(stop);
        try
        {
            return await answer();
        }
        finally
        {
            _underWay.TryRemove((player, id), out _);
            end.SetResult();
        }
    }

    /// <summary>The answer leaves when the disk has what it tells.</summary>
    /// <param name="part">Gives null when others should have their turn before it goes on.</param>
    async Task<Answer> InTurn(WaitingLine line, Func<Answer?> part, CancellationToken stop, int commands = 0)
    {
        Answer? answer = null;
        await world.Turns.Take(line, () => (answer = part()) != null, stop, commands);
        await world.Database.Settle();
        return answer!;
    }

    /// <summary>What is to be done for a post in each of its turns.</summary>
    Func<Answer?> Parts(Post post)
    {
        string name = post[Envelope.Command];
        PostedBatch? batch = null;
        return () =>
        {
            long? player = null;
            try
            {
                lock (world.Gate)
                {
                    player = world.Accounts.Player(post[Envelope.Auth]);
                    if (player is { } id)
                        world.Accounts.CheckBan(id);
                    if (world.Database.Whole(() => Once(name, player, post, ref batch)) is not { } reply)
                        return null;
                    Answer answer = Written(reply);
                    world.Database.Count(post.Fields.Values.Sum(static field => field.Length) + answer.Length);
                    _leftovers.Look(world.Now);
                    return answer;
                }
            }
            catch (Refusal refusal)
            {
                return Written(Failure(name, Who(player), refusal));
            }
        };
    }

    /// <summary>The design for a game that starts. It is in no player's rows, and takes nobody's turn.</summary>
    Answer Tables(Post post)
    {
        Changes changes = new(world, "");
        Map reply = One(nameof(TypesGetCachable), null, post, changes);
        changes.WriteTo(reply);
        return Written(reply);
    }

    Map Session(Post post)
    {
        Map reply;
        lock (world.Gate)
            reply = world.Database.Whole(() => world.Accounts.SignIn(post[Envelope.Payload], post[Envelope.Auth], post.From));
        reply["code"] = ReplyCode.Success;
        if (world.House.Maintenance)
            reply["maintenance"] = 1;
        string player = Values.Text(reply["userId"]);
        if (Values.Text(reply["auth"]) != post[Envelope.Auth])
            world.Chat.Expire(player);
        world.Log($"Player {player} signed in.");
        return reply;
    }

    /// <summary>What can be seen of a post before its turn.</summary>
    Refusal? Fault(Post post)
    {
        if (world.Options.Signature.Of(post.Fields) != post[Envelope.Signature])
            return new(ReplyCode.WrongSignature, "the signature is wrong");
        if (world.House.OldestGame is { } oldest && Version.TryParse(post[Envelope.Version], out Version? client) && client < oldest)
            return new(ReplyCode.OldVersion, $"the game is older than {oldest}", new() { ["old_version"] = 1 });
        return null;
    }

    /// <summary>The clock goes first into every reply, a stored one too.</summary>
    Answer Written(Map reply)
    {
        Map all = new(reply.Count + 1) { ["time"] = world.Now };
        foreach ((string name, object? value) in reply)
            all[name] = value;
        return new(all);
    }

    /// <summary>Null when only a part of a batch is done.</summary>
    Map? Once(string name, long? player, Post post, ref PostedBatch? batch)
    {
        Changes changes = batch?.Changes ?? new(world, Values.Text(player));
        string id = post[Envelope.CommandId];
        if (id.Length > Bounds.LongestId)
            throw new Refusal(ReplyCode.BadRequest, $"its id has {id.Length} letters");
        bool isKept = player != null && id.Length > 0;
        if (batch == null && isKept && _replies.Find(player!.Value, id) is { } known)
        {
            Map before = changes.Again(known, new Call(world, player, post, changes).Get);
            if (name == Envelope.Batch && before.GetValueOrDefault(Envelope.Batches) is List<object?> results)
                batch = new(post, changes, results); // the server may have ended in the middle of it
            if (batch is not { IsDone: false })
                return before;
        }

        Map reply;
        if (name != Envelope.Batch)
            reply = One(name, player, post, changes);
        else
        {
            batch ??= new(post, changes, []);
            bool isDone = GoOn(batch, player);
            reply = new() { ["code"] = ReplyCode.Success, [Envelope.Batches] = batch.Results };
            if (!isDone)
            {
                if (isKept && batch.HasChanged())
                    _replies.Keep(player!.Value, id, changes.Stored(reply), world.Now);
                return null;
            }
        }
        if (player != null && (post.Fields.ContainsKey(Envelope.Events) || post.Fields.ContainsKey(Envelope.Stats)))
        {
            Call beside = new(world, player, post, changes);
            ClientReports.Keep(beside);
            beside.Save();
        }
        changes.WriteTo(reply);
        if (isKept && changes.Count > 0 && world.Accounts.Exists(Values.Text(player)))
            _replies.Keep(player!.Value, id, changes.Stored(reply), world.Now);
        return reply;
    }

    /// <summary>Does the next commands of a batch. False when there are more, and others wait.</summary>
    bool GoOn(PostedBatch batch, long? player)
    {
        long began = Stopwatch.GetTimestamp();
        while (!batch.IsDone)
        {
            long asked = world.Database.Asked;
            Post inner = batch.Next;
            string name = inner[Envelope.Command];
            Map result = batch.HasRoomFor(name) ? One(name, player, inner, batch.Changes)
                : Failure(name, Who(player), new(ReplyCode.TooLarge, "those before it in the batch have taken all the time or room there is"));
            batch.Add(name, result, world.Database.Asked - asked);
            if (!world.Accounts.Exists(Values.Text(player)))
                player = null; // has just been deleted
            if (!batch.IsDone && Stopwatch.GetElapsedTime(began) > Bounds.AtOnce && world.Turns.IsWanted)
                return false;
        }
        return true;
    }

    /// <summary>Runs a command. One that fails leaves no trace in the rows, and doesn't keep its neighbours in a batch from theirs.</summary>
    Map One(string name, long? player, Post post, Changes changes)
    {
        Call call = new(world, player, post, changes);
        try
        {
            Command command = world.Features.Command(name);
            if (command.NeedsPlayer && player == null)
                throw new Refusal(ReplyCode.NoSession, "the session key is none, or has been replaced");
            if (world.Options.Refuses?.Invoke(name) == true)
                throw new Refusal(ReplyCode.Refused, "a test wants it so");
            if (player is { } known)
                _days.Begin(known, () => new(world, player, post, changes));
            command.Run(call);
        }
        catch (Refusal refusal)
        {
            return Failure(name, Who(player), refusal);
        }
        catch (Exception error) when (error is not Microsoft.Data.Sqlite.SqliteException)
        {
            return Failure(name, Who(player), new(ReplyCode.Failed, error.ToString()));
        }
        call.Save();
        foreach (Action next in call.Afterwards)
            next();
        call.Reply.TryAdd("code", ReplyCode.Success);
        return call.Reply;
    }

    static string Who(long? player) => player is { } id ? $"player {id}" : "somebody";

    Map Failure(string name, string who, Refusal refusal)
    {
        world.Log($"{(name.Length == 0 ? "A request" : Shown(name))} of {who} was refused with code {refusal.Code}: {refusal.Message}.");
        return refusal.Reply;
    }

    /// <summary>Names come from outside: a log line stays one short line.</summary>
    public static string Shown(string name, int most = 60) => new([.. name.Take(most).Select(static c => char.IsControl(c) ? '?' : c)]);
}

