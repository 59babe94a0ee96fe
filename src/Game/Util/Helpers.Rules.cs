namespace Ridar;

public static partial class Helpers
{
    /// <summary>A payout of one thing: the amount in a row of the player.</summary>
    public static VexmorMLNode CreatePayoutVXM(string rowSet, int rowKey, string oper, int target) => VexmorML.Make(new List<object?>
    {
        new Map { ["type"] = "cell", ["rowSet"] = rowSet, ["rowKey"] = Values.Text(rowKey), ["column"] = "amount", ["operator"] = oper, ["target"] = Values.Text(target) },
    });
}
