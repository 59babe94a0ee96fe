namespace Ridar;

public sealed partial class PublishingIAP
{
    /// <summary>
    /// Hears how a purchase goes. Of those without a default one comes, once, and ends it; <see cref="onTranscationEnd"/> follows
    /// whatever has begun.
    /// </summary>
    public interface IIAPDelegate
    {
        void onFailedToInitialize();
        void onInvalidProduct();
        void onNotInitialized();
        void onProductNotAvailable();

        /// <summary>Nothing was paid.</summary>
        /// <param name="reason">Why the store couldn't sell; empty when the player has cancelled.</param>
        void onTransactionFailed(string reason);

        void onServerProcessingBegan() { }
        void onTranscationAlreadyInProgress();
        void onTranscationBegan() { }

        /// <summary>The store has sold it. The server has not credited it yet.</summary>
        void onTranscationSuccess() { }

        void onTranscationEnd() { }

        /// <summary>The payment comes later. What was bought is there at the start after that.</summary>
        void onTransactionPending();

        /// <summary>The server has credited the purchase: the reply has "payout" where it gave something at once.</summary>
        /// <param name="purchase">For records: "typeId", "order" and "receipt".</param>
        void onServerSuccess(ServerRequest reply, Map purchase);

        /// <summary>The server would not sell it, or has not credited it. What was paid for comes at the next start.</summary>
        void onServerFailed(ServerRequest reply);
    }
}
