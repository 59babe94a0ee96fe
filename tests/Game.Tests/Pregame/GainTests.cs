namespace GameTests;

/// <summary>Back from a round.</summary>
public class GainTests
{
    static ModalPregame1? Pregame => MonoModal.OpenModals.OfType<ModalPregame1>().SingleOrDefault();

    [Fact]
    public void Icons_show_what_a_round_brought_them_and_make_way()
    {
        using var play = new Play();
        Classes.Add(typeof(GainTests).Assembly, "GameTests");
        Template icon = Template.Load("templates/test.xml", new MemoryStream("""
            <template><use template="icons/FeatureIcon" picture="lobby/missions"><TestGain _featureUnlockId="7" _unlockLevelText="StateLocked/level/text"/></use></template>
            """u8.ToArray()));
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        MonoModal.OnModalOpen += modal => _ = modal is ModalPregame1 ? icon.Create(modal.Object.Find("content/icons/tray/holder/list/window/content")) : null;
        ContextPregame.PregameContextData data = new(Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[0], new());
        Game.loadContext(Constants.Contexts.Pregame, data);
        play.Host.Until(static () => Pregame?.Object.GetBelow<TestGain>()!.Gains == 1);
        Assert.Equal((1, false), (Pregame!.Object.Find("content/icons/dim")!.Get<Group>()!.Alpha, Pregame.isInteractable));
        play.Host.Until(static () => Pregame!.isInteractable);
        play.Host.Run(0.5f);
        Assert.Equal((0, null), (Pregame.Object.Find("content/icons/dim")!.Get<Group>()!.Alpha, data.playerBalance));
    }
}

public sealed class TestGain : SharedFeatureIconProgress
{
    public int Gains { get; private set; }

    public override bool hasUpdate()
    {
        _unconfirmedPoints = 5;
        return base.hasUpdate();
    }

    public override Sequence animateProgressSetUp() => new Sequence().Append(() => Gains++).AppendInterval(1);
}
