namespace GameServer;

/// <summary>Tells players who go from round to round what waits for them elsewhere, one thing in half an hour.</summary>
sealed class PushAfterRound : RoundEffect
{
    const int Pause = 1800;
    const string Sent = "pushes_sent";

    public override void After(RoundReport report)
    {
        if (!Push.Wants(Me) || Me[Sent].Any(sent => sent.Int("time") > Now - Pause))
            return;
        if (Design["push_messages"].FirstOrDefault(IsDue) is not { } message)
            return;
        Me[Sent][message.Id]["time"] = Now;
        Push.Send(Call, Me.Id, message.Id);
    }

    /// <summary>Those without a time between two of them are sent by others.</summary>
    bool IsDue(DesignRow message) => message.Int("every") is > 0 and var every &&
        (Me[Sent].Find(message.Id) is not { } last || Now - last.Int("time") >= every) && Rule(message["req_ml"]).canAfford();
}
