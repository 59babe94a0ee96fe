namespace Ridar;

/// <summary>The store's own way to rate a game without leaving it. It doesn't tell what the player has done there.</summary>
public interface IReviewService
{
    public enum ReviewErrorCode { NoError = 0, ErrorRequestingFlow = 1, ErrorLaunchingFlow = 2, Cancelled = 3 }

    /// <summary>Gets ready to ask. The store may decide that this is no time for it.</summary>
    Task<ReviewErrorCode> RequestReviewFlow();

    /// <summary>Ends when the player is back in the game.</summary>
    Task<ReviewErrorCode> LaunchReviewFlow();
}
