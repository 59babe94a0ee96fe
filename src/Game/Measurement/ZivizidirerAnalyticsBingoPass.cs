/*
 * Reports the player's bingo pass to analytics whenever its type or premium flag differs from the
 * pair last sent. Changes in two row sets lead to the same handler, and initialize also runs it
 * once directly, so a pass that exists already is reported without waiting for a change.
 */
namespace Ridar;

/// <summary>The player's bingo pass: which one it is, and whether it was bought.</summary>
public sealed class ZivizidirerAnalyticsBingoPass : AbstractZivizidirerAnalyticsController
{
    (int Pass, bool IsBought) _last;

    public override void initialize()
    {
        _last = default;
        Watches.On("feature_unlocks", handleBingoPassRowUpdate);
        Watches.On("payouts_milestones", handleBingoPassRowUpdate);
        handleBingoPassRowUpdate();
    }

    void handleBingoPassRowUpdate()
    {
        VexmorRow feature = Game.Me!.getRowSet("feature_unlocks").getOrCreate(Constants.ExchangeNodeIds.FeatureUnlocks.BingoPass);
        // With no claim on the feature or no premium row, _last stays as it was, so the first
        // usable state is still compared with the older pair.
        if (feature.getInt("claims") == 0 || BingoPass.PremiumRow is not { } pass || (pass.getInt("type"), pass.getBool("premium_active")) is var now && now == _last)
            return;
        _last = now;
        AnalyticsManager.LogEvent("bingo_pass_update", new()
        {
            ["bingo_pass_id"] = now.Item1, ["pass_type_name"] = pass.type?.getString("name"), ["purchased"] = now.Item2, ["unlock_time"] = feature["last_claim_time"],
        });
    }
}
