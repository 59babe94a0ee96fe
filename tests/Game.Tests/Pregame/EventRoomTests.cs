/*
 * Checks how the window in front of an event's rooms follows the player's data: the markers of its
 * rounds, the rewards on offer, the cover at the event's end, and where the tutorial for a joker
 * may start. The tests write cells into the player's rows, and Open brings up the window of a
 * running event group. They then change rows or let Host.Run pass time and search the scene again.
 * Open expects a single such window, so one has to be closed before the next.
 */
namespace GameTests;

/// <summary>The choice of cards in front of an event's rooms.</summary>
public class EventRoomTests
{
    const string Events = "event_bingo_groups";

    static VexmorRow Mine(string rowSet, int key) => Game.Me!.getRowSet(rowSet).getOrCreate(key);

    /// <summary>
    /// The group's number is both the key of the player's row and the node of the exchange. The row
    /// is written first, so that the window finds an event with 1000 seconds left.
    /// </summary>
    static ModalPregame1 Open(Play play, int group)
    {
        (Mine(Events, group)["end_time"], Mine(Events, group)["launch_seen"]) = (ServerTime.Now + 1000, 1);
        _ = ModalPregame1.Make(Exchanges.Get(Constants.ExchangeIds.EventBingoGroups).getNode(group)!);
        play.Host.Run(1);
        return MonoModal.OpenModals.OfType<ModalPregame1>().Single();
    }

    /// <summary>The markers as they stand there: done (x), being played (o) or ahead (-), each with its number.</summary>
    static string Rounds(ModalPregame1 modal) => string.Join(' ', modal.Object.GetAllBelow<VuzavoviPregameEventRound>().Select(static round =>
        round.Object.Find("StateLocked")!.Active ? "-"
            : (round.Object.Find("claim/StateClaimed")!.Active ? "x" : "o") + string.Concat(round.Object.GetAllBelow<Text>().Select(static text => text.Value))));

    [Fact]
    public void Rounds_follow_the_track_of_the_event()
    {
        (int Track, int Claims, string Shown)[] cases =
        [
            (Constants.PayoutsMilestones.PelmarMilestone, 7, "x7 x3 o? - -"),
            (Constants.PayoutsMilestones.QuaddleEvent, 1, "x4 o? - - -"),
            (Constants.PayoutsMilestones.LunnetMilestone, 2, "x5 x20 o? - -"),
            (Constants.PayoutsMilestones.ThimselMilestone, 5, "o - - - -"),
        ];
        // The first line gives the columns and their types, and the loop adds a row per case: case
        // 0 becomes group 1, shown by Open(play, 1).
        string groups = """
            {"name": "text", "parent_node": "int", "node_sequence": "int", "active": "flag", "max_exchanges": "int", "theme_table": "text",
            "payouts_milestones_id": "int"}
            """;
        for (int i = 0; i < cases.Length; i++)
            groups += $$"""{{"\n"}}{"id": {{i + 1}}, "name": "Fair", "parent_node": 0, "node_sequence": {{i + 1}}, "active": 1, "max_exchanges": -1,""" +
                $$""" "theme_table": "event_themes", "payouts_milestones_id": {{cases[i].Track}}}""";
        using Play play = new(Design.With((Events, groups)));
        play.MakeLayers();
        for (int i = 0; i < cases.Length; i++)
        {
            ModalPregame1 modal = Open(play, i + 1);
            (Game.Me!.personal["pel_mar_number"], Game.Me.personal["event_quaddle_number"]) = ("73915", "40628");
            // The numbers are written with the window already open, so the markers have to take
            // them up while it runs. Two claims on Lunnet's track show x5 x20 from this list,
            // while "40628" gives Quaddle's first round as x4.
            Mine(Events, Constants.EventBingoRoomGroups.Lunnet)["cached_price"] = "[5,20,0]";
            Mine("payouts_milestones", cases[i].Track)["claims"] = cases[i].Claims;
            play.Host.Run(0.2f);
            Assert.Equal(cases[i].Shown, Rounds(modal));
            modal.closeNoAnimation();
        }
    }

    [Fact]
    public void What_can_be_won_follows_the_race_and_the_shop_and_ends_with_the_event()
    {
        using Play play = new(Design.With(
            ("skelpin_cups", """
                {"tournament_id": "int", "tournament_currency_id": "int", "max_score": "int"}
                {"id": 1, "tournament_id": 7, "tournament_currency_id": 2, "max_score": 100}
                """),
            ("event_shops", """
                {"name": "text", "event_shops_item_root": "int"}
                {"id": 1, "name": "Stall", "event_shops_item_root": 10}
                """),
            ("event_shops_card_item_map", """
                {"event_shop_id": "int", "event_bingo_group_id": "int", "event_shops_card_items": "list", "card_item_overrides": "map"}
                {"id": 1, "event_shop_id": 1, "event_bingo_group_id": 6, "event_shops_card_items": [26], "card_item_overrides": {}}
                """)));
        play.MakeLayers();
        TypeSelect.Select("bingo_card_items", 26)!.columns["item_type"] = "EventShop";
        // The race's type 7 matches tournament_id in the cup above. The shop is to end after 10
        // seconds and the race after 20, so that they drop out one by one.
        VexmorRow race = Mine("skelpin", 1), shop = Mine("event_shops", 1);
        (race["active_tournament_game_started"], race["active_tournament_type"], race["active_tournament_end"]) = (1, 7, ServerTime.Now + 20);
        shop["end_time"] = ServerTime.Now + 10;
        ModalPregame1 modal = Open(play, 6);
        VuzavoviPregameRewards1[] Shown() => [.. modal.Object.Find("content/area/right/panel/paper/rewards")!.GetAllBelow<VuzavoviPregameRewards1>()];
        Assert.Equal((4, 1), (Shown().Length, Array.FindIndex(Shown(), static item => item.IsRace)));
        // Open has used 1 second, so this comes to 12: the shop was over at 10, the race still
        // runs.
        play.Host.Run(11);
        Assert.Equal((3, true), (Shown().Length, Shown()[1].IsRace));
        // At 22 seconds the race, over at 20, has gone as well.
        play.Host.Run(10);
        Assert.Equal([false, false], Shown().Select(static item => item.IsRace));

        SceneObject over = modal.Object.Find("cover/StateEventEnded")!;
        Assert.False(over.Active);
        Mine(Events, 6)["end_time"] = ServerTime.Now;
        play.Host.Run(1);
        Assert.True(over.Active);
    }

    /// <summary>Those of events are used in the window of the event's pictures.</summary>
    [Fact]
    public void A_joker_is_explained_where_the_puzzle_is_that_it_fits()
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        Give.Cell(play, Events, 2, "education_seen", 1);
        Give.Cell(play, "expirables", 900, "type", Constants.Expirables.WildPuzzlePiece);
        Give.Cell(play, "expirables", 900, "expiry", ServerTime.Now + 100000);
        ModalPregame1 fair = Open(play, 2);
        // Time enough for a tutorial to start, yet none may in the event's window, although the
        // player holds the joker.
        play.Host.Run(5);
        Assert.Null(ZEMBTutorials.ActiveTutorial);
        fair.closeNoAnimation();
        _ = ModalPregame1.Make(Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[0]);
        play.Host.Until(static () => ZEMBTutorials.IsActive(Constants.Tutorial.WildPuzzlePiece.Key));
    }
}
