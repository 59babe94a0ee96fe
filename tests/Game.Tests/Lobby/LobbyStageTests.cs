/*
 * Drives the lobby's stage with taps and keys and checks what is on the screen: the turn between
 * podium and event rooms, the mascot's place and words, and the picture with its pieces. Start
 * boots a game for a player made of design rows and stops before the lobby; Enter loads the lobby
 * and waits until its LobbyMainQueue is through. Lobby and Seen look up the window anew at each
 * use, so they follow the lobby of the current visit.
 */
namespace GameTests;

/// <summary>The lobby's stage: the podium, and the rooms of events beside it.</summary>
public sealed class LobbyStageTests
{
    /// <summary>
    /// The last one in the list is the foremost. Null means that none of this kind is open.
    /// </summary>
    static T? Open<T>() where T : MonoModal => MonoModal.OpenModals.OfType<T>().LastOrDefault();

    static ModalLobby Lobby => Open<ModalLobby>()!;

    /// <summary>
    /// Both ends count: 101 to 109 gives nine rows, one of each piece.
    /// </summary>
    static string Pieces(int first, int last) => string.Join('\n', Enumerable.Range(first, last - first + 1)
        .Select(static piece => Design.Row(piece, "bingo_episode_items", $"{piece}", """{"amount": 1}""")));

    /// <summary>
    /// The lobby isn't loaded here, so that a test can still set something up before it. What alter
    /// returns is used as the server's reply to that command.
    /// </summary>
    static Play Start(string newPlayer, Func<string, string, string?>? alter = null)
    {
        Func<GameServer.ServerOptions, GameServer.ServerOptions> design = Design.With(("new_player", newPlayer));
        Play play = new(options => design(options) with { AlterReply = alter });
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        return play;
    }

    static void Enter(Play play)
    {
        // The queue of the last visit may still be there and completed, which would end the wait
        // at once. Only a different one counts.
        LobbyMainQueue? before = Context.Get<LobbyMainQueue>();
        Game.loadContext(Constants.Contexts.Lobby);
        play.Host.Until(() => Context.Get<LobbyMainQueue>() is { completed: true } queue && queue != before);
        play.Host.Run(1);
    }

    /// <summary>What is on the screen.</summary>
    static (bool Podium, bool Map, bool Rooms) Seen => (Shows(Lobby.activeVuzavovi!.Object), Shows(Lobby.Object.Find("content/map")!),
        Shows(Lobby.Object.GetBelow<SharedEventsRoom>()!.Object));

    /// <summary>
    /// The centre decides, within a screen of 1920 by 1080 around zero. What only reaches in from
    /// the side counts as not shown.
    /// </summary>
    static bool Shows(SceneObject o) => o.WorldRect.Center is { X: > -960 and < 960, Y: > -540 and < 540 };

    [Fact]
    public void The_view_turns_to_the_rooms_of_events_stays_there_and_comes_back()
    {
        using Play play = Start(Pieces(101, 101));
        Enter(play);
        Assert.Equal((true, true), (Seen.Podium, Seen.Map));
        // Kept to check that the way back ends where it began and the map doesn't drift.
        float map = Lobby.Object.Find("content/map")!.WorldPosition.Y;

        play.Host.Tap(Lobby.Object.Find("content/events")!);
        Assert.False(Lobby.isInteractable); // the podium is on its way out
        Lobby.disableModal(); // a window may come over it meanwhile
        play.Host.Run(1);
        Lobby.enableModal();
        Assert.Equal((false, false, true), Seen);
        // The turn ended while the lobby was disabled from elsewhere, and enabling it once has to
        // be enough.
        Assert.True(Lobby.isInteractable);

        // A new visit begins where the player was last, so the rooms are shown without a tap.
        Enter(play);
        Assert.Equal((false, false, true), Seen);
        play.Host.Tap(Lobby.Object.Find("content/back")!);
        play.Host.Run(1);
        Assert.Equal((true, true), (Seen.Podium, Seen.Map));
        Assert.Equal(map, Lobby.Object.Find("content/map")!.WorldPosition.Y, 1f);

        play.Host.Tap(Lobby.Object.Find("content/events")!);
        play.Host.Run(1);
        // The back key does the same as the button.
        play.Host.Press(Key.Escape);
        play.Host.Run(1);
        Assert.True(Seen.Podium);
    }

    /// <summary>The game of an event lets him speak there, for one.</summary>
    [Fact]
    public void Ridar_comes_back_to_the_podium_from_another_window()
    {
        using Play play = Start(Pieces(101, 101));
        Enter(play);
        SharedMascot ridar = SharedMascot.GetInstanceMini();
        ModalShop.Make(shop => ridar.setData(new(shop.Object, CanvasManager.Layer.Modal)));
        play.Host.Run(1);
        Open<ModalShop>()!.close();
        play.Host.Run(1);
        // setData has moved him into the shop, so closing it could destroy him along with it. He
        // has to be alive and below the lobby again.
        Assert.True(ridar.Object.IsLive && ridar.Object.IsWithin(Lobby.Object));
    }

    /// <summary>Luck chooses his sentences, so this has to hold for whatever he says.</summary>
    [Fact]
    public void Ridar_speaks_of_the_place_where_the_player_is()
    {
        using Play play = Regular.Come();
        SharedMascot ridar = SharedMascot.GetInstanceMini();
        const string hint = "Each bingo can win us a piece of that picture!";
        foreach (ExchangeNode place in Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes))
        {
            // Places with an even id get one piece and the others none, so both cases of the hint
            // come up.
            bool hasPiece = place.typeId % 2 == 0;
            if (hasPiece)
                Give.Cell(play, "bingo_episode_items", TypeSelect.Select("bingo_episode_items")!.firstWith("episode", $"{place.typeId}")!.id, "amount", 1);
            play.GoToLobby();
            play.Host.Until(() => Said().Any());
            // On arrival he gives the hint only to a player who has no piece of this picture yet.
            Assert.Equal(!hasPiece, Said().Contains(hint));
            HashSet<string> said = [];
            for (int tap = 0; tap < 12; tap++)
            {
                // The sentence under way is ended first, so that each tap brings a new one.
                ridar.forceEndDialog();
                play.Host.Run(1, 0.1f);
                Lobby.Get<LobbyHost>()!.tapMascot();
                play.Host.Run(0.3f, 0.1f);
                said.UnionWith(Said());
            }
            // The hint isn't one of the place's own sentences, so it must not be counted or
            // compared below. Removing it does nothing where he never gave it.
            said.Remove(hint);
            Assert.InRange(said.Count, 2, 4);
            Assert.Empty(said.Except(TypeSelect.Select("bingo_episode_quips")!.where("episode_id", "=", place.typeId).rows.Select(static row => row.getString("text"))));
            // Marks this episode as finished, so that the next turn of the loop enters the lobby
            // at the next place.
            Give.Cell(play, "bingo_episodes", place.typeId, "claims", 1);
            Give.Cell(play, "exchanges", Constants.ExchangeIds.Episodes, "last_claimed", place.typeId);
        }

        // Read afresh at each call, and only from texts that can be seen.
        IEnumerable<string> Said() => ridar.Object.GetAllBelow<Text>().Where(TextCheck.IsShown).Select(static text => text.Value);
    }

    /// <summary>Something else was explained since the last round, so nobody leads there yet.</summary>
    [Fact]
    public void Rooms_of_events_that_have_opened_are_open_before_their_lesson()
    {
        using Play play = Start(Pieces(101, 101));
        Enter(play);
        Game.Me!.getRowSet("feature_unlocks").getOrCreate(Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms)["claims"] = 1;
        ZEMBTutorials.Taught();
        play.Host.Tap(Lobby.Object.Find("content/events")!);
        play.Host.Run(1);
        Assert.All(Lobby.Object.GetAllBelow<VuzavoviEventRoom>(), static room => Assert.DoesNotContain("Locked", room.state!.GetType().Name));
    }

    /// <summary>He is in the lobby, in a window over it, and in a question over that.</summary>
    [Fact]
    public void Only_the_foremost_Ridar_is_seen_whoever_came_last()
    {
        using Play play = Start(Pieces(101, 101));
        Enter(play);
        SharedMascot lobby = SharedMascot.GetInstanceMini();
        // The order is the point: the lobby's Ridar leaves, the window brings its own, and then
        // the lobby's comes in last. He has to stay hidden behind the window even so.
        lobby.animateOut(immediate: true);
        ModalDailyLogin.Make();
        lobby.animateIn();
        play.Host.Run(1);
        Assert.Equal((false, true), (IsSeen(lobby.Object), IsSeen(Open<ModalDailyLogin>()!.Object)));
        ModalConfirm.Make(new("Leave the round?"), null);
        play.Host.Run(1);
        Assert.Equal((false, false, true), (IsSeen(lobby.Object), IsSeen(Open<ModalDailyLogin>()!.Object), IsSeen(Open<ModalConfirm>()!.Object)));

        // He is hidden only by a group with an alpha of exactly 0. Without a group he counts as
        // seen.
        static bool IsSeen(SceneObject o) => o.GetBelow<OneMascot>()!.Object.Get<Group>() is not { Alpha: 0 };
    }

    [Fact]
    public void An_episode_that_the_server_does_not_pay_stays_and_leaves_the_lobby_free()
    {
        // Only the first ExchangesComplete is refused: the count is 0 then and 1 at the next,
        // which gets its real reply. Other commands don't raise it.
        int refused = 0;
        using Play play = Start(Pieces(101, 109), (command, reply) => command == "ExchangesComplete" && refused++ == 0 ? """{"code": 0}""" : reply);
        LobbyView.beginAtEvents();
        // Enter would not do here, because it waits for the queue to complete, and the message has
        // to be closed first.
        Game.loadContext(Constants.Contexts.Lobby);
        play.Host.Until(static () => Open<ModalMessage>() != null);
        Assert.True(Seen.Podium); // it is celebrated there, wherever the player has been before
        play.Host.Press(Key.Escape);
        play.Host.Until(static () => Context.Get<LobbyMainQueue>() is { completed: true });
        play.Host.Run(1);
        // All nine pieces are there, but without the payment the first episode has to stay on the
        // podium.
        Assert.Equal((true, "Starfall Carnival"), (Lobby.isInteractable, Lobby.activeVuzavovi!.exchangeNode.typeRow.getString("display_name")));
        Assert.True(Lobby.Object.Find("content/shop")!.IsLive);
    }

    [Fact]
    public void Pieces_that_a_window_has_brought_fly_into_the_picture_when_it_closes()
    {
        using Play play = Start(Pieces(101, 102));
        Enter(play);
        play.Host.Run(3);
        PuzzleShaderController picture = Lobby.activeVuzavovi!.Object.GetBelow<PuzzleShaderController>()!;
        Assert.Equal(2, Shown());
        play.Host.Tap(Lobby.Object.Find("stage/episode")!.GetBelow<VuzavoviBingoEpisode>()!.Object.Find("play/button")!);
        play.Host.Until(static () => Open<ModalPregame1>() is { isInteractable: true });
        // The piece comes while the window covers the lobby, as if a round had brought it.
        Game.Me!.getRowSet("bingo_episode_items").create(new() { ["amount"] = 1 }, 105);
        play.Host.Press(Key.Escape);
        play.Host.Until(static () => Open<ModalPregame1>() == null);
        // Still two at the moment of closing: the third is counted only after its flight.
        Assert.Equal(2, Shown());
        play.Host.Run(3);
        Assert.Equal(3, Shown());

        // Each piece is one bit, so the number of set bits is the number of pieces, wherever they
        // lie in the picture.
        int Shown() => int.PopCount((int)picture.selectedPieces);
    }
}
