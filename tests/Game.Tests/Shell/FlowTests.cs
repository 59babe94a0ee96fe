/*
 * Plays through interruptions of the normal flow: a stopped server, an ended session, a round that
 * the server refuses and windows planned for a placement. The constructor brings the game to the
 * lobby and waits until its queue is completed, so that no window of the queue gets in the way.
 * EnterRound builds on StartRound and returns when the round is in StateGame; Open then finds the
 * window that a test expects.
 */
namespace GameTests;

/// <summary>What comes between the player and the way that they were on.</summary>
public sealed class FlowTests : IDisposable
{
    const int Room = 1;

    readonly Play play;

    /// <summary>Somebody has signed in with this account elsewhere.</summary>
    bool _isElsewhere;

    public FlowTests()
    {
        // The lambda reads the field when a reply arrives, so a test can start a round normally
        // and set the flag later; replies to other commands stay as they are.
        play = new(options => _design(options) with
        {
            AlterReply = (command, reply) => _isElsewhere && command == "BingoGameEnd" ? $$"""{"code": {{ReplyCode.NoSession}}}""" : reply,
        });
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        Game.loadContext(Constants.Contexts.Lobby);
        play.Host.Until(static () => Context.Get<LobbyMainQueue>()?.completed == true);
    }

    /// <summary>
    /// For the porch, hello may open once and again twice; over has already ended, and yard belongs
    /// to another placement. An end_time of 0 sets no end.
    /// </summary>
    static readonly Func<GameServer.ServerOptions, GameServer.ServerOptions> _design = Design.With(("asset_bundle_invocations", """
            {"id": 1, "placement": "porch", "start_time": 1, "end_time": 0, "unique_name": "hello", "max_invokes": 1, "req_ml": [],
            "anti_req_ml": [], "prefab": "modal/ModalMessage"}
            {"id": 2, "placement": "porch", "start_time": 1, "end_time": 0, "unique_name": "again", "max_invokes": 2, "req_ml": [],
            "anti_req_ml": [], "prefab": "modal/ModalMessage"}
            {"id": 3, "placement": "porch", "start_time": 1, "end_time": 2, "unique_name": "over", "max_invokes": 9, "req_ml": [],
            "anti_req_ml": [], "prefab": "modal/ModalMessage"}
            {"id": 4, "placement": "yard", "start_time": 1, "end_time": 0, "unique_name": "yard", "max_invokes": 9, "req_ml": [], "anti_req_ml": [], "prefab": "modal/ModalMessage"}
            """));

    public void Dispose() => play.Dispose();

    static void StartRound(Action? refused = null) =>
        Helpers.StartBingoGame(BingoGameTypes.Episodic, Room, 1, refused: refused);

    void EnterRound()
    {
        StartRound();
        play.Host.Until(static () => Context.Get<BingoState>()?.state is BingoState.StateGame);
    }

    static T? Open<T>() where T : MonoModal => MonoModal.OpenModals.OfType<T>().FirstOrDefault();

    [Fact]
    public void A_round_begins_when_the_server_is_back()
    {
        play.StopServer();
        StartRound();
        bool refused = false;
        // The first start is still waiting for the stopped server, so this one is turned down
        // before StartRound returns.
        StartRound(() => refused = true);
        Assert.True(refused);
        play.Host.Until(() => Play.Retry != null);
        play.Host.Run(1);
        play.StartServer();
        play.Host.Tap(Play.Retry!);
        play.Host.Until(static () => Context.Get<BingoState>()?.state is BingoState.StateGame);
        Assert.False(SharedLoadingScreenController.hasOpenScreen);
    }

    [Fact]
    public void The_end_of_the_session_waits_for_the_end_of_the_round()
    {
        EnterRound();
        Game.ExpireSession();
        play.Host.Run(1);
        Assert.Null(Open<ModalMessage>());
        Open<ModalBingo>()!.tapQuit();
        play.Host.Run(1);
        play.Host.Tap(Open<ModalConfirm>()!.Object.Find("panel/buttons/yes")!);
        play.Host.Until(static () => Open<ModalMessage>() != null, 5);
        play.Host.Run(3);
        Assert.Equal(Constants.Contexts.Bingo, Game.CurrentContext);
    }

    [Fact]
    public void A_round_that_was_not_counted_is_no_result_of_zero()
    {
        EnterRound();
        // Quitting directly at the server ends the round there while the client plays on, so the
        // result sent later is not accepted.
        _ = new Server.BingoGameQuit(Context.Get<BingoGameInfo>()!.bingoRoomExchange.typeId);
        Context.Get<BingoEnderBallsCalled>()!.requestForceEnd();
        Context.Get<BingoEnderBingosCalled>()!.requestForceEnd();
        // The refusal surfaces as an exception out of Until, which breaks off the wait; the next
        // Until goes on stepping the same host until the player sees the message.
        Assert.Contains("did not accept the round", Assert.Throws<InvalidOperationException>(() => play.Host.Until(static () => Open<ModalMessage>() != null)).Message);
        play.Host.Until(static () => Open<ModalMessage>() != null);
        Assert.Contains("couldn't be counted", Open<ModalMessage>()!.Object.Find("panel/message")!.Get<Text>()!.Value);
        Assert.Null(Open<ModalPostGame>());
        play.Host.Run(1);
        play.Host.Press(Key.Escape);
        play.Host.Until(static () => Game.CurrentContext != Constants.Contexts.Bingo);
    }

    [Fact]
    public void A_round_that_outlives_the_session_is_not_said_to_win_nothing()
    {
        EnterRound();
        _isElsewhere = true;
        Context.Get<BingoEnderBallsCalled>()!.requestForceEnd();
        Context.Get<BingoEnderBingosCalled>()!.requestForceEnd();
        play.Host.Until(static () => Open<ModalMessage>() != null);
        play.Host.Run(3);
        // Single also fails if a second message has opened on top of the first.
        Assert.Contains("Your session has ended", MonoModal.OpenModals.OfType<ModalMessage>().Single().Object.Find("panel/message")!.Get<Text>()!.Value);
        Assert.True(UnpaidRound.IsKept);
    }

    [Fact]
    public void Planned_windows_open_one_after_the_other_and_only_so_often()
    {
        int ended = 0;
        for (int visit = 1; visit <= 3; visit++)
        {
            _ = new AssetBundleLoader.Invocations("porch", () => ended++);
            play.Host.Run(1);
            // Visit 1 opens hello and again, so two windows are closed; visit 2 has just again
            // left, one window; visit 3 has none and ends at once. The callback must not run
            // before the last window closes.
            for (int window = visit; window < 3; window++)
            {
                Assert.Equal(visit - 1, ended);
                Open<ModalMessage>()!.closeNoAnimation();
                play.Host.Run(1);
            }
            Assert.Equal(visit, ended);
        }
    }
}
