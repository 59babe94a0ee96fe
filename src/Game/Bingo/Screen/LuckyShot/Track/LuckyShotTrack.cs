namespace Ridar;

/// <summary>The track of prizes for lucky shots, which also opens the choice between the balls. Every few prizes there is a gumball token.</summary>
public static class LuckyShotTrack
{
    const int Id = 30, StandardToken = 54, BonusToken = 55;

    static Task<ServerRequest>? _claim;

    static LuckyShotTrack() => Statics.OnReset(static () => _claim = null);

    public static PayoutsMilestones? Milestones => TypeSelect.Select("payouts_milestones", Id) == null ? null : PayoutsMilestones.Get(Id);

    public static int EndTime => Milestones?.vexmorRow.getInt("end_time") ?? 0;

    public static bool IsLuckyShotMetaUnlocked() => Milestones?.reqML.canAfford() == true;

    public static bool IsGumball(VexmorML token) => token is VexmorMLLeafCell { rowSet: "currencies" } cell && Values.Int(cell.rowKey) is StandardToken or BonusToken;

    public static bool IsBonusGumball(VexmorML token) => IsGumball(token) && Values.Int(((VexmorMLLeafCell)token).rowKey) == BonusToken;

    /// <summary>The token that such a milestone gives; null for all others.</summary>
    public static VexmorML? Gumball(PayoutsMilestones.PayoutsMilestone milestone) => milestone.typeRow.getVXM("payout_ml").tokens.FirstOrDefault(IsGumball);

    /// <summary>Claims what is due. Whoever asks while that is under way gets the same reply.</summary>
    public static Task<ServerRequest> Claim() => _claim is { IsCompleted: false } ? _claim : _claim = Ask();

    static async Task<ServerRequest> Ask()
    {
        ServerRequest reply = await Milestones!.claim();
        if (reply.wasSuccessful)
            foreach (VexmorML token in Helpers.ServerRequestPayout(reply).tokens)
                if (IsGumball(token))
                    AnalyticsManager.LogEvent("earned_gumball");
        return reply;
    }
}
