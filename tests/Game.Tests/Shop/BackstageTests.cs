/*
 * Buys the backstage pass and collects its daily coins through the windows a player would tap, in
 * a Play with its own clock. Opened waits for a window and Pay goes through the payment; after
 * them the tests compare coins, days left and the state of badges and tiles. Days pass only
 * through play.Time.Advance, so a claim stays used up until a test moves the clock.
 */
namespace GameTests;

public sealed class BackstageTests : IDisposable
{
    const int Week = 2;

    /// <summary>Coins at once and each day, which are a fifth more than the table says for who has opened a better boost.</summary>
    const int AtOnce = 480, EachDay = 180;

    /// <summary>
    /// The added row gives the new player nine claims on the first milestone before the game
    /// starts. AtOnce and EachDay hold for such a player only.
    /// </summary>
    readonly Play play = new(Design.With(("new_player", """{"id": 90, "row_set": "payouts_milestones", "key": "1", "data": {"claims": 9}}""")));

    public BackstageTests() => play.MakeLayers();

    public void Dispose() => play.Dispose();

    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");

    /// <summary>
    /// Waits until a T is open and lets it run two more seconds before it is used. Single throws
    /// when two of the same type are open, so an earlier one has to be gone before the next is
    /// asked for.
    /// </summary>
    T Opened<T>() where T : MonoModal
    {
        play.Host.Until(static () => MonoModal.OpenModals.OfType<T>().Any());
        play.Host.Run(2);
        return MonoModal.OpenModals.OfType<T>().Single();
    }

    /// <summary>
    /// Call it after the tap that starts a purchase, as it waits for the payment window that this
    /// tap brings up.
    /// </summary>
    void Pay()
    {
        play.Host.Tap(Opened<ModalInPlaceOf>().Object.Find("panel/paper/first")!);
        play.Take();
    }

    [Fact]
    public void A_pass_pays_at_once_and_then_once_a_day_until_it_ends()
    {
        int coins = Coins;
        SharedBackstagePassAlert badge = Scene.Add("badge").Add<SharedBackstagePassAlert>(); // on the way to the shop, also while nobody leaves the lobby
        Task sold = ModalShopBackstagePass.Make();
        Opened<ModalShopBackstagePass>().tapPurchase();
        Pay();
        // The expected sum is raised inside the assertion, here and in the loop, so coins carries
        // the running total from day to day.
        Assert.Equal(coins += AtOnce, Coins);
        // Day counts the days left including today, while the window shows those after today: 6 at
        // first and 0 at the end. Renewing is offered from day 3 on, when the window shows 2. On
        // the first day the window follows the purchase by itself; later the test opens it.
        for (int day = 7; day > 0; day--)
        {
            if (day < 7)
            {
                Assert.True(BackstagePass.Daily.isClaimable());
                ModalBackstagePass.Make();
            }
            ModalBackstagePass today = Opened<ModalBackstagePass>();
            Assert.Equal("StateOn", badge.state!.GetType().Name);
            Assert.Equal((Values.Text(day - 1), day <= 3), (today.Object.Find("panel/left/days")!.Get<Text>()!.Value, today.Object.Find("panel/renew")!.Active));
            today.tapClaim();
            Opened<ModalItemsReceived>().tapClaim();
            // The claim closes the pass window. The badge goes off with it, and the next day's
            // Opened must not find the old window.
            play.Host.Until(static () => !MonoModal.OpenModals.OfType<ModalBackstagePass>().Any());
            Assert.Equal("StateOff", badge.state!.GetType().Name);
            Assert.Equal((coins += EachDay, false), (Coins, BackstagePass.Daily.isClaimable()));
            play.Time.Advance(TimeSpan.FromDays(1));
        }
        Assert.False(BackstagePass.Daily.isClaimable());
        Assert.True(sold.IsCompleted);
    }

    [Fact]
    public void A_pass_that_soon_ends_can_be_prolonged()
    {
        Task sold = ModalShopBackstagePass.Make();
        Opened<ModalShopBackstagePass>().tapPurchase();
        Pay();
        Opened<ModalBackstagePass>().close();
        play.Host.Until(() => sold.IsCompleted);
        // The whole week is still ahead, so the same pass can't be had a second time yet.
        Assert.False(BackstagePass.Node(Week).isExchangeable());
        // Two of the seven days are left after this. The third offer adds 30, which makes 32, and
        // the window shows 31 because it leaves out today.
        play.Time.Advance(TimeSpan.FromDays(5));
        ModalBackstagePass.Make();
        Opened<ModalBackstagePass>().tapRenew();
        Opened<ModalShopBackstagePassMulti>().Object.Find("panel/offers")!.Children[2].Get<VuzavoviBackstagePassOfferMulti>()!.tapBuy();
        Pay();
        play.Host.Until(static () => !MonoModal.OpenModals.OfType<ModalShopBackstagePassMulti>().Any());
        Assert.Equal((32, 3), (BackstagePass.DaysLeft(BackstagePass.Daily), BackstagePass.Tier));
        Assert.Equal(31, Promise.NumberAt(Opened<ModalBackstagePass>().Object.Find("panel/left/days")!));
    }

    [Fact]
    public void Who_doesnt_pay_for_one_pass_is_shown_the_others()
    {
        Task seen = ModalShopBackstagePass.Make(static offer => offer.SetMainQueueBool(true));
        Opened<ModalShopBackstagePass>().tapPurchase();
        // Going back in the payment window declines it, which brings up the window with the other
        // passes. The task ends only when that one is closed too.
        Opened<ModalInPlaceOf>().processBackInput();
        Opened<ModalShopBackstagePassMulti>().close();
        play.Host.Until(() => seen.IsCompleted);
        Assert.Empty(MonoModal.OpenModals);
    }

    /// <summary>The shop's own offers of the same: what was taken there isn't there a second time.</summary>
    [Fact]
    public void The_shop_sells_the_pass_and_then_gives_what_is_due()
    {
        int coins = Coins;
        ModalShop.Make(static shop => shop.initStartTab(2, 0));
        ModalShop shop = Opened<ModalShop>();
        // Before the purchase the shop has the item to pay for and not the free one; afterwards it
        // is the other way round.
        Assert.Null(shop.Object.GetBelow<VuzavoviShopItemBackstagePassFree>());
        shop.Object.GetBelow<VuzavoviShopItemBackstagePassIAP>()!.Get<VuzavoviShopItem>()!.tapBuy();
        Pay();
        play.Host.Until(() => shop.Object.GetBelow<VuzavoviShopItemBackstagePassFree>() != null);
        play.Host.Run(1);
        shop.Object.GetBelow<VuzavoviShopItemBackstagePassFree>()!.Get<VuzavoviShopItem>()!.tapBuy();
        Opened<ModalItemsReceived>().tapClaim();
        play.Host.Run(5);
        // DaysLeft is still 7 after today's coins were taken, since it counts today whether or not
        // they were claimed.
        Assert.Equal((coins + AtOnce + EachDay, false, 7), (Coins, BackstagePass.Daily.isClaimable(), BackstagePass.DaysLeft(BackstagePass.Daily)));
        Assert.Null(shop.Object.GetBelow<VuzavoviShopItemBackstagePassIAP>());
    }

    /// <summary>Among the best offers there is one place for all of it.</summary>
    [Fact]
    public void One_tile_leads_to_the_passes_and_gives_what_is_due()
    {
        ModalShop.Make(static shop => shop.initStartTab(1, 0));
        VuzavoviBackstagePassShopItem tile = Opened<ModalShop>().Object.GetBelow<VuzavoviBackstagePassShopItem>()!;
        tile.tapBuy();
        Opened<ModalShopBackstagePassMulti>().Object.Find("panel/offers")!.Children[0].Get<VuzavoviBackstagePassOfferMulti>()!.tapBuy();
        Pay();
        Opened<ModalBackstagePass>().close(); // and takes it later
        play.Host.Until(() => tile.state!.GetType().Name == "StateClaimable");
        // Read after the purchase has paid its coins, so that only the daily amount is added from
        // here on.
        int coins = Coins;
        tile.tapClaim();
        Opened<ModalItemsReceived>().tapClaim();
        // The tile is never made anew here: it goes from StateClaimable to StateWaiting by the
        // claim, back by the clock, and at last to StateBuyPass.
        play.Host.Until(() => tile.state!.GetType().Name == "StateWaiting");
        Assert.Equal(coins + EachDay, Coins);
        Assert.Equal(BackstagePass.DaysLeft(BackstagePass.Daily) - 1, Promise.NumberAt(tile.Object.Find("days/number")!)); // today's is taken

        play.Time.Advance(TimeSpan.FromDays(5)); // in its last days the pass is sold again, after what is due
        play.Host.Until(() => tile.state!.GetType().Name == "StateClaimable");
        tile.tapClaim();
        Opened<ModalItemsReceived>().tapClaim();
        play.Host.Until(() => tile.state!.GetType().Name == "StateBuyPass");
    }
}
