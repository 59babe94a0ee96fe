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

    public string Answer(Post post)
    {
        string name = post[Envelope.Command];
        long? player = null;
        try
        {
            Check(post);
            lock (world.Gate)
            {
                player = world.Accounts.Player(post[Envelope.Auth]);
                if (player is { } id)
                    world.Accounts.CheckBan(id);
                string reply = WithTime(world.Database.Whole(() => Once(name, player, post)));
                world.Database.Count(post.Fields.Values.Sum(static field => field.Length) + reply.Length);
                _leftovers.Look(world.Now);
                return reply;
            }
        }
        catch (Refusal refusal)
        {
            return WithTime(Json.Write(Failure(name, Who(player), refusal)));
        }
    }

    /// <summary>Signs a player in. Nothing of it is kept for a retry, which would store keys: it signs in once more.</summary>
    public string SignIn(Post post)
    {
        try
        {
            Check(post);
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
            return WithTime(Json.Write(reply));
        }
        catch (Refusal refusal)
        {
            return WithTime(Json.Write(Failure("Sign-in", "somebody", refusal)));
        }
    }

    void Check(Post post)
    {
        if (world.Options.Signature.Of(post.Fields) != post[Envelope.Signature])
            throw new Refusal(ReplyCode.WrongSignature, "the signature is wrong");
        if (world.House.OldestGame is { } oldest && Version.TryParse(post[Envelope.Version], out Version? client) && client < oldest)
            throw new Refusal(ReplyCode.OldVersion, $"the game is older than {oldest}", new() { ["old_version"] = 1 });
    }

    /// <summary>The clock goes first into every reply, a stored one too.</summary>
    string WithTime(string reply) => $"{{\"time\":{world.Now},{reply.AsSpan(1)}";

    string Once(string name, long? player, Post post)
    {
        Changes changes = new(world, Values.Text(player));
        string id = post[Envelope.CommandId];
        if (id.Length > Bounds.LongestId)
            throw new Refusal(ReplyCode.BadRequest, $"its id has {id.Length} letters");
        if (player != null && id.Length > 0 && _replies.Find(player.Value, id) is { } known)
            return Json.Write(changes.Again(known, new Call(world, player, post, changes).Get));

        Map reply = name == Envelope.Batch ? Each(player, post, changes) : One(name, player, post, changes);
        if (player != null && (post.Fields.ContainsKey(Envelope.Events) || post.Fields.ContainsKey(Envelope.Stats)))
        {
            Call beside = new(world, player, post, changes);
            ClientReports.Keep(beside);
            beside.Save();
        }
        changes.WriteTo(reply);
        if (player != null && id.Length > 0 && changes.Any && world.Accounts.Exists(Values.Text(player)))
            _replies.Keep(player.Value, id, changes.Stored(reply), world.Now);
        return Json.Write(reply);
    }

    Map Each(long? player, Post post, Changes changes)
    {
        List<object?> results = [], members = Json.ParseList(post[Envelope.Batches]) ?? throw new Refusal(ReplyCode.BadRequest, "the batch is no list");
        if (members.Count > Envelope.MostInBatch)
            throw new Refusal(ReplyCode.TooLarge, $"the batch has {members.Count} commands, and {Envelope.MostInBatch} are the most");
        long asked = world.Database.Asked, letters = 0;
        foreach (object? member in members)
        {
            Post inner = new((member as Map ?? []).ToDictionary(field => field.Key, field => Values.Text(field.Value)));
            string name = inner[Envelope.Command];
            Map result = letters <= Bounds.LongestAnswer && world.Database.Asked - asked <= Bounds.MostAsked ? One(name, player, inner, changes)
                : Failure(name, Who(player), new(ReplyCode.TooLarge, "those before it in the batch have taken all the time or room there is"));
            letters += Json.Write(result).Length;
            results.Add(result);
            if (!world.Accounts.Exists(Values.Text(player)))
                player = null; // has just been deleted
        }
        return new() { ["code"] = ReplyCode.Success, [Envelope.Batches] = results };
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

