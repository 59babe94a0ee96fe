/*
 * Checks the animated ModalLevelUp and the plain ModalPlayerLevelUp for a new player who starts
 * with 90 of currency 2, which brings two levels at once, from 1 to 3. The tests build a Play from
 * that design, open or await a window, and compare its badge and reward with the lobby's counters
 * and the player's rows. A refused claim has to end quietly, with updates running again.
 */
namespace GameTests;

public sealed class LevelUpTests
{
    static readonly (string, string) _twoLevels = ("new_player", Design.Row(90, "currencies", "2", """{"amount": 90}"""));

    /// <summary>
    /// Index 0 is the lobby, at the bottom of the open windows, so its counters can be read while
    /// others lie over it.
    /// </summary>
    static string Counter(string path) => MonoModal.OpenModals[0].Object.Find(path)!.Get<Text>()!.Value;

    static string Badge(Component window) => window.Object.Find("badge/level")!.Get<Text>()!.Value;

    [Fact]
    public void Two_levels_at_once_are_one_celebration_and_their_rewards_land_in_the_lobby()
    {
        using var play = new Play(Design.With(_twoLevels));
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        Game.loadContext(Constants.Contexts.Lobby);
        ModalLevelUp? window = null;
        play.Host.Until(() => (window = MonoModal.OpenModals.OfType<ModalLevelUp>().FirstOrDefault()) != null);
        // Kept from before the rewards are shown: the same text is expected later, which proves
        // that the lobby's coins stand still while the window is open.
        string coins = Counter("content/coins/body/amount");
        Assert.Equal("1", Badge(window!));
        play.Host.Run(1.5f);
        window!.processBackInput(); // not before all was seen
        play.Host.Run(1);
        Assert.Equal(("3", "1,200", coins), (Badge(window), window.Object.GetBelow<VuzavoviMLToken>()!.amountText.Value, Counter("content/coins/body/amount")));

        play.Host.Tap(window.Object.Find("continue")!);
        play.Host.Until(() => !Exists(window), within: 4);
        play.Host.Run(1);
        Assert.Equal((Helpers.Number(Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount")), "3", false),
            (Counter("content/coins/body/amount"), Counter("content/player/level/number"), MonoShared.AreUpdatesPaused));
        // Going from 1 to 3 takes one claim for both levels, not one for each.
        Assert.Single(play.Posts, "PayoutsMilestonesClaim");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_level_that_the_server_refuses_is_not_celebrated(bool animated)
    {
        using var play = new Play(options => Design.With(_twoLevels)(options) with
        {
            AlterReply = static (command, reply) => command == "PayoutsMilestonesClaim" ? """{"code": -1}""" : reply,
        });
        play.MakeLayers();
        // Either Make returns a task that has to complete after a refusal too, or the wait below
        // would not end.
        Task closed = animated ? ModalLevelUp.Make() : ModalPlayerLevelUp.Make();
        play.Host.Until(() => closed.IsCompleted);
        Assert.Single(play.Posts, "PayoutsMilestonesClaim");
        Assert.False(MonoShared.AreUpdatesPaused);
    }

    [Fact]
    public void The_plain_window_shows_the_level_and_gives_what_it_brings()
    {
        using var play = new Play(Design.With(_twoLevels));
        play.MakeLayers();
        Task closed = ModalPlayerLevelUp.Make();
        play.Host.Until(static () => MonoModal.OpenModals.Count > 0);
        play.Host.Run(1);
        ModalPlayerLevelUp window = MonoModal.OpenModals.OfType<ModalPlayerLevelUp>().Single();
        Assert.Equal(("3", "1,200"), (window.Object.Find("StateReady/badge/level")!.Get<Text>()!.Value, window.Object.GetBelow<VuzavoviMLToken>()!.amountText.Value));
        play.Host.Tap(window.Object.Find("StateReady/collect")!);
        play.Host.Until(() => closed.IsCompleted);
        // The first window has taken both levels, so nothing is due and Make hands back a task
        // that is already complete.
        Task none = ModalPlayerLevelUp.Make();
        Assert.True(none.IsCompleted);
    }
}
