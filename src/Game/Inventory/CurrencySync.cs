using System.Collections;

namespace Ridar;

/// <summary>Asks the server to refill currencies when a step is due. It looks at least once a minute, and asks at most every ten seconds.</summary>
public sealed class CurrencySync : Component
{
    const int LongestWait = 60, ShortestInterval = 10;

    Routine? _timer;
    bool _syncing;
    int _lastSync;

    public void tick()
    {
        if (!Exists(this))
            return;
        int wait = timeToNext();
        if (wait == 0)
        {
            sendSync();
            return;
        }
        _timer?.Stop();
        _timer = Run(Later(wait == -1 ? LongestWait : Math.Min(wait, LongestWait), tick));
    }

    /// <summary>Seconds until anything refills; -1 when nothing does.</summary>
    public int timeToNext()
    {
        int next = -1;
        foreach (VexmorRow currency in Game.Me!.getRowSet("currencies"))
            if (Refill.TimeToNext(currency, ServerTime.Now) is { } wait && (next == -1 || wait < next))
                next = wait;
        return next;
    }

    /// <summary>The same of one currency; 0 also when it doesn't refill.</summary>
    public int timeToNext(int currencyId) => Game.Me!.getRowSet("currencies").get(currencyId) is { } currency ? Refill.TimeToNext(currency, ServerTime.Now) ?? 0 : 0;

    public void sendSync()
    {
        if (_syncing)
            return;
        _syncing = true;
        if (_lastSync > ServerTime.Now - ShortestInterval)
            Run(Later(ShortestInterval, Send));
        else
            Send();
    }

    public void afterSync(ServerRequest request)
    {
        _syncing = false;
        tick();
    }

    protected override void Start() => tick();

    void Send()
    {
        _lastSync = ServerTime.Now;
        _ = new ServerBase.CurrencySync(afterSync);
    }

    /// <summary>Ends with the screen that it is for.</summary>
    static IEnumerator Later(float seconds, Action then)
    {
        yield return Wait.Seconds(seconds);
        then();
    }
}
