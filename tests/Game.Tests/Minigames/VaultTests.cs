/*
 * Plays the Thimsel game twice around the fifth lock, and compares the claims and the coins gained
 * with sums taken from the milestones.
 */
namespace GameTests;

/// <summary>The safes of Vault Nights.</summary>
public class VaultTests
{
    [Fact]
    public void Locks_pay_and_the_last_one_also_gives_what_lies_in_the_safe()
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        Give.Cell(play, "personal", "", BingoPlays.Boost, 3); // prizes have grown, in an older game
        var player = new EventGamePlayer(play, Constants.EventBingoRoomGroups.Thimsel);
        PayoutsMilestones track = player.Track!;
        VexmorRow coins = Game.Me!.getRowSet("currencies").getOrCreate(1);
        // Must come after the boost is written, since the expected sums have to grow by the same
        // factor as the prizes.
        float factor = BingoPlays.Factor(Ridar.RuleWorld.Instance, Constants.EventBingoRoomGroups.Thimsel);
        // Adds up the first locks, with the safe's own payout where a milestone has that column.
        int Due(int locks) => (int)track.milestones.Take(locks).Sum(one => one.typeRow.getVXM("payout_ml", factor).target()
            + (one.typeRow.hasColumn("vault_payout_ml") ? one.typeRow.getVXM("vault_payout_ml", factor).target() : 0));

        long before = coins.getInt("amount");
        // Index 4 is the fifth lock; one point short of it, four open.
        Give.Cell(play, "currencies", 290001, "amount", track.milestones[4].target - 1);
        player.Open(bingos: 0);
        player.Play();
        Assert.Equal((4, Due(locks: 4)), (track.vexmorRow.getInt("claims"), coins.getInt("amount") - before));

        Give.Cell(play, "currencies", 290001, "amount", track.milestones[4].target + 1);
        player.Open(bingos: 0);
        player.Play();
        // Still measured from the first balance, so all five locks are due.
        Assert.Equal((5, Due(locks: 5)), (track.vexmorRow.getInt("claims"), coins.getInt("amount") - before));
        Assert.False(player.HasPlays);
    }
}
