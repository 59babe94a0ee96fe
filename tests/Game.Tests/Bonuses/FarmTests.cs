/*
 * Checks what a harvest of the hourly farm consists of and that it is paid once, whether it is
 * claimed in the window, after an advertisement or as a club reward. Each test starts a Play,
 * makes the layers before it opens a window, and compares the coins with a count taken earlier.
 * With no league or pass planted a harvest is 44, a base of 40 and 4 for the league.
 */
namespace GameTests;

public class FarmTests
{
    /// <summary>
    /// Read anew at each use, so a test must copy it into a local before the claim to have
    /// something to compare with.
    /// </summary>
    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");

    /// <summary>
    /// The path has to lead to an object that carries a Text; if either is missing, the test ends
    /// with a null reference.
    /// </summary>
    static string Text(MonoModal modal, string path) => modal.Object.Find(path)!.Get<Text>()!.Value;

    [Theory]
    [InlineData(0, 0, "40", "4", "0")]
    [InlineData(3, 0, "40", "14", "0")]
    [InlineData(2, 2_000_000_000, "40", "8", "20")]
    [InlineData(2, 1_000_000_000, "40", "8", "0")]
    public void A_harvest_is_the_sum_of_what_is_shown(int league, int passUntil, string basis, string more, string pass)
    {
        using var play = new Play(Design.With(("new_player", string.Join('\n',
            Design.Row(90, "users", "", $$"""{"tournament_1_league": {{league}}}"""),
            Design.Row(91, "payouts_milestones", "3", $$"""{"premium_active": 1, "end_time": {{passUntil}}}""")))));
        play.MakeLayers();
        ModalHourlyFarm.Make();
        play.Host.Run(2);
        MonoModal shown = MonoModal.OpenModals[0];
        // The farm window gives the league part as a percentage of the base, the claim window as
        // an amount. For league 3 that is 100 * 14 / 40 = 35%, for league 2 it is 20%.
        Assert.Equal((basis, $"{100 * int.Parse(more) / int.Parse(basis)}%"),
            (Text(shown, "farm/panel/paper/base/amount"), Text(shown, "farm/panel/paper/league/amount")));
        MonoModal.CloseAll();
        int before = Coins;
        ModalFarmClaim.Make(false);
        var claim = (ModalFarmClaim)MonoModal.OpenModals[^1];
        play.Host.Run(4);
        // The pass adds 20 while its end_time lies ahead, as 2,000,000,000 does, and 0 once it has
        // gone by. League 2 with a running pass then makes 40 + 8 + 20 = 68.
        Assert.Equal([basis, more, pass], [Text(claim, "lines/base/amount"), Text(claim, "lines/league/amount"), Text(claim, "lines/pass/amount")]);
        play.Host.Tap(claim.Object.Find("area/claim")!);
        play.Host.Until(() => !Exists(claim));
        Assert.Equal(before + int.Parse(basis) + int.Parse(more) + int.Parse(pass), Coins);
    }

    /// <summary>The reply is lost, the window is closed early, and somebody else has already taken the next harvest.</summary>
    [Fact]
    public void The_farm_pays_once_an_hour()
    {
        int lost = 0;
        // The counter goes up only for PayoutsTimedClaim, because && stops at any other command.
        // The first such reply becomes null, and later ones pass unchanged.
        using var play = new Play(options => options with { AlterReply = (command, reply) => command == "PayoutsTimedClaim" && lost++ == 0 ? null : reply });
        play.MakeLayers();
        int before = Coins;
        ModalHourlyFarm.Make();
        var farm = (ModalHourlyFarm)MonoModal.OpenModals[0];
        play.Host.Run(2);
        farm.Object.Find("farm/claim")!.Get<ModalHourlyFarmClaimAreaBag>()!.tapClaim();
        // Closes the claim window while its payment is still open, so the coins have to arrive
        // without it.
        MonoModal.OpenModals[1].processBackInput();
        play.Host.Until(() => Coins != before);
        play.Host.Run(1);
        // The first 11 characters are exactly "Ripe in 59m"; the cut drops what follows, which
        // would depend on how long the wait took.
        Assert.Equal((before + 44, "Ripe in 59m"), (Coins, Text(farm, "farm/claim/StateCooldown/time")[..11]));
        Assert.False(MonoShared.AreUpdatesPaused);

        // One second more than an hour, so that the field is ripe again.
        play.Host.Step(3601);
        play.Host.Run(0.1f);
        // Takes the second harvest past the window, which does not learn of it. Its own claim,
        // triggered next, must end in a message, and the coins stop at two harvests, 2 * 44 = 88.
        play.Ask(done => PayoutsTimed.Get(3).claim(onAfterProcess: _ => done()));
        farm.Object.Find("farm/claim")!.Get<ModalHourlyFarmClaimAreaBag>()!.triggerAdWatched();
        play.Host.Until(() => MonoModal.OpenModals is [_, ModalMessage]);
        Assert.Equal(before + 88, Coins);
    }

    [Fact]
    public void An_advertisement_ripens_the_field()
    {
        using var play = new Play(Design.With(("new_player", Design.Row(90, "payouts_timed", "3", """{"last_claim_time": 1900000000}"""))));
        play.MakeLayers();
        AdPlayer.Initialize();
        int before = Coins;
        ModalHourlyFarm.Make();
        var farm = (ModalHourlyFarm)MonoModal.OpenModals[0];
        play.Host.Run(2);
        play.Host.Tap(farm.Object.Find("farm/claim/StateVideoAdAvailable/watch")!);
        play.Host.Until(static () => MonoModal.OpenModals[^1] is ModalInPlaceOf);
        play.Host.Run(7);
        play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("panel/paper/buttons/first")!);
        play.Host.Until(static () => MonoModal.OpenModals[^1] is ModalFarmClaim);
        play.Host.Run(4);
        // The advertisement makes the field ripe but adds nothing to the harvest, which stays at
        // 44.
        Assert.Equal(before + 44, Coins);
    }

    [Fact]
    public void The_club_gives_one_harvest_more()
    {
        using var play = new Play(Design.With(("new_player", Design.Row(90, "personal", "", """{"joined_rizud_avev": 1}"""))));
        play.MakeLayers();
        int before = Coins;
        for (int i = 0; i < 2; i++)
        {
            ModalFarmClaim.Make(isRizudAvevJoinReward: true);
            play.Host.Run(3);
            // The first pass pays 44. The second finds the reward taken: a message is on top and
            // the coins have not moved.
            Assert.Equal((before + 44, i == 1), (Coins, MonoModal.OpenModals[^1] is ModalMessage));
            MonoModal.CloseAll();
        }
    }
}
