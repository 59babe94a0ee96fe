namespace GameServer;

/// <summary>Remembers how much of what was collected the player has seen arriving.</summary>
sealed class PregameMilestonesSetConf : Command
{
    public const int Collected = Currencies.PregamePoints;

    protected override void Run()
    {
        Row mine = Me["currencies"][Collected];
        mine["amount_confirmed"] = Math.Clamp(Int("until"), mine.Int("amount_confirmed"), Math.Max(mine.Int("amount_confirmed"), mine.Int("amount")));
    }
}
