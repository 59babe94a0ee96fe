/*
 * Keeps the daily piñata's progress as it stood when the round started; without a piñata, no value
 * is changed.
 */
namespace Ridar;

/// <summary>How far the player was with the piñata of the day.</summary>
public sealed class PinataBalances : BalancesBefore
{
    public float pinanataProgressBefore { get; private set; }
    public double pinanataProgressHumanBefore { get; private set; }
    public bool pinataReady { get; private set; }

    public override void cacheStartGame()
    {
        if (Helpers.findPinata()?.getVXM("req_ml") is not { } cards)
            return;
        // Readiness asks for the whole requirement, the progress below for its first token.
        pinataReady = cards.canAfford();
        if (cards.tokens is [var first, ..])
            (pinanataProgressBefore, pinanataProgressHumanBefore) = (first.progressPercentHuman(), first.progressHuman());
    }
}
