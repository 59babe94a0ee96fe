namespace Ridar;

/// <summary>
/// On the root of each context: keeps the player's team in step with the server, which it also asks to look after ranks that are due.
/// </summary>
public sealed class AllianceSync : Component
{
    ServerRequest? _req;
    Action<ServerRequest>? _callback;
    int lastRequestTime, _lastAllianceId;
    bool _isAsking, _wasConnected;

    static AllianceSync() => Statics.OnReset(static () => Current = null!);

    static VexmorRowSet Members => Game.Me!.alliance!.getRowSet("members");

    static List<TypeRow> Ranks => [.. TypeSelect.Select("alliance_ranks")!.rows.OrderByDescending(static rank => rank.id)];

    /// <summary>The one of the present context.</summary>
    public static AllianceSync Current { get; private set; } = null!;

    protected override void OnCreate()
    {
        Current = this;
        _wasConnected = SocketManager.ConnectionState == SocketManager.ConnectionStateType.Connected;
        SocketManager.OnConnectionStateChanged += Returned;
    }

    protected override void OnDestroy() => SocketManager.OnConnectionStateChanged -= Returned;

    /// <summary>Nobody tells of what others did while the connection was broken.</summary>
    void Returned(SocketManager.ConnectionStateType connection)
    {
        if (connection != SocketManager.ConnectionStateType.Connected)
            return;
        if (_wasConnected && Game.Me?.alliance != null)
            TeamMessage.Look();
        _wasConnected = true;
    }

    protected override void Start()
    {
        if (Game.Me?.alliance != null)
            maintain(null);
    }

    /// <summary>The server decides who is affected; here it is only seen whether asking is worth it.</summary>
    public async void maintain(Action? callback)
    {
        foreach (Func<ServerBase.ServerCommand?> step in (Func<ServerBase.ServerCommand?>[])[Idle, Demotions, EmptyRanks, Promotions])
            if (Game.Me!.alliance != null && step() is { } command)
                await command;
        callback?.Invoke();
    }

    static ServerBase.ServerCommand? Idle()
    {
        List<string> idle = [.. Members
            .Where(static member => RankOf(member) is { } rank && Of(rank, "idle_kick") is > 0 and var most && ServerTime.Now > member.getInt("last_active") + most)
            .Select(static member => member.getString("userid"))];
        return idle.Count > 0 ? new ServerBase.AlliancesKickAuto(idle) : null;
    }

    static ServerBase.ServerCommand? Demotions() =>
        Ranks.Exists(static rank => Of(rank, "idle_demote") is >= 0 and var most &&
            Members.Any(member => member.getInt("rank") == rank.id && ServerTime.Now - member.getInt("last_active") > most))
            ? new ServerBase.AlliancesIdleDemote() : null;

    static ServerBase.ServerCommand? EmptyRanks() =>
        Ranks.Exists(static rank => Of(rank, "min_count") is > 0 and var fewest &&
            Members.Count(member => member.getInt("rank") == rank.id) < fewest && Members.Any(member => member.getInt("rank") < rank.id))
            ? new ServerBase.AlliancesFillMinRanks() : null;

    static ServerBase.ServerCommand? Promotions() =>
        Members.Any(static member => RankOf(member) is { } rank && Of(rank, "auto_promote") is > 0 and var time &&
            ServerTime.Now > member.getInt("rank_time") + time && TypeSelect.Select("alliance_ranks", rank.id + 1) != null)
            ? new ServerBase.AlliancesTimedAutoPromote() : null;

    static TypeRow? RankOf(VexmorRow member) => TypeSelect.Select("alliance_ranks", member.getInt("rank"));

    static int Of(TypeRow rank, string column) => rank.hasColumn(column) ? rank.getInt(column) : 0;

    /// <summary>The answer to a sync of the team, which may be some seconds old. Everybody who asks gets it.</summary>
    public void getSyncRequest(Action<ServerRequest> callback)
    {
        int team = Game.Me!.getInt("alliance");
        if (team == _lastAllianceId && _req != null && !_isAsking && ServerTime.Now - lastRequestTime < Helpers.settingInt("alliance_Sync_cooldown", 60))
        {
            callback(_req);
            return;
        }
        _callback += callback;
        if (_isAsking && team == _lastAllianceId)
            return;
        (_lastAllianceId, _isAsking) = (team, true);
        _ = new ServerBase.AlliancesSync(reply =>
        {
            if (team != _lastAllianceId)
                return; // the player has another team by now, whose answer is on its way
            (_req, lastRequestTime, _isAsking) = (reply.wasSuccessful ? reply : null, ServerTime.Now, false);
            Action<ServerRequest>? waiting = _callback;
            _callback = null;
            waiting?.Invoke(reply);
        });
    }
}
