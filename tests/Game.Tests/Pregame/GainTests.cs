/*
 * Plays the return from a round to the window of cards, with an icon in its tray that reports a
 * gain. Enter adds that icon to the window as it opens, then loads the pregame context and hands
 * back its data. The tests wait until TestGain has begun its animation and take playerBalance
 * turning null as the sign that the gains are over. Tweens.Speed is shared by all tweens, so a
 * tap's effect on it has to end with them.
 */
namespace GameTests;

/// <summary>Back from a round.</summary>
public class GainTests
{
    /// <summary>
    /// Null until the window is open, which lets the waits below ask from the start: null == 1 is
    /// false, so they go on waiting.
    /// </summary>
    static ModalPregame1? Pregame => MonoModal.OpenModals.OfType<ModalPregame1>().SingleOrDefault();

    [Fact]
    public void Icons_show_what_a_round_brought_them_while_the_player_chooses()
    {
        using var play = new Play();
        ContextPregame.PregameContextData data = Enter(play);
        play.Host.Until(static () => Pregame?.Object.GetBelow<TestGain>()!.Gains == 1);
        Assert.True(Pregame!.isInteractable);
        Assert.True(Pregame.Object.GetBelow<SharedLobbyIconsTray>()!.Shows(Pregame.Object.GetBelow<TestGain>()!));
        SceneObject column = Pregame.Object.Find("content/icons/tray/holder")!;
        // Measured while the icon is gaining. Afterwards the column must be back to the height of
        // its parent, and so smaller than this.
        float grown = column.Size.Y;
        play.Host.Until(() => data.playerBalance == null);
        play.Host.Run(0.5f);
        Assert.Equal(column.Parent!.Size.Y, column.Size.Y, 0.1f);
        Assert.True(grown > column.Size.Y);
    }

    [Fact]
    public void A_tap_hurries_them_and_nothing_after_them()
    {
        using var play = new Play();
        ContextPregame.PregameContextData data = Enter(play);
        play.Host.Until(static () => Pregame?.Object.GetBelow<TestGain>()!.Gains == 1);
        Assert.Equal(1, Tweens.Speed);
        play.Host.Tap(Scene.Root.Rect.Center);
        Assert.True(Tweens.Speed > 1);
        play.Host.Until(() => data.playerBalance == null);
        Assert.Equal(1, Tweens.Speed);
    }

    [Fact]
    public void They_make_way_for_a_tutorial_at_once()
    {
        // These rows are what the player starts with. Four claims on track 1 make the unlock of a
        // boost due, and the card tutorial is marked as seen so that it does not come first.
        using var play = new Play(Design.With(("new_player", """
            {"id": 990, "row_set": "payouts_milestones", "key": "1", "data": {"claims": 4}}
            {"id": 991, "row_set": "tutorials", "key": "ftue_four_card_unlock", "data": {"seen": 1}}
            {"id": 992, "row_set": "personal", "key": "", "data": {"last_pavilo_claimed": 1}}
            {"id": 993, "row_set": "race_to_pavilo", "key": "1", "data": {"claims": 1}}
            {"id": 994, "row_set": "feature_unlocks", "key": "7", "data": {"claims": 1}}
            {"id": 995, "row_set": "currencies", "key": "71", "data": {"amount": 25}}
            {"id": 996, "row_set": "event_shops", "key": "1", "data": {"end_time": 2000000000}}
            """)));
        ContextPregame.PregameContextData data = Enter(play);
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalBoostUnlock>().Any());
        play.Host.Run(0.5f);
        Assert.Null(data.playerBalance);
        Assert.Equal("25", Pregame!.Object.GetBelow<SharedEventShopIcon>()!.Object.Find("StateActive/balance/text")!.Get<Text>()!.Value);
    }

    static ContextPregame.PregameContextData Enter(Play play)
    {
        // The template below names TestGain, so its assembly must be known before the template is
        // used.
        Classes.Add(typeof(GainTests).Assembly, "GameTests");
        Template icon = Template.Load("templates/test.xml", new MemoryStream("""
            <template><use template="icons/FeatureIcon" picture="lobby/missions"><TestGain _featureUnlockId="7"/></use></template>
            """u8.ToArray()));
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        // Hooked up before the context is loaded, or the window would open without the icon.
        MonoModal.OnModalOpen += modal => _ = modal is ModalPregame1 ? icon.Create(modal.Object.Find("content/icons/tray/holder/list/window/content")) : null;
        ContextPregame.PregameContextData data = new(Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[0], new());
        Game.loadContext(Constants.Contexts.Pregame, data);
        return data;
    }
}

public sealed class TestGain : SharedFeatureIconProgress
{
    /// <summary>
    /// Counted when the sequence plays, not when it is built, so 1 means that the animation has
    /// begun.
    /// </summary>
    public int Gains { get; private set; }

    /// <summary>It stands below what is seen of the column.</summary>
    public override bool isIconLocked() => true;
    public override int getUnlockLevel() => 99;

    public override bool hasUpdate()
    {
        // Set before the base class is asked, so that its answer can take the 5 points into
        // account.
        _unconfirmedPoints = 5;
        return base.hasUpdate();
    }

    public override Sequence animateProgressSetUp() => new Sequence().Append(() => Gains++).AppendInterval(1);
}
