namespace Ridar;

/// <summary>Stands in for a store that the game can be rated in.</summary>
public sealed class TrialReviews : IReviewService
{
    public Task<IReviewService.ReviewErrorCode> RequestReviewFlow() => Task.FromResult(IReviewService.ReviewErrorCode.NoError);

    public async Task<IReviewService.ReviewErrorCode> LaunchReviewFlow() =>
        await ModalInPlaceOf.Ask(new("Standing in for {0}", new StringLocalized("a store")), new("Do you like Ridar?"),
            new("Nobody else sees your answer."), new("Rate"), new("Back")) == 0
            ? IReviewService.ReviewErrorCode.NoError : IReviewService.ReviewErrorCode.Cancelled;
}
