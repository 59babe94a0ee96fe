namespace Ridar;

public sealed partial class PublishingIAP
{
    /// <summary>How a purchase went.</summary>
    /// <param name="Reply">The server's reply, when it was credited: "payout" is what it gave at once.</param>
    /// <param name="Record">For the statistics.</param>
    /// <param name="IsPaid">The store has sold it. What the server hasn't credited comes at the next start.</param>
    /// <param name="IsOver">The server doesn't sell it to the player any more. The store was never asked.</param>
    public sealed record Outcome(ServerRequest? Reply = null, Map? Record = null, bool IsPaid = false, bool IsOver = false)
    {
        /// <summary>What the player should be told; nothing when all went well, or when they have chosen so.</summary>
        public string WhyNot => Reply != null ? "" : IsPaid ? "You've paid for it. You'll get it the next time you start the game." : IsOver ? "This offer is over." : "";
    }

    /// <summary>The same as <see cref="Purchase"/>, for who awaits the end.</summary>
    public static Task<Outcome> Buy(int typeId, Map? purchaseData = null, Dictionary<string, string>? processData = null)
    {
        var buyer = new Buyer();
        Purchase(typeId, buyer, purchaseData, processData);
        return buyer.Ended.Task;
    }

    sealed class Buyer : IIAPDelegate
    {
        static readonly Outcome _failed = new();
        bool _isPaid;

        public TaskCompletionSource<Outcome> Ended { get; } = new();

        public void onFailedToInitialize() => Ended.SetResult(_failed);
        public void onInvalidProduct() => Ended.SetResult(_failed);
        public void onNotInitialized() => Ended.SetResult(_failed);
        public void onProductNotAvailable() => Ended.SetResult(_failed);
        public void onTransactionFailed(string reason) => Ended.SetResult(_failed);
        public void onTranscationAlreadyInProgress() => Ended.SetResult(_failed);
        public void onTransactionPending() => Ended.SetResult(_failed);
        public void onServerSuccess(ServerRequest reply, Map purchase) => Ended.SetResult(new(reply, purchase, true));
        public void onTranscationSuccess() => _isPaid = true;
        public void onServerFailed(ServerRequest reply) => Ended.SetResult(new(IsPaid: _isPaid, IsOver: !_isPaid && reply.code == ReplyCode.Refused));
    }
}
