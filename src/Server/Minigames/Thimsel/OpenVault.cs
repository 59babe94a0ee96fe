namespace GameServer;

/// <summary>Whoever has filled the last lock of a vault also gets what lies in it.</summary>
sealed class OpenVault : MilestoneEffect
{
    const int Track = 19;

    public override void Apply(int track, int milestone)
    {
        if (track != Track || Design["payouts_event_games"][milestone]!["vault_payout_ml"] is not { } prize)
            return;
        List<object?> paid = Reply.GetValueOrDefault("thimsekPaid") as List<object?> ?? [];
        Reply["thimsekPaid"] = (List<object?>)[.. paid, .. Pay(Rule(prize, BingoPlays.Factor(Rules, Constants.EventBingoRoomGroups.Thimsel)))];
    }
}
