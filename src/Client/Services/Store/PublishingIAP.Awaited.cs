namespace Ridar;

public sealed partial class PublishingIAP
{
    /// <summary>How a purchase went.</summary>
    /// <param name="Reply">The server's reply, when it was credited: "payout" is what it gave at once.</param>
    /// <param name="Record">For the statistics.</param>
    /// <param name="WhyNot">What the player should be told; nothing when all went well, or when they have chosen so.</param>
    public sealed record Outcome(ServerRequest? Reply = null, Map? Record = null, string WhyNot = "");

    /// <summary>The same as <see cref="Purchase"/>, for who awaits the end.</summary>
    public static Task<Outcome> Buy(int typeId, Map? purchaseData = null, Dictionary<string, string>? processData = null)
    {
        var buyer = new Buyer();
        Purchase(typeId, buyer, purchaseData, processData);
        return buyer.Ended.Task;
    }

    sealed class Buyer : IIAPDelegate
    {
        const string NotReady = "The store isn't ready. Please try again in a moment.", NotSold = "The store doesn't have this right now.",
            Failed = "The purchase didn't go through. Please try again.";

        bool _isPaid;

        public TaskCompletionSource<Outcome> Ended { get; } = new();

        public void onFailedToInitialize() => No(NotReady);
        public void onInvalidProduct() => No(NotSold);
        public void onNotInitialized() => No(NotReady);
        public void onProductNotAvailable() => No(NotSold);
        public void onTransactionFailed(string reason) => No(reason.Length == 0 ? "" : Failed);
        public void onTranscationAlreadyInProgress() => No("Your last purchase isn't finished yet.");
        public void onTransactionPending() => No("Once you've paid, you'll get it the next time you start the game.");
        public void onServerSuccess(ServerRequest reply, Map purchase) => Ended.SetResult(new(reply, purchase));
        public void onTranscationSuccess() => _isPaid = true;
        public void onServerFailed(ServerRequest reply) =>
            No(_isPaid ? "You've paid for it. You'll get it the next time you start the game." : reply.code switch
            {
                ReplyCode.DoneBefore => "You've ordered this already. Once you've paid, you'll get it the next time you start the game.",
                ReplyCode.Refused => "This offer is over.",
                _ => Failed,
            });

        void No(string whyNot) => Ended.SetResult(new(WhyNot: whyNot));
    }
}
