namespace Ridar;

/// <summary>Pictures of events that were complete when the player left, also when their rooms have closed since.</summary>
sealed class CheckEventPuzzles : PlayerStep
{
    public override string Name => "checkEventPuzzles";
    public override string After => "checkEpisodeComplete";

    /// <summary>The picture's, its prize, and a new rank.</summary>
    public override int Windows => 3;
    public override bool IsDue => Complete.Any();

    static IEnumerable<ExchangeNode> Complete => Exchanges.GetRootNodes(Constants.ExchangeIds.EventBingoGroups)
        .Where(static group => EventPuzzles.Current(group)?.isClaimable() == true);

    public override async Task Run()
    {
        foreach (ExchangeNode group in Complete.ToList())
            await ModalEventPuzzleComplete.Make(group);
    }
}
