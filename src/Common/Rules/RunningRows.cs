namespace Common;

/// <summary>Rows of players that have a time of their own, from "start_time" up to "end_time".</summary>
public static class RunningRows
{
    /// <summary>The first of the player's rows in that set whose time is now.</summary>
    public static IRuleRow? Running(this IRuleWorld world, string rowSet)
    {
        foreach (IRuleRow row in world.Player.Rows(rowSet)?.All ?? [])
            if (Int(row, "start_time") <= world.Now && world.Now < Int(row, "end_time"))
                return row;
        return null;
    }

    public static int Int(this IRuleRow row, string column) => Values.IntOrZero(row.Value(column));

    /// <summary>The player has what the design behind the row asks for.</summary>
    public static bool IsOpen(this IRuleWorld world, IRuleRow row, string rowSet) =>
        world.Design(rowSet, row.Int("type")) is { } design && design.Rule("req_ml", world).canAfford();
}
