/*
 * Puts a Play into a state in which a pass window has something to show, then opens that window.
 * The stops go through Begin, or through EndFirst which calls it, before they make a window,
 * because Begin unlocks the features and syncs the calendar. After that they change single cells
 * of the player's data with Give.Cell. A stop that returns strings is an iterator: it yields a
 * name at each view, and its next changes run only when the caller asks for more. Begin and Order
 * also serve the season tests.
 */
namespace GameTests;

static class PassStops
{
    [Stop("modal_bingo_pass")]
    static IEnumerable<string> BingoPass(Play play)
    {
        Begin(play, 9, 260);
        ModalBingoPass.Make();
        play.Host.Run(4);
        yield return "some steps";
    }

    /// <summary>Beside half of what the player has reached stands the other half.</summary>
    [Stop("modal_items_received_bingo_pass")]
    static void Promo(Play play)
    {
        Begin(play, 9, 260);
        // The window is chosen by the prefab key, not by the reward, which is a list of a single
        // cell: 5 more of currency 27.
        ModalItemsReceived.Make(VexmorML.Make($"[{Design.Cell("currencies", 27, "+=", 5)}]"), prefabKey: BingoPassPremiumRewardsPromo.Window);
    }

    [Stop("modal_shop_bingo_pass_ftue")]
    static void Shop(Play play)
    {
        Begin(play, 9, 260);
        // Track and offer each have an end of their own, so both are moved 500,000 seconds ahead,
        // which is nearly six days.
        Give.Cell(play, "payouts_milestones", Constants.PayoutsMilestones.BingoPassPremiumFTUE, "end_time", ServerTime.Now + 500_000);
        Give.Cell(play, "shop_items", Constants.ExchangeNodeIds.ShopItems.BingoPassFTUE, "offer_end", ServerTime.Now + 500_000);
        ModalShopItem.Make(null, "modal_shop_bingo_pass_ftue");
    }

    [Stop("modal_shop_bingo_pass_pack")]
    static void Pack(Play play)
    {
        EndFirst(play);
        ModalShopItem.Make(null, "modal_shop_bingo_pass_pack");
    }

    [Stop("modal_shop_bingo_pass")]
    static void Classic(Play play)
    {
        EndFirst(play);
        ModalShopItem.Make(null, "modal_shop_bingo_pass");
    }

    /// <summary>What stands beside the album, in seasons of both kinds.</summary>
    [Stop("modal_seasons")]
    static IEnumerable<string> Seasons(Play play)
    {
        Begin(play, Constants.Currencies.SeasonPassPoints, 900);
        yield return Open(ModalSeasons.Tabs.Collections, "cards");
        Give.Cell(play, "seasons", 1, "has_prestiged", 1);
        play.Host.Run(0.5f);
        yield return "golden cards";
        // Taken back before the next view, since these cells outlive the window and would show in
        // the views after it.
        Give.Cell(play, "seasons", 1, "has_prestiged", 0);
        yield return Open(ModalSeasons.Tabs.Season, "pass");
        // Kept so that the player's own theme can be put back once the view with theme 2 has been
        // shown.
        int theme = Ridar.Seasons.SeasonsTheme!.id;
        Give.Cell(play, "seasons", 1, "theme", 2);
        Give.Cell(play, "currencies", Constants.Currencies.SeasonPassPoints, "amount", 90_000);
        yield return Open(ModalSeasons.Tabs.Season, "end of another season's pass");
        Give.Cell(play, "seasons", 1, "theme", theme);
        Give.Cell(play, "currencies", Constants.Currencies.SeasonPassPoints, "amount", 900);
        // The tournament can be looked up only after this sync, and the score below needs the row
        // that joining makes.
        play.Ask(static done => TournamentSync.SyncTournaments().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        play.Ask(static done => TournamentSync.FindCurrentTournamentByType(Constants.Tournaments.SeasonsTournament)!.joinTournament()
            .ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        Give.Cell(play, "tournament_joins", TournamentSync.FindCurrentTournamentByType(Constants.Tournaments.SeasonsTournament)!.id, "score", 99_999); // whatever luck others have
        yield return Open(ModalSeasons.Tabs.Leaderboard, "ranking");
        // An end of 1 lies far in the past, so the ordinary season is over, while the event
        // season's dates and both tracks are set up to take its place.
        Give.Cell(play, "seasons", 1, "end_time", 1);
        foreach (string column in (ReadOnlySpan<string>)["end_time", "pass_3_start_time"])
            Give.Cell(play, "event_seasons", 1, column, ServerTime.Now + 500_000);
        foreach (int track in (ReadOnlySpan<int>)[Constants.PayoutsMilestones.SeasonPassPremium, Constants.PayoutsMilestones.SeasonPassBasic])
            Give.Cell(play, "payouts_milestones", track, "group_id", 2);
        yield return Open(ModalSeasons.Tabs.Season, "event pass");
        MonoModal.OpenModals[^1].Object.GetBelow<SharedEventSeason>()!.tapTabShop();
        play.Host.Run(2);
        yield return "event shop";
        // Marks the goods, their shelf and the root above as claimed. The root is written once for
        // each shelf, which changes nothing after the first time.
        foreach (ExchangeNode shelf in Exchanges.Get(Constants.ExchangeIds.SeasonsShop).getNode(Constants.ExchangeNodeIds.SeasonShop.SeasonRoot)!.children)
            foreach (ExchangeNode sold in shelf.children.Append(shelf).Append(shelf.parent!))
                Give.Cell(play, "event_seasons_shop", sold.typeId, "claims", 1);
        // Called for its effect alone: the window is built anew from the claimed cells, and the
        // name is dropped because the view comes only after the tap on the shop.
        Open(ModalSeasons.Tabs.Season, "");
        MonoModal.OpenModals[^1].Object.GetBelow<SharedEventSeason>()!.tapTabShop();
        play.Host.Run(2);
        yield return "golden shelf";

        string Open(ModalSeasons.Tabs tab, string name)
        {
            // An earlier window is destroyed first, so that the new one reads the changed cells
            // and no second one lies beneath it.
            MonoModal.OpenModals.OfType<ModalSeasons>().FirstOrDefault()?.Object.Destroy();
            ModalSeasons.Make(tab);
            play.Host.Run(3);
            return name;
        }
    }

    /// <summary>
    /// Leaves the player after the newcomers' pass, with no points. The end time is put in the past
    /// before the request to end that pass is sent.
    /// </summary>
    static void EndFirst(Play play)
    {
        Begin(play, 9, 0);
        Give.Cell(play, "payouts_milestones", Constants.PayoutsMilestones.BingoPassPremiumFTUE, "end_time", 1);
        play.Ask(static done => _ = new Server.PassNewUserEnd(after: _ => done()));
    }

    /// <summary>Pays for a pass, or will have paid for it at the next start. That takes a developer.</summary>
    public static void Order(Play play, int offer, bool later)
    {
        PurchaseTests.Buyer buyer = new();
        // The offer must cost exactly one in-app product, or Single throws.
        int product = TypeSelect.Select("shop_items", offer)!.getVXM("cost_ml").tokens.OfType<VexmorMLLeafIAP>().Single().typeId;
        PublishingIAP.Purchase(product, buyer, processData: new() { ["iap_exchange_key"] = $"shop_items.{offer}" });
        PurchaseTests.Choose(play, later ? "more/second" : "first");
        play.Host.Until(() => buyer.Heard.Contains("end"));
        // A purchase put off is left unfinished here, and PublishingIAP.Unfinished has to complete
        // it later.
        if (!later)
            play.Ask(done => _ = new ServerBase.ExchangesComplete(Constants.ExchangeIds.ShopItems, offer, false, null, _ => done()));
    }

    /// <summary>With the passes that the calendar has, open to the player, who has so many points.</summary>
    public static void Begin(Play play, int points, int amount)
    {
        int[] features =
        [
            Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms, Constants.ExchangeNodeIds.FeatureUnlocks.BingoPass,
            Constants.ExchangeNodeIds.FeatureUnlocks.SeasonsPass,
        ];
        foreach (int feature in features)
            Give.Cell(play, "feature_unlocks", feature, "claims", 1);
        // The scheduler is started once only, but the calendar is synced on every call. The amount
        // is written last, so that the sync can't replace it.
        if (!Scheduler.Initialized)
            play.Ask(static done => Scheduler.Bootstrap().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        play.Ask(static done => LiveOpsSync.syncAll().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        Give.Cell(play, "currencies", points, "amount", amount);
    }
}
