/*
 * Pays a club member the farm's next payout, grown as for an hourly harvest, and then marks it as
 * taken so that a second request is refused.
 */
namespace GameServer;

/// <summary>One harvest more, once, for who has joined the club.</summary>
sealed class RizudAvevHourlyFarm : Command
{
    const string Taken = "rizud_avev_harvest";

    protected override void Run()
    {
        if (Me.Personal.Int("joined_rizud_avev") != 1 || Me.Personal.Int(Taken) == 1)
            Refuse("the player is not in the club, or has had it");
        IDesignRow farm = Rules.Row("payouts_timed", HourlyFarm.Payout);
        VexmorMLNode payout = TimedPayout.Next(Rules, farm, Rules.Wrap(Me["payouts_timed"][farm.Id]))!.Rule("payout_ml", Rules);
        // Grow is called without Prepare, so this harvest isn't added to the count of harvests.
        HourlyFarm.Grow(payout, Call);
        Reply["paid"] = Pay(payout);
        Me.Personal[Taken] = 1;
    }
}
