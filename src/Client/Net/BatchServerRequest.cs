/*
 * Collects commands through add, posts them as one form through run and deals out the single reply
 * in done. The first run freezes the form, so add throws from then on and a later run posts the
 * same data. When a reply is accepted, each member gets its own result and its Before, then the
 * shared instructions are processed or queued, then each member's After runs.
 */
namespace Ridar;

/// <summary>Several queued commands in one post, with one reply that has a result for each and one list of instructions for all.</summary>
public sealed class BatchServerRequest(List<ServerRequest>? batch) : IServerRequest
{
    /// <summary>
    /// A list passed in is kept, not copied, so add also grows the caller's list.
    /// </summary>
    readonly List<ServerRequest> _batch = batch ?? [];
    readonly Dictionary<string, string> _data = [];

    public int runCount { get; private set; }

    public void add(ServerRequest s)
    {
        if (runCount > 0)
            throw new InvalidOperationException("Already ran the Batch, cannot add more");
        _batch.Add(s);
    }

    /// <summary>Posts the batch. A retry posts the very same form.</summary>
    public void run()
    {
        // The increment keeps the setup to the first run, so a retry repeats the same command id
        // and the active request count rises once.
        if (++runCount == 1)
        {
            ServerRequest.ActiveRequestsIncrement();
            // The names must go into the members' data before the next step serializes it.
            foreach (ServerRequest member in _batch)
                member.data[Envelope.Command] = member.method;
            _data[Envelope.Batches] = Json.Write(_batch.ConvertAll(member => member.data));
            _data[Envelope.CommandId] = Guid.NewGuid().ToString("N");
            ServerRequest.WriteEnvelope(_data, Envelope.Batch, VexmorAuthorityServer.Singleton.auth);
            Helpers.Log(RequestMaker.Describe(Config.ApiEndpoint, _data));
        }
        RequestMaker.Request(Config.ApiEndpoint, _data, null, done, () => ServerRequest.DispatchSocketError(run, this));
    }

    void done(string body, Map reply)
    {
        // Starts true, so if Accept throws, the After actions still run.
        bool goesOn = true;
        try
        {
            goesOn = ServerRequest.Accept(body, reply, _batch);
            if (goesOn)
            {
                Each(reply, static member => member.Before());
                if (ServerRequest.ProcessResponsesPaused)
                    ServerRequest.ProcessResponsesQueue(reply);
                else
                    ServerRequest.ProcessResponse(reply);
            }
        }
        catch (Exception error)
        {
            ServerRequest.Unreadable(error);
        }
        if (goesOn)
            Each(reply, static member => member.After());
        ServerRequest.ActiveRequestsDescrement();
        ServerRequest.EndBatchRequest();
    }

    /// <summary>Gives each member its own result and runs one of its actions.</summary>
    void Each(Map reply, Action<ServerRequest> action)
    {
        var results = reply.GetValueOrDefault(Envelope.Batches) as List<object?>;
        for (int i = 0; i < _batch.Count; i++)
        {
            // With three members and two results, the third gets null; a missing list gives null
            // to all, because comparing with a null count is false.
            _batch[i].setParsed(i < results?.Count ? results[i] as Map : null);
            action(_batch[i]);
        }
    }
}
