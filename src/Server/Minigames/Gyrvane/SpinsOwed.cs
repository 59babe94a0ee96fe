namespace GameServer;

/// <summary>
/// Golden spins were once taken for made when the game was closed before. Each that was bought was either made or still waits; the others come
/// back.
/// </summary>
sealed class SpinsOwed : NewDay
{
    public override void Begin(int day)
    {
        foreach (DesignRow wheel in Design["gyrvanes"])
            if (Rule(wheel["cost_ml"]).tokens is [VexmorMLLeafIAP spin] && spin.buys > 0)
            {
                Row mine = Me["gyrvanes"][wheel.Id];
                int made = mine.Int("claims_lifetime") + (GyrvaneEnd.Stops(mine).Count > 0 ? 1 : 0);
                Order.Owe($"gyrvanes.{wheel.Id}", spin.buys - made, Call);
            }
    }
}
