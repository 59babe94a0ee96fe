namespace GameServer;

/// <summary>Hangs up the next piñata of the day.</summary>
class PinataStart : Command
{
    protected override void Run()
    {
        int id = Int("pinataId");
        if (DailyPinata.Next(Rules)?.Id != id)
            Refuse("it is not its turn");
        Hang(Me["pinatas"][id], Rules);
    }

    /// <summary>What an unopened one was filled with stays in it.</summary>
    internal static void Hang(Row pinata, RuleWorld rules)
    {
        if (pinata.Int("claims") > 0)
            (pinata["claims"], pinata["cards"], pinata["last_confirmed"]) = (0, 0, 0);
        pinata["activate_day"] = DailyPinata.Today(rules);
        pinata["expire_time"] = DailyPinata.EndOfDay(rules) + rules.Setting("daily_pinata_grace_period", 0);
    }
}
