using System.Diagnostics;

namespace GameServer;

/// <summary>
/// Applies posted commands, each once: a command and its reply are committed together, and whoever sends it again gets that
/// reply.
/// </summary>
sealed class Dispatcher(World world)
{
    /// <summary>The mark of a stored reply to a batch of which only the first commands were done.</summary>
    const string Unfinished = "unfinished";

    readonly Days _days = new(world);
    readonly Replies _replies = new(world.Database);
    readonly Leftovers _leftovers = new(world.Database);

    /// <summary>What is to be done for a post in its turn. It gives null when others should have theirs before it goes on.</summary>
    public Func<Answer?> Answer(Post post)
    {
        string name = post[Envelope.Command];
        if (Fault(post) is { } fault)
            return () => Written(Failure(name, Who(null), fault));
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

    /// <summary>Whether a game that starts wants the design, which is in no player's rows and takes nobody's turn.</summary>
    public static bool IsStart(Post post) => post[Envelope.Auth].Length == 0 && post[Envelope.Command] == nameof(TypesGetCachable);

    /// <summary>Gives it the design.</summary>
    public Answer Start(Post post)
    {
        if (Fault(post) is { } fault)
            return Written(Failure(nameof(TypesGetCachable), Who(null), fault));
        Changes changes = new(world, "");
        Map reply = One(nameof(TypesGetCachable), null, post, changes);
        changes.WriteTo(reply);
        return Written(reply);
    }

    /// <summary>Signs a player in. Nothing of it is kept for a retry, which would store keys: it signs in once more.</summary>
    public Func<Answer?> SignIn(Post post)
    {
        Refusal? fault = Fault(post);
        return () =>
        {
            try
            {
                return Written(fault == null ? Session(post) : throw fault);
            }
            catch (Refusal refusal)
            {
                return Written(Failure("Sign-in", "somebody", refusal));
            }
        };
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
            if (!before.ContainsKey(Unfinished))
                return before;
            batch = new(changes, Members(post), (List<object?>)before[Envelope.Batches]!);
        }

        Map reply;
        if (name != Envelope.Batch)
            reply = One(name, player, post, changes);
        else
        {
            batch ??= new(changes, Members(post), []);
            bool isDone = GoOn(batch, player);
            reply = new() { ["code"] = ReplyCode.Success, [Envelope.Batches] = batch.Results };
            if (!isDone)
            {
                if (isKept && batch.HasChanged())
                    _replies.Keep(player!.Value, id, changes.Stored(new(reply) { [Unfinished] = 1 }), world.Now);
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

    static List<ReadOnlyMemory<byte>> Members(Post post) => post.Members switch
    {
        null => throw new Refusal(ReplyCode.BadRequest, "the batch is no list"),
        { Count: > Envelope.MostInBatch } => throw new Refusal(ReplyCode.TooLarge, $"the batch has more than {Envelope.MostInBatch} commands"),
        { } members => members,
    };

    /// <summary>Does the next commands of a batch. False when there are more, and others wait.</summary>
    bool GoOn(PostedBatch batch, long? player)
    {
        long began = Stopwatch.GetTimestamp();
        while (!batch.IsDone)
        {
            long asked = world.Database.Asked;
            Post inner = new(batch.Next);
            string name = inner[Envelope.Command];
            Map result = batch.Letters <= Bounds.LongestAnswer && batch.Asked <= Bounds.MostAsked ? One(name, player, inner, batch.Changes)
                : Failure(name, Who(player), new(ReplyCode.TooLarge, "those before it in the batch have taken all the time or room there is"));
            batch.Add(result, world.Database.Asked - asked);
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

