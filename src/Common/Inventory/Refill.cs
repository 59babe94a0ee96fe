namespace Common;

/// <summary>Currencies that refill by one every so many seconds, up to a limit.</summary>
public static class Refill
{
    /// <summary>Seconds until the next step, 0 when it is due; null for a currency that doesn't refill, or is full.</summary>
    public static int? TimeToNext(IRuleRow currency, int now) =>
        Int(currency, "sync_frequency") is > 0 and var seconds && Int(currency, "amount") < Int(currency, "sync_max")
            ? Math.Max(0, Int(currency, "sync_last") + seconds - now) : null;

    /// <summary>Brings a currency up to date. The wait begins when something of a full one was used.</summary>
    public static void Run(IRuleRow currency, int now)
    {
        if (TimeToNext(currency, now) != 0)
            return;
        int last = Int(currency, "sync_last"), seconds = Int(currency, "sync_frequency"), amount = Int(currency, "amount");
        bool wasFull = last == 0 || Int(currency, "sync_full") == 1;
        int steps = wasFull ? 0 : (now - last) / seconds, room = Int(currency, "sync_max") - amount;
        if (steps > 0)
            currency.Set("amount", (double)(amount + Math.Min(steps, room)));
        currency.Set("sync_full", steps >= room ? 1d : 0d);
        currency.Set("sync_last", (double)(wasFull || steps >= room ? now : last + steps * seconds));
    }

    static int Int(IRuleRow row, string column) => Values.IntOrZero(row.Value(column));
}
