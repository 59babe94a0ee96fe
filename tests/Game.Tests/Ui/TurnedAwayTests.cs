/*
 * Runs the game under the house rules that a test sets and checks the modals that hold the player
 * back: maintenance, an old version, a ban and new terms. A Play is made for each test, bringing
 * the host and the clock, and Dispose ends it afterwards. Rules set before Scene.Load meet the
 * start itself, while rules set after Start() are met by a later request.
 */
namespace GameTests;

/// <summary>What stands between the player and the game when the server says so.</summary>
public sealed class TurnedAwayTests : IDisposable
{
    readonly Play play = new();

    public void Dispose() => play.Dispose();

    static T? Open<T>(CanvasManager.Layer layer = CanvasManager.Layer.Modal) where T : MonoModal => CanvasManager.GetLayer(layer).GetBelow<T>();

    /// <summary>
    /// Brings the game past a complete start, for the tests about what happens later.
    /// </summary>
    void Start()
    {
        Scene.Load("Game");
        play.Host.Until(() => BootStrap.Complete);
        play.Host.Run(0.5f);
    }

    [Fact]
    public void Maintenance_stops_the_start_with_a_notice_that_stays()
    {
        play.SetHouseRules("""{"maintenance": true}""");
        Scene.Load("Game");
        play.Host.Step();
        play.Host.Until(() => Open<ModalMessage>(CanvasManager.Layer.DoNotDestroy) != null);
        // The notice has to outlast two seconds, Escape and two seconds more, with the start still
        // incomplete.
        play.Host.Run(2);
        play.Host.Press(Key.Escape);
        play.Host.Run(2);
        Assert.Contains("maintenance", Open<ModalMessage>(CanvasManager.Layer.DoNotDestroy)!.Object.Find("panel/message")!.Get<Text>()!.Value);
        Assert.False(BootStrap.Complete);
    }

    [Fact]
    public void A_game_that_is_too_old_goes_no_further()
    {
        Start();
        play.SetHouseRules("""{"oldest_game": "99.0"}""");
        // The start is already complete, so it takes this request to make the game learn of the
        // rule. Constructing it is enough to send it.
        _ = new ServerBase.GetMe(null);
        play.Host.Until(() => Open<ModalOldVersion>(CanvasManager.Layer.DoNotDestroy) != null);
        play.Host.Press(Key.Escape);
        play.Host.Run(1);
        Assert.NotNull(Open<ModalOldVersion>(CanvasManager.Layer.DoNotDestroy));
    }

    [Fact]
    public void A_start_that_a_ban_has_stopped_goes_on_after_it()
    {
        // The ban ends five seconds from now by the test's clock: after three the start is still
        // held, and within five more it completes without another load.
        play.SetHouseRules($$"""{"bans": {"{{Game.Me!.id}}": {"reason": "Rude words", "until": "{{play.Time.GetUtcNow().AddSeconds(5):s}}"} } }""");
        Scene.Load("Game");
        play.Host.Step();
        play.Host.Until(() => Open<ModalUserBanned>(CanvasManager.Layer.DoNotDestroy) != null);
        play.Host.Run(3);
        Assert.False(BootStrap.Complete);
        play.Host.Until(() => BootStrap.Complete, 5);
        Assert.Null(Open<ModalUserBanned>(CanvasManager.Layer.DoNotDestroy));
    }

    [Fact]
    public void A_ban_is_told_until_it_ends()
    {
        Start();
        ModalUserBanned.Make("Rude words", ServerTime.get() + 3);
        // Telling the same ban twice must leave one modal open.
        ModalUserBanned.Make("Rude words", ServerTime.get() + 3);
        ModalUserBanned ban = Assert.Single(MonoModal.OpenModals.OfType<ModalUserBanned>());
        Assert.Equal("You're locked out. Reason: Rude words", ban.Object.Find("panel/message")!.Get<Text>()!.Value);
        Text time = ban.Object.Find("panel/time")!.Get<Text>()!;
        // A ban of three seconds gets to 2s within 2.1, written with or without a space before the
        // unit.
        play.Host.Until(() => time.Value.Replace(" s", "s") == "You can play again in 2s.", within: 2.1f);
        play.Host.Press(Key.Escape);
        Assert.True(Exists(ban));
        play.Host.Run(3);
        Assert.False(Exists(ban));
    }

    [Fact]
    public void Terms_are_accepted_once_and_then_the_game_goes_on()
    {
        Start();
        int played = 0;
        Helpers.CheckTOS(() => played++);
        Assert.Equal(1, played);
        TypeSelect.Singleton.append("settings", new() { ["9001"] = new Map { ["name"] = "maxSDK_enabled", ["value"] = 1 } });
        // The override raises tos_version to 2 on the row found by name, so the next CheckTOS
        // keeps its callback until accept is tapped.
        TypeSelect.SetOverrides(new() { ["settings"] = new Map { [$"{TypeSelect.Select("settings")!.firstWith("name", "tos_version")!.id}"] = new Map { ["value"] = 2 } } });
        Helpers.CheckTOS(() => played++);
        play.Host.Run(0.5f);
        play.Host.Press(Key.Escape);
        Assert.NotNull(Open<ModalConfirm>()); // they may leave the game
        play.Host.Press(Key.Escape);
        Assert.Equal(1, played);
        play.Host.Tap(Open<ModalTOS>()!.Object.Find("panel/buttons/accept")!);
        play.Host.Until(() => Open<ModalTOS>() == null);
        Assert.Equal(2, played);
        Assert.True(MaxWrapper.Instance.hasUserConsent);
    }
}
