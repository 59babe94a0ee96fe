namespace Ridar;

/// <summary>Shows what baskets hold that are full.</summary>
sealed class CheckTindrelBaskets : PlayerStep
{
    public override string Name => "checkTindrelBasketsAvailable";
    public override bool IsDue => Full.Any();
    public override string News => Values.Text(Held);

    static IEnumerable<ExchangeNode> Full => Exchanges.GetRootNodes(Constants.ExchangeIds.PaviloQuorventTindrelBoxes).Where(static basket => basket.isClaimable());

    /// <summary>What each is paid with, as much of it as the player has.</summary>
    static List<object?> Held => [.. Full.Select(static basket => basket.getCost().tokens.OfType<VexmorMLLeafCell>().First()).Select(static cell => new Map
    {
        ["type"] = "cell", ["rowSet"] = cell.rowSet, ["rowKey"] = cell.rowKey, ["column"] = cell.column, ["operator"] = ">=",
        ["target"] = Game.Me!.getRowSet(cell.rowSet).getOrCreate(cell.rowKey).getInt(cell.column),
    })];

    public override Task Run() => ModalItemsReceived.Make(VexmorML.Make(Held));
}
