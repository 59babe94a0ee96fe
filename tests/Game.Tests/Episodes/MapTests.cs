/*
 * Drives the episode map in a simulated game whose player is made of design rows. Begin builds a
 * player with a number of claimed episodes, Finish opens the map as it comes up after a claim, and
 * the static properties read what it shows from the live objects. They look the map up at each
 * use, so Items, Ways and Explained need it open, while Map itself is null without one. Tests wait
 * for that null to see the map close by itself.
 */
namespace GameTests;

/// <summary>The map, for somebody who looks around and for somebody who has just finished an episode.</summary>
public class MapTests
{
    static IReadOnlyList<ExchangeNode> Episodes => Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes);

    /// <summary>
    /// SingleOrDefault throws when two maps are open, so each use also checks that there is one at
    /// most.
    /// </summary>
    static ModalEpisodeMap? Map => MonoModal.OpenModals.OfType<ModalEpisodeMap>().SingleOrDefault();

    static VuzavoviBingoEpisode[] Items => [.. Map!.Object.GetAllBelow<VuzavoviBingoEpisode>()];

    static float[] Ways => [.. Map!.Object.GetAllBelow<VuzavoviEpisodeMapConnector>().Select(static way => way.fillAmount)];

    /// <summary>A player who has finished so many episodes.</summary>
    static Play Begin(int done, bool knowsMap = true, params (string, string)[] design)
    {
        // Row ids run from 91 up and stay clear of the 99 below as long as fewer than nine
        // episodes are done.
        IEnumerable<string> rows = Enumerable.Range(1, done).Select(static id => Design.Row(90 + id, "bingo_episodes", $"{id}", """{"claims": 1}"""));
        // Marks the lesson of the map as seen. Without this row the map first shows the far end of
        // the way.
        if (knowsMap)
            rows = rows.Append("""{"id": 99, "row_set": "tutorials", "key": "ftue_episode_map", "data": {"seen": 1}}""");
        Play play = new(Design.With([("new_player", string.Join('\n', rows)), .. design]));
        play.MakeLayers();
        return play;
    }

    static void Finish(Play play, int episode, Action? ready = null)
    {
        _ = ModalEpisodeMap.Make(map =>
        {
            map.setClaimedEpisode(Episodes[episode]);
            // Without an action of its own the unlocking starts as soon as the map is ready. A
            // caller that passes one holds it back and has to call triggerUnlock itself.
            map.onReady += ready ?? map.triggerUnlock;
        });
        play.Host.Run(0.2f);
    }

    /// <summary>
    /// Reads the last tooltip below the map, with line breaks turned into spaces so that the
    /// wrapping of the text doesn't matter.
    /// </summary>
    static string Explained => Map!.Object.GetAllBelow<TooltipText>()[^1].Object.GetBelow<Text>()!.Value.ReplaceLineEndings(" ");

    /// <summary>
    /// Goes by the centre alone, whatever becomes of the edges of the item.
    /// </summary>
    static bool Shows(VuzavoviBingoEpisode item) => item.Object.WorldRect.Center.X is > -900 and < 900;

    [Fact]
    public void The_map_shows_every_episode_where_the_player_is_and_what_lies_ahead()
    {
        using Play play = Begin(2);
        _ = ModalEpisodeMap.Make();
        play.Host.Run(0.5f);
        Assert.Equal(Episodes, Items.Select(static item => item.exchangeNode));
        // Two episodes are done, so the two ways up to the third item are full and the rest empty.
        Assert.Equal([1, 1, 0, 0, 0, 0], Ways);
        Assert.True(Shows(Items[2]));
        Assert.Equal(["StateDone", "StateDone", "StateHere", "StateAhead", "StateAhead", "StateAhead"],
            Items.Select(static item => item.Object.GetBelow<EpisodeSign>()!.stateGameObject!.Name));
        Assert.EndsWith(" 16", Items[3].Object.Find("EpisodeSign/StateAhead/pieces")!.Get<Text>()!.Value);
        Assert.EndsWith(" 60", Items[3].Object.Find("EpisodeSign/StateAhead/price")!.Get<Text>()!.Value);

        float width = Items[3].Object.WorldRect.Width;
        play.Host.Tap(Items[3].Object);
        play.Host.Run(2);
        Assert.Equal((width, "Complete Sugar Boulevard first!"), (Items[3].Object.WorldRect.Width, Explained));
        // Each of these names the episode right before it, not the one where the player is.
        foreach (VuzavoviBingoEpisode ahead in Items[4..])
        {
            ahead.tapPlayEpisode();
            play.Host.Run(0.5f);
            Assert.Equal($"Complete {ahead.exchangeNode.siblingPrevious!.typeRow.getString("display_name")} first!", Explained);
        }
        play.Host.Tap(Map!.Object.Find("close")!);
        play.Host.Run(0.5f);
        Assert.Null(Map);
    }

    [Fact]
    public void A_finished_episode_opens_the_next_one_before_the_players_eyes()
    {
        using Play play = Begin(4);
        // The empty action holds the unlocking back, so that the state before it can be looked at.
        Finish(play, 3, static () => { });
        Assert.Equal(Episodes.Skip(1), Items.Select(static item => item.exchangeNode));
        Assert.Equal([1, 1, 1, 0, 0, 0], Ways); // the first one leads here from episodes that aren't shown
        Assert.False(Map!.Object.Find("close")!.Active);
        play.Host.Press(Key.Escape);
        play.Host.Run(2);
        // The items begin with the second episode here, so Items[3] is the fifth, which follows
        // the claimed Episodes[3]. Reading it would throw if Escape had closed the map.
        Assert.False(Items[3].isEpisodeActive);

        Map.triggerUnlock();
        play.Host.Until(static () => Items[3].isEpisodeActive);
        Assert.Equal([1, 1, 1, 1, 0, 0], Ways);
        Assert.True(Shows(Items[3]));
        play.Host.Until(static () => Map == null);
    }

    [Fact]
    public void The_first_time_it_shows_how_far_the_way_leads()
    {
        using Play play = Begin(1, knowsMap: false);
        Finish(play, 0);
        // The last of the six is in view and the first is not: the map stands at the far end
        // before it comes back to open the second.
        Assert.Equal((6, true, false), (Items.Length, Shows(Items[^1]), Shows(Items[0])));
        play.Host.Until(static () => Items[1].isEpisodeActive);
        Assert.True(Shows(Items[1]));
        play.Host.Until(static () => Map == null);
        Assert.False(ZEMBTutorials.TutorialAvailable("ftue_episode_map"));
    }

    [Fact]
    public void After_the_last_episode_nothing_opens()
    {
        using Play play = Begin(6);
        Finish(play, 5);
        Assert.NotNull(Map);
        play.Host.Until(static () => Map == null);
        play.Host.Run(1);
        Assert.Empty(MonoModal.OpenModals);
    }

    [Fact]
    public void A_milestone_pays_on_the_map()
    {
        using Play play = Begin(6, design: ("bingo_episodes", $$"""
            {"like": 1, "id": 7, "node_sequence": 7, "type": "Milestone", "milestone": 1, "req_ml": [], "payout_ml": [{{Design.Coins(500)}}]}
            """));
        int coins = Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");
        Finish(play, 6);
        HashSet<string> said = [];
        play.Host.Until(() =>
        {
            // Collected step by step, since a quip may be gone again when the gift opens.
            said.UnionWith(SharedMascot.GetInstance().Object.GetAllBelow<Text>().Where(TextCheck.IsShown).Select(static text => text.Value));
            return MonoModal.OpenModals.OfType<ModalItemsReceived>().Any();
        });
        Assert.Contains(TypeSelect.Select("episode_complete_quips")!.where("group", "=", 2).rows, quip => said.Contains(quip.getString("text")));
        // The coins are on the account before the player taps to claim them.
        Assert.Equal(coins + 500, Game.Me.getRowSet("currencies").getOrCreate(1).getInt("amount"));
        MonoModal.OpenModals.OfType<ModalItemsReceived>().Single().tapClaim();
        play.Host.Until(static () => Map == null);
    }

    [Fact]
    public void A_milestone_that_the_server_refuses_doesnt_hold_players_on_the_map()
    {
        using Play play = Begin(5, design: ("bingo_episodes", """{"like": 6, "id": 7, "node_sequence": 7, "type": "Milestone", "milestone": 1}"""));
        Finish(play, 6);
        // Five episodes are claimed instead of six, and the row has no empty req_ml as above. The
        // failed claim shows as a message, and closing that has to be enough for the map to go.
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalMessage>().Any());
        MonoModal.OpenModals.OfType<ModalMessage>().Single().close();
        play.Host.Run(3);
        Assert.Empty(MonoModal.OpenModals);
    }
}
