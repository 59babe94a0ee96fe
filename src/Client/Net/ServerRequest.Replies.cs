namespace Ridar;

public sealed partial class ServerRequest
{
    static readonly Queue<Map> _ProcessReponsesQueue = [];

    /// <summary>How many pauses of the handling of replies are held.</summary>
    public static int ProcessReposonsePauseCount { get; private set; }

    public static bool ProcessResponsesPaused => ProcessReposonsePauseCount > 0;

    void done(string body, Map reply)
    {
        bool gate = VexmorAuthority.SEND_EVENTS;
        VexmorAuthority.SEND_EVENTS = _sendVexmorEvents;
        raw = body;
        parsed = reply;
        bool goesOn = true;
        try
        {
            goesOn = Accept(body, reply, [this]);
            if (goesOn && _process)
                if (ProcessResponsesPaused)
                    ProcessResponsesQueue(reply);
                else
                {
                    Before();
                    ProcessResponse(reply);
                }
        }
        catch (Exception error)
        {
            Unreadable(error);
        }
        VexmorAuthority.SEND_EVENTS = gate;
        if (goesOn)
            After();
        if (_sendBehaviour == SendBehaviour.InQueue)
            EndBatchRequest();
        ActiveRequestsDescrement();
    }

    /// <summary>The markers that stop the game, and the clock. False when the requests end here, without their actions.</summary>
    internal static bool Accept(string body, Map reply, List<ServerRequest> asked)
    {
        if (Helpers.IsVerbose)
            Helpers.Log(RequestMaker.Mask(body.Length > 6000 ? body[..6000] : body));
        if (reply.ContainsKey("old_version"))
        {
            DispatchOldVersion();
            return false;
        }
        if (reply.TryGetValue("user_banned", out object? until))
        {
            _refused.AddRange(asked);
            DispatchUserBanned(Values.Text(reply.GetValueOrDefault("ban_reason")), Values.IntOrZero(until));
            return false;
        }
        if (reply.TryGetValue("time", out object? time) && Values.TryLong(time, out long now))
            ServerTime.set(now);
        return true;
    }

    internal static void Unreadable(Exception error) => Log.Error(error, "Error parsing server response");

    /// <summary>
    /// Applies what the server tells about the player's data. An instruction that can't be applied is reported and passed
    /// over, so that one bad row doesn't cost the others.
    /// </summary>
    public static void ProcessResponse(Map response)
    {
        long number = Values.TryLong(response.GetValueOrDefault("order"), out long order) ? order : 0;
        RowSetPurger? purger = response.GetValueOrDefault("rowSets") is List<object?> targets ? new(targets, number) : null;
        bool whole = true;
        foreach (object? instruction in response.GetValueOrDefault("ins") as List<object?> ?? [])
            try
            {
                Apply((Map)instruction!, number);
            }
            catch (Exception error)
            {
                whole = false;
                Log.Error(error, $"Instruction {RequestMaker.Mask(Json.Write(instruction))}");
            }
        // A row that could not be applied would look like one that the server no longer has.
        if (whole)
            purger?.purge();
        else
            purger?.release();
    }

    static void Apply(Map instruction, long reply)
    {
        VexmorAuthority server = VexmorAuthorityServer.Singleton;
        switch (Values.Text(instruction["0"]))
        {
            case "update" or "delete" when !TryTake((Map)instruction["meta"]!): break;
            case "update": server.update((Map)instruction["meta"]!, instruction["data"] as Map); break;
            case "delete": server.delete((Map)instruction["meta"]!); break;
            case "ObjDef": server.addDef((string)instruction["object"]!, (Map)instruction["rowSets"]!); break;
            case "DeviceObjDef": VexmorAuthorityDevice.Singleton.addDef((string)instruction["object"]!, (Map)instruction["rowSets"]!); break;
            case "TypeSet":
                string table = (string)instruction["table"]!;
                TypeSelect.Singleton.register(table, new(table, instruction["data"] as Map, ""));
                break;
            case "TypeAppend": TypeSelect.Singleton.append((string)instruction["table"]!, instruction["data"] as Map); break;
            case var unknown: Log.Warning($"Instruction unknown {unknown}"); break;
        }

        bool TryTake(Map row) =>
            ReplyOrder.TryTake(reply, (string)row["object"]!, Values.Text(row["object_id"]), (string)row["row_set"]!, Values.Text(row["key"]));
    }

    /// <summary>
    /// Keeps replies back until the returned action is called, or so many seconds have passed when that is above 0.
    /// </summary>
    public static Action ProcessResponsesPause(float autoRelease)
    {
        ProcessReposonsePauseCount++;
        return Release.Once(ProcessResponsesResume, autoRelease);
    }

    public static void ProcessResponsesResume()
    {
        if (--ProcessReposonsePauseCount < 0)
        {
            ProcessReposonsePauseCount = 0;
            Log.Error("Pause Less than 0.  This should NEVER happen!");
        }
        while (!ProcessResponsesPaused && _ProcessReponsesQueue.TryDequeue(out Map? reply))
            ProcessResponse(reply);
    }

    public static void ProcessResponsesQueue(Map parsed) => _ProcessReponsesQueue.Enqueue(parsed);

    /// <summary>
    /// Row sets that a reply sends whole: rows that it doesn't send again are gone on the server, and are deleted here.
    /// </summary>
    sealed class RowSetPurger
    {
        readonly List<VexmorRow> _rows = [];

        public RowSetPurger(List<object?> targets, long reply)
        {
            foreach (object? target in targets)
                try
                {
                    var parts = (List<object?>)target!;
                    (string type, string id, string name) = (Values.Text(parts[0]), Values.Text(parts[1]), Values.Text(parts[2]));
                    VexmorRowSet rowSet = VexmorAuthorityServer.Singleton.get(id, type).getRowSet(name);
                    if (ReplyOrder.TryTake(reply, type, id, name))
                        _rows.AddRange(rowSet.Where(row => ReplyOrder.TryTake(reply, type, id, name, row.storedKey)));
                }
                catch (Exception error)
                {
                    Log.Error(error, $"Row set to resync {Json.Write(target)}");
                }
            foreach (VexmorRow row in _rows)
                row.purgeTaget = true;
        }

        public void purge()
        {
            foreach (VexmorRow row in _rows)
                if (row.purgeTaget && row.isTold)
                    row.rowSet.delete(row);
                else if (row.purgeTaget)
                    row.rowSet.create(null, row.storedKey!); // stays for those who listen to it
        }

        public void release()
        {
            foreach (VexmorRow row in _rows)
                row.purgeTaget = false;
        }
    }
}
