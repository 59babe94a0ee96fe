/*
 * Walks through the events with taps, back inputs and simulated time, and compares what the
 * windows show with the rows of the player. A test sets up rows, mostly with Give.Cell, opens a
 * window and lets the host run before it looks, because windows come, move and go while time
 * passes. Tests with a bare Play call MakeLayers before they put anything on a canvas layer. GoOn
 * clears away windows that stand in front, and TurnToEvents brings the lobby to the list of
 * events.
 */
using System.Numerics;
using static Common.Constants;

namespace GameTests;

/// <summary>What players do with events, tap by tap: from the lobby into the rooms, pictures and the shop.</summary>
public class EventLifeTests
{
    /// <summary>
    /// Serves both as the id of the exchange node and as the key of the row in event_bingo_groups.
    /// </summary>
    const int Castle = EventBingoRoomGroups.Oskerin;

    /// <summary>
    /// Looked up at each use, so it belongs to the game of the test that is running.
    /// </summary>
    static ExchangeNode Group => Exchanges.Get(ExchangeIds.EventBingoGroups).getNode(Castle)!;

    static VexmorRow Tokens => Game.Me!.getRowSet("currencies").getOrCreate(Currencies.EventShopCurrency);

    static RoomPlayer Begin() => new(Give.Allow(EventRoundTests.Events(Castle)));

    /// <summary>Taps whatever stands in front of a window, until that is the first again or gone.</summary>
    static void GoOn(RoomPlayer player, Func<bool> until, string what)
    {
        // Waits up to 60 seconds, one window a second. The condition is checked first, so one that
        // already holds costs no time.
        for (int i = 0; i < 60 && !until(); i++)
        {
            player.Run(1);
            // Just these four kinds are sent away; another window has to go by itself, or the
            // assertion below names it. The index needs at least one open window.
            if (MonoModal.OpenModals[^1] is ModalItemsReceived or ModalFrameUnlock or ModalMessage or ModalEducationPanels)
                MonoModal.OpenModals[^1].processBackInput();
        }
        Assert.True(until(), $"{what}: {string.Join(", ", MonoModal.OpenModals.Select(static window => window.GetType().Name))}");
    }

    static VuzavoviEventRoom TurnToEvents(RoomPlayer player)
    {
        ModalLobby lobby = RoomPlayer.Open<ModalLobby>()!;
        lobby.Get<LobbyView>()!.zoomInEvents(true, skip: true);
        player.Run(1);
        // Rows are stored under text keys, hence the number as a string. Single also fails when
        // the event is listed twice.
        return lobby.Object.GetAllBelow<VuzavoviEventRoom>().Single(static room => room.pRow.storedKey == $"{Castle}");
    }

    /// <summary>Also when the program was lost between the last purchase and the gift.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_buys_everything_in_the_event_shop_gets_its_great_gift_and_the_shop_closes(bool comesBack)
    {
        using RoomPlayer player = Begin();
        // Has to cover the price of the whole shop, as the rest is checked at the end.
        Give.Cell(player.Play, "currencies", Currencies.EventShopCurrency, "amount", 1000);
        Give.Cell(player.Play, "tutorials", Constants.Tutorial.WildPuzzlePiece.Key, "seen", 1); // the first joker leads away from the shop
        ExchangeNode root = EventShops.RootOf(EventShops.GetActiveShop!)!;
        // The cost of each item times the number of times it can be bought. The root, which is the
        // great gift, is not among its children and adds nothing.
        int price = root.children.Sum(static item => item.maxClaims * (int)item.getCost().target());
        Dictionary<VuzavoviEventShopItem, int> bought = [];
        HashSet<Type> seen = [];
        MonoModal.OnModalClose += window => seen.Add(window.GetType());
        // The frame must wait until the window with the received things has gone.
        MonoModal.OnModalOpen += static window => Assert.False(window is ModalFrameUnlock && MonoModal.OpenModals.Any(static other => other is ModalItemsReceived));
        _ = ModalEventShop.Make();
        player.Run(2);
        int paid = 0;
        // Buys at most one thing in each pass and ends when the shop has closed.
        for (int i = 0; i < 60 && RoomPlayer.Open<ModalEventShop>() is { } shop; i++)
        {
            // The shop may close while windows are being cleared away, so its end is as good as
            // its return to the top.
            GoOn(player, () => MonoModal.OpenModals[^1] == shop || !Exists(shop), "buying");
            List<VuzavoviEventShopItem> shelves = shop.Object.GetAllBelow<VuzavoviEventShopItem>();
            // As many shelves must show as complete as there are items with all their claims used.
            Assert.Equal((root.children.Count, root.children.Count(static item => item.claims == item.maxClaims)),
                (shelves.Count, shelves.Count(static item => item.Object.Find("StateComplete")!.Active)));
            if (shelves.Find(static item => item.Object.Find("StateReady")!.Active) is { } goods)
            {
                // Taken from the price on the shelf, so the sum at the end also proves that the
                // shown prices are the ones charged.
                paid += Promise.Things(goods.Object.Find("StateReady/price")!).Values.Single();
                // The shelf shows what was bought before this tap, so it is compared before the
                // count goes up.
                if (goods.Object.Find("count")!.Active)
                    Assert.Equal(bought.GetValueOrDefault(goods), Promise.NumberAt(goods.Object.Find("count")!));
                bought[goods] = bought.GetValueOrDefault(goods) + 1;
                // This item is already in the sum, so equality means the last purchase. It is
                // claimed without a window, as if the program had stopped right after it, and a
                // new shop then has to hand over the gift that is still due.
                if (comesBack && paid == price)
                {
                    shop.Object.Destroy();
                    player.Play.Ask(done => root.children.Single(static item => item.claims < item.maxClaims).claim(null, new(_ => done())));
                    _ = ModalEventShop.Make();
                }
                else
                    player.Host.Tap(goods.Object.Find("StateReady/buy")!);
            }
            player.Run(1);
        }
        GoOn(player, static () => MonoModal.OpenModals[^1] is ModalLobby, "the great gift");
        // The gift is claimed once, and what is gone from the account equals both the computed
        // price and the sum of the prices shown.
        Assert.Equal((1, 1000 - price, price), (root.claims, Tokens.getInt("amount"), paid));
        Assert.All(root.children, static item => Assert.Equal(item.maxClaims, item.claims));
        Assert.Single(Game.Me!.getRowSet("frames"), static frame => frame.getInt("amount") == 1);
        Assert.Contains(typeof(ModalFrameUnlock), seen);
        Assert.Null(EventShops.GetActiveShop);
        player.Run(1);
        Assert.All(Scene.Root.GetAllBelow<SharedEventShopIcon>(), static icon => Assert.False(icon.Object.Find("StateActive")!.Active));
    }

    /// <summary>Neither its frame, which they have, nor that of a third time.</summary>
    [Fact]
    public void Who_empties_the_same_shop_again_gets_another_frame()
    {
        using Play play = new(Give.Allow());
        ExchangeNode root = EventShops.RootOf(EventShops.GetActiveShop!)!;
        List<string> frames = [];
        for (int times = 0; times < 3; times++)
        {
            // Read anew in each pass, because the payout depends on the frames the player has by
            // then.
            string[] next = [.. root.getPayout().tokens.OfType<VexmorMLLeafCell>().Where(static token => token.rowSet == "frames").Select(static token => token.rowKey)];
            Array.ForEach(next, frame => Give.Cell(play, "frames", int.Parse(frame), "amount", 1));
            frames.AddRange(next);
            // The passes leave 1, 2 and again 2 different frames.
            Assert.Equal(Math.Min(times + 1, 2), frames.Distinct().Count());
        }
        // Counts repeated frames too, so the third payout held no frame at all.
        Assert.Equal(2, frames.Count);
    }

    /// <summary>As the figure beside it shows.</summary>
    [Theory]
    [InlineData("blackout", "blackout_bingo", true)]
    [InlineData("obstacle", "normal_bingo", false)]
    [InlineData("collect5", "collect5_bingo", true)]
    [InlineData("wendrake", "path_bingo", true)]
    public void Each_event_explains_its_own_kind_of_bingo(string lesson, string kind, bool isForAll)
    {
        using Play play = new();
        // The ids for which the settings show this lesson, against the groups whose animation is
        // of this kind.
        int[] explained = [.. Helpers.settingListInt($"bingo_room_tutorial_{lesson}_ids")],
            all = [.. TypeSelect.Select("event_bingo_groups")!.rows.Where(group => group.getString("bingo_animation") == kind).Select(static group => group.id)];
        Assert.NotEmpty(explained);
        // Leaves the ids that don't match. With all = {1, 2} and explained = {2, 3}, the 3 fails
        // in any case, and the 1 only with isForAll, where no group of the kind may lack the
        // lesson.
        Assert.Empty((isForAll ? all : []).Concat(explained).Except(all.Intersect(explained)));
    }

    /// <summary>Nobody buys one thing less for it, or finds it closed after the last.</summary>
    [Fact]
    public void The_great_gift_of_each_event_shop_is_for_who_has_bought_everything_else()
    {
        using Play play = new(Give.Allow());
        IReadOnlyList<ExchangeNode> shops = Exchanges.GetRootNodes(ExchangeIds.EventShop);
        Assert.InRange(shops.Count, 2, 20);
        foreach (ExchangeNode root in shops)
        {
            // Items whose own requirement this player doesn't meet are left out. The list is fixed
            // here, before any claims are changed.
            ExchangeNode[] goods = [.. root.children.Where(static item => item.getReq().canAfford())];
            Buy(goods, left: 0);
            Assert.True(root.getReq().canAfford(), root.typeRow.getString("name"));
            foreach (ExchangeNode item in goods)
            {
                // Takes back one claim of a single item and restores it afterwards, so each item
                // is shown to be needed on its own.
                Buy([item], left: 1);
                Assert.False(root.getReq().canAfford(), $"{root.typeRow.getString("name")} without the last of {item.typeRow.getString("name")}");
                Buy([item], left: 0);
            }
        }

        // Writes the claims straight into the row, with no price and no request.
        static void Buy(ExchangeNode[] goods, int left) => Array.ForEach(goods, item => item.vexmorRow["claims"] = item.maxClaims - left);
    }

    [Fact]
    public void An_event_draws_the_eye_when_little_time_is_left()
    {
        using Play play = new(Give.Allow(EventRoundTests.Events(Castle)));
        play.MakeLayers();
        // 12 × 3600 + 10 = 43,210 seconds are left at first and 43,198 after the run below, so the
        // sign has to appear between the two while the room stays on the screen.
        Give.Cell(play, "event_bingo_groups", Castle, "end_time", ServerTime.Now + 12 * 3600 + 10);
        VuzavoviEventRoom room = Template.Create("events/VuzavoviEventRoom", CanvasManager.GetLayer(CanvasManager.Layer.UI)).Get<VuzavoviEventRoom>()!;
        room.initialize(Game.Me!.getRowSet("event_bingo_groups").getOrCreate(Castle));
        Assert.False(room.Object.Find("time/soon")!.Active);
        play.Host.Run(12);
        Assert.True(room.Object.Find("time/soon")!.Active); // also for who has stayed in the lobby
    }

    /// <summary>The same shop comes back after some weeks.</summary>
    [Fact]
    public void An_event_shop_opens_with_full_shelves_each_time()
    {
        using Play play = new(Give.Allow());
        VexmorRow first = EventShops.GetActiveShop!;
        ExchangeNode root = EventShops.RootOf(first)!;
        // The root is claimed as well, so the return of the shop has to reset the gift along with
        // the goods.
        foreach (ExchangeNode item in root.children.Append(root))
            Give.Cell(play, "event_shop_items", item.typeId, "claims", item.maxClaims);
        int begun = first.getInt("start_time");
        // The row is live: its start_time changes in place when the shop comes back, and that ends
        // the loop. More than 60 days without it fail.
        for (int days = 0; first.getInt("start_time") == begun; days++)
        {
            Assert.InRange(days, 0, 60);
            play.Time.Advance(TimeSpan.FromDays(1));
            // Gives the server one request to answer each day. Nothing checked here has to do with
            // the language.
            play.Ask(static done => _ = new ServerBase.LangSet("en", _ => done()));
        }
        Assert.Equal(first, EventShops.GetActiveShop);
        Assert.All(root.children.Append(root), static item => Assert.Equal(0, item.claims));
    }

    [Fact]
    public void What_is_new_about_the_events_is_marked_until_the_player_has_been_there()
    {
        using Play play = new(Give.Allow(EventRoundTests.Events(Castle)));
        play.MakeLayers();
        Give.Cell(play, "personal", "", "event_shop_alert", 1);
        SceneObject way = Show("EventRoomIconsTray"), shop = Show("SharedEventShopIcon");
        Assert.Equal("StateNew", Sign());
        // A single lost round is enough for the event to be no longer new.
        StreakTests.Round(play, isWon: false, ExchangeIds.EventBingoRooms, Castle);
        Assert.Equal("StateRunning", Sign());
        Give.Cell(play, "event_bingo_groups", Castle, "doubler_end_time", ServerTime.Now + 60);
        Assert.Equal("StateDoubler", Sign());
        // The minute has already run for the half second that Sign takes, so the clock may show a
        // little less than 60.
        Assert.InRange(TimeCheck.SecondsAt(way.Find("StateDoubler")!), 58, 60);
        // Outlasts the doubler, after which the sign falls back to that of a running event.
        play.Host.Run(61);
        Assert.Equal("StateRunning", Sign());

        Assert.True(shop.Find("alert")!.Active);
        // Opening the shop is enough to clear its alert; nothing has to be bought.
        _ = ModalEventShop.Make();
        play.Host.Run(2);
        Assert.False(shop.Find("alert")!.Active);

        static SceneObject Show(string name) => Template.Create($"events/{name}", CanvasManager.GetLayer(CanvasManager.Layer.UI));

        string Sign()
        {
            // Gives the icon time to take up the changed rows. Single then fails if no state or
            // more than one is active.
            play.Host.Run(0.5f);
            return way.Children.Single(static part => part.Active && part.Name.StartsWith("State", StringComparison.Ordinal)).Name;
        }
    }

    [Fact]
    public void An_event_that_comes_back_is_news_again()
    {
        using Play play = new(Give.Allow());
        // The sync gets an object of its own, so no lobby window is needed.
        Scene.Add("lobby").Add<LiveOpsSync>();
        // Waits for the scheduler before any time passes. ExecuteSynchronously asks for done to be
        // called on the thread that finishes the bootstrap, not from the pool.
        play.Ask(static done => Scheduler.Bootstrap().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        Give.Cell(play, "feature_unlocks", ExchangeNodeIds.FeatureUnlocks.EventRooms, "claims", 1);
        play.Host.Run(61, 0.3f);
        VexmorRow mine = Game.Me!.getRowSet("event_bingo_groups").First(static row => row.getInt("end_time") > ServerTime.Now);
        // The event counts as announced and as played three times, and both marks have to be gone
        // when it returns.
        Give.Cell(play, "event_bingo_groups", mine.storedKey!, "launch_seen", 1);
        Give.Cell(play, "event_bingo_groups", mine.storedKey!, "child_claims", 3);
        int begun = mine.getInt("start_time");
        // Advances by a day and then lets the sync run for a while, until the same row has a new
        // start_time.
        for (int days = 0; mine.getInt("start_time") == begun; days++)
        {
            Assert.InRange(days, 0, 60);
            play.Time.Advance(TimeSpan.FromDays(1));
            play.Host.Run(61, 0.3f);
        }
        Assert.Equal((0, 0), (mine.getInt("launch_seen"), mine.getInt("child_claims")));
    }

    [Fact]
    public void The_pictures_of_an_event_may_have_a_logo_in_place_of_its_name()
    {
        using Play play = new(Give.Allow(EventRoundTests.Events(Castle)));
        play.MakeLayers();
        // Has to be set before the window is made, which then shows the logo and hides the title.
        TypeSelect.Select("event_themes", Castle)!.columns["puzzle_logo"] = "feature_icon_event_shop";
        _ = ModalEventPuzzleInfo.Make(Group);
        play.Host.Run(1);
        SceneObject panel = MonoModal.OpenModals[^1].Object.Find("panel")!;
        Assert.Equal((false, 1), (panel.Find("title")!.Active, panel.Find("logo")!.Children.Count));
    }

    [Fact]
    public void A_complete_picture_is_paid_on_the_way_to_the_rooms_and_raises_the_rank()
    {
        using RoomPlayer player = Begin();
        // Kept from before the payment, since Current gives the next picture afterwards while this
        // node still tells whether the first was claimed.
        ExchangeNode bronze = EventPuzzles.Current(Group)!;
        foreach (TypeRow piece in PuzzleDisplay.PiecesOf(bronze))
            Give.Cell(player.Play, piece.table.name, piece.id, "amount", 1);
        _ = ModalEventPuzzleInfo.Make(Group);
        player.Run(1);
        // Notes the prize from the window that announces it, so that AssertKept can compare it
        // with what was paid in the end.
        Promise prize = Promise.Of(MonoModal.OpenModals[^1].Object.GetBelow<MLDisplay>()!.Object);
        ((ModalEventPuzzleInfo)MonoModal.OpenModals[^1]).closeNoAnimation();
        SceneObject card = TurnToEvents(player).Object.Find("card")!;
        // Kept for the second tap, which hits the same spot when the rooms are already on their
        // way in.
        Vector2 place = card.WorldRect.Center;
        player.Host.Tap(card);
        player.Run(0.1f);
        ModalPregame1 rooms = RoomPlayer.Open<ModalPregame1>()!;
        player.Host.Tap(place); // they are still coming in
        bool hasRisen = false;
        // Has to be checked at the moment of closing, when the rooms must be the topmost window.
        MonoModal.OnModalClose += window => hasRisen |= window is ModalPuzzlePrestigeUp && MonoModal.OpenModals[^1] == rooms; // where its badge flies to
        player.Host.Until(static () => RoomPlayer.Open<ModalItemsReceived>() != null);
        player.Run(3);
        Assert.Contains($"{Helpers.EventTheme(Group.typeRow)!.getString("name")} is complete!", Words.Of(RoomPlayer.Open<ModalItemsReceived>()!.Object));
        GoOn(player, () => bronze.claimed && MonoModal.OpenModals[^1] == rooms, "the picture");
        Assert.Equal((2, true), (EventPuzzles.Current(Group)!.sequenceNumber, hasRisen));
        // No group may still be marked as owing its player the window of a new rank.
        Assert.All(Game.Me!.getRowSet("event_bingo_groups"), static group => Assert.Equal(0, group.getInt("puzzle_prestige_up_pending")));
        prize.AssertKept();
        _ = ModalEventPuzzleInfo.Make(Group);
        player.Run(1);
        // The first rank is done and the second has become the active one.
        Assert.Equal(["StateComplete", "StateActive", "StateLocked", "StateLocked"],
            MonoModal.OpenModals[^1].Object.GetAllBelow<VuzavoviPuzzlePrestigeProgress>().Select(static rank => rank.state!.GetType().Name));
    }

    /// <summary>Whoever has left the game after the round isn't led to the rooms for it, which may be closed by now.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_complete_picture_is_paid_in_the_lobby(bool isOver)
    {
        using RoomPlayer player = Begin();
        ExchangeNode bronze = EventPuzzles.Current(Group)!;
        foreach (TypeRow piece in PuzzleDisplay.PiecesOf(bronze))
            Give.Cell(player.Play, EventPuzzles.PiecesOf(Group)!, piece.id, "amount", 1);
        // One second ago, so the event is over before the lobby loads and looks for unpaid
        // pictures.
        if (isOver)
            Give.Cell(player.Play, "event_bingo_groups", Castle, "end_time", ServerTime.Now - 1);
        Game.loadContext(Constants.Contexts.Lobby);
        player.Host.Until(static () => RoomPlayer.Open<ModalEventPuzzleComplete>() != null);
        // The list pattern holds only when the lobby is the sole window, so rooms that had opened
        // would fail the test.
        GoOn(player, () => bronze.claimed && MonoModal.OpenModals is [ModalLobby], "the picture");
    }

    /// <summary>Where other rooms are open, it isn't seen.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_badge_of_a_new_rank_flies_to_the_rooms_of_its_event(bool isThere)
    {
        using Play play = new(Give.Allow(EventRoundTests.Events(Castle)));
        play.MakeLayers();
        // In the other case the rooms of some different group are open, where the badge has
        // nowhere to fly.
        _ = ModalPregame1.Make(isThere ? Group : Exchanges.GetRootNodes(Constants.ExchangeIds.EventBingoGroups).First(static other => other != Group));
        play.Host.Run(3);
        Task seen = ModalPuzzlePrestigeUp.Make(Group);
        SceneObject badge = MonoModal.OpenModals[^1].Object.GetBelow<PregamePuzzlePiece>()!.Object;
        Vector3 place = badge.WorldPosition;
        bool flies = false;
        play.Host.Until(() =>
        {
            // The badge may be destroyed before the task ends, so Exists comes first. Only a
            // distance above 50 counts as a flight, not a small stir.
            flies |= Exists(badge) && Vector3.Distance(badge.WorldPosition, place) > 50;
            return seen.IsCompleted;
        });
        Assert.Equal(isThere, flies);
    }

    /// <summary>Also when it is a single one.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void All_that_a_complete_picture_pays_is_shown_with_it(int spare)
    {
        using Play play = new(Give.Allow(EventRoundTests.Events(Castle)));
        play.MakeLayers();
        TypeRow[] pieces = [.. PuzzleDisplay.PiecesOf(EventPuzzles.Current(Group)!)];
        // The last piece is given 1 + spare times: with a spare of 1 the player has two, and one
        // is left over to be converted.
        foreach (TypeRow piece in pieces)
            Give.Cell(play, piece.table.name, piece.id, "amount", piece == pieces[^1] ? 1 + spare : 1);
        VexmorRow coins = Game.Me!.getRowSet("currencies").getOrCreate(Currencies.BingoToken);
        int before = coins.getInt("amount"), shown = 0, spares = 0;
        // Adds up the coins of each gift window as it opens. Compared with the growth of the
        // account, this finds coins paid without being shown as well as coins shown but not paid.
        MonoModal.OnModalOpen += window =>
        {
            if (window is ModalItemsReceived received)
                shown += received.payout.tokens.OfType<VexmorMLLeafCell>()
                    .Where(static thing => (thing.rowSet, thing.rowKey) == ("currencies", $"{Currencies.BingoToken}")).Sum(static thing => (int)thing.target());
        };
        Task seen = ModalEventPuzzleComplete.Make(Group);
        // Allows 150 × 0.4 = 60 seconds and ends as soon as no window is left.
        for (int i = 0; i < 150 && MonoModal.OpenModals.Count > 0; i++)
        {
            play.Host.Run(0.4f);
            Assert.False(seen.IsCompleted && RoomPlayer.Open<ModalPuzzlePrestigeUp>() != null); // what comes next would open over it
            // Read once, when the conversion first shows. Without a spare piece no conversion is
            // expected and the number stays 0.
            if (spares == 0 && MonoModal.OpenModals.LastOrDefault() is ModalPuzzlePieceConversion conversion)
                spares = Promise.NumberAt(conversion.Object);
            MonoModal.OpenModals.LastOrDefault()?.processBackInput();
        }
        Assert.Equal((spare, coins.getInt("amount") - before, true), (spares, shown, seen.IsCompleted));
    }

    [Fact]
    public void The_lobby_is_pushed_aside_to_the_events_and_back()
    {
        using RoomPlayer player = Begin();
        SceneObject lobby = RoomPlayer.Open<ModalLobby>()!.Object;
        // The first push goes right from the lobby and the third goes left from the events, so
        // both ends must hold when pushed further.
        foreach ((int way, bool isThere) in new[] { (400, false), (-400, true), (-400, true), (400, false) })
        {
            // Goes from 600 to 200 or from -500 to -100, so the whole way lies on the screen.
            Vector2 finger = new(way < 0 ? 600 : -500, 210); // between what can be tapped
            player.Host.Drag(finger, finger + new Vector2(way, 0));
            player.Run(2);
            Assert.Equal(isThere, lobby.GetBelow<LobbyView>()!.isAtEvents);
        }
    }

    [Fact]
    public void The_badge_of_an_event_leads_to_its_pictures_in_front_of_its_rooms()
    {
        using RoomPlayer player = Begin();
        player.Host.Tap(TurnToEvents(player).Object.Find("puzzle")!);
        player.Run(3);
        ModalEventPuzzleInfo pictures = Assert.IsType<ModalEventPuzzleInfo>(MonoModal.OpenModals[^1]);
        // The rooms have to be there behind the pictures, for closing these leads to them with no
        // further tap.
        player.Host.Tap(pictures.Object.Find("panel/close")!);
        player.Run(1);
        Assert.IsType<ModalPregame1>(MonoModal.OpenModals[^1]);
    }

    [Fact]
    public void Who_finds_an_event_before_it_was_announced_is_told_of_it_there_once()
    {
        using RoomPlayer player = Begin();
        Give.Cell(player.Play, "event_bingo_groups", Castle, "launch_seen", 0);
        Open();
        // The announcement must be on top of the rooms, and its button leads back to them.
        player.Host.Tap(Assert.IsType<ModalEventLaunch>(MonoModal.OpenModals[^1]).Object.Find("panel/go")!);
        player.Run(1);
        Assert.IsType<ModalPregame1>(MonoModal.OpenModals[^1]).closeNoAnimation();
        // The first visit has marked the event as seen, so now the rooms come up alone.
        Open();
        Assert.IsType<ModalPregame1>(MonoModal.OpenModals[^1]).closeNoAnimation();
        // Without the mark a claimed child has to be enough to keep the announcement away.
        Give.Cell(player.Play, "event_bingo_groups", Castle, "launch_seen", 0);
        Give.Cell(player.Play, "event_bingo_groups", Castle, "child_claims", 1); // they have played there meanwhile
        Open();
        Assert.IsType<ModalPregame1>(MonoModal.OpenModals[^1]);

        void Open()
        {
            player.Run(0.1f); // the last ones go
            _ = ModalPregame1.Make(Group);
            player.Run(3);
        }
    }

    /// <summary>The computer sleeps over the end of an event, and wakes up with something of it on the screen.</summary>
    [Theory]
    [InlineData("list")]
    [InlineData("rooms")]
    [InlineData("pictures")]
    [InlineData("shop")]
    [InlineData("announcement")]
    [InlineData("round")]
    public void An_event_that_ends_meanwhile_locks_nothing_and_makes_room_for_the_next(string open)
    {
        using RoomPlayer player = new(Design.With(Design.FourCards, ("new_player", """
            {"id": 90, "row_set": "feature_unlocks", "key": "7", "data": {"claims": 1, "seen_unlock": 1}}
            {"id": 92, "row_set": "currencies", "key": "1", "data": {"amount": 100000}}
            """)));
        // Takes a running event whose doors are open to this player, as not every running one need
        // be.
        VexmorRow mine = Running().First(static row => EventDoors.AreOpen(RuleWorld.Instance, row.type!, row));
        ExchangeNode group = ExchangeNode.Get(mine.type!)!;
        // The tasks are not awaited, because the windows have to stay open over the end. The list
        // and the round open none here and are set up below.
        _ = open switch
        {
            "rooms" => ModalPregame1.Make(group),
            "pictures" => ModalEventPuzzleInfo.Make(group),
            "shop" => ModalEventShop.Make(),
            "announcement" => ModalEventLaunch.Make(group.typeId, "modal_event_launch"),
            _ => Task.CompletedTask,
        };
        if (open == "list")
            RoomPlayer.Open<ModalLobby>()!.Get<LobbyView>()!.zoomInEvents(true, skip: true);
        int coins = 0;
        if (open == "round")
        {
            player.Enter(group.firstActiveChild()!.typeId, 2, ExchangeIds.EventBingoRooms);
            player.PlayTo<BingoState.StateGame>();
            coins = Coins;
        }
        player.Run(3);
        // Jumps in one step to 90,000 seconds, or 25 hours, after the end. The present time is
        // subtracted because Advance takes a span and not a moment.
        player.Play.Time.Advance(TimeSpan.FromSeconds(mine.getInt("end_time") + 90_000 - ServerTime.Now));
        if (open == "round")
        {
            // Closes each minigame a second after it opens, so that the round can go on. For other
            // windows the cast gives null and nothing happens.
            MonoModal.OnModalOpen += static modal => Game.DelayedCallback(() => (modal as ModalEventMinigameBase)?.close(), 1);
            player.PlayOut();
            Assert.True(Coins > coins, "what the round has brought is paid");
        }
        // Runs for at least five seconds even with the lobby on top, so that late windows still
        // get their chance, and for 40 at most.
        for (int i = 0; i < 40 && (i < 5 || MonoModal.OpenModals[^1] is not ModalLobby); i++)
        {
            player.Run(1);
            // Rooms that have ended are left through their own button, as a player would do it.
            // Other windows get five seconds to go by themselves before a back input closes them.
            if (MonoModal.OpenModals[^1] is ModalPregame1 { isInteractable: true } over && over.Object.Find("cover/StateEventEnded")!.Active)
                player.Host.Tap(over.Object.Find("cover/StateEventEnded/panel/paper/ok")!);
            else if (i >= 5 && MonoModal.OpenModals[^1] is not ModalLobby)
                MonoModal.OpenModals[^1].processBackInput();
        }
        ModalLobby lobby = Assert.IsType<ModalLobby>(MonoModal.OpenModals[^1]);
        Assert.True(lobby.isInteractable);
        lobby.Get<LobbyView>()!.zoomInEvents(true, skip: true);
        player.Run(2);
        VuzavoviEventRoom[] shown = [.. lobby.Object.GetAllBelow<VuzavoviEventRoom>()];
        // Sorted on both sides, since the order on the screen need not be that of the rows.
        Assert.Equal(Running().Select(static row => row.storedKey).Order(), shown.Select(static room => room.pRow.storedKey).Order());
        Assert.Equal(2, shown.Length);

        // Compares with the server time of each call, so after the jump it gives the events that
        // followed.
        static IEnumerable<VexmorRow> Running() => Game.Me!.getRowSet("event_bingo_groups").Where(static row => row.getInt("end_time") > ServerTime.Now);
    }

    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(Currencies.BingoToken).getInt("amount");
}
