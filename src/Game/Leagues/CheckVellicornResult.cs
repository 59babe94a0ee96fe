/*
 * Refreshes the league in Prepare and shows its unclaimed results in Run. IsDue also holds while
 * the refresh is under way, since its outcome isn't known yet, and Run therefore waits for it
 * first.
 */
namespace Ridar;

/// <summary>A week of the league is over.</summary>
sealed class CheckVellicornResult : PlayerStep
{
    Task _refreshed = Task.CompletedTask;

    public override string Name => "checkVellicornResult";
    public override int Windows => 3;
    public override bool IsDue => !_refreshed.IsCompleted || Vellicorn.hasUnclaimedTournamentResults;

    public override void Prepare() => _refreshed = Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Vellicorn) ? Vellicorn.Refresh() : Task.CompletedTask;

    public override async Task Run()
    {
        await _refreshed;
        await Vellicorn.checkTournamentResults();
    }
}
