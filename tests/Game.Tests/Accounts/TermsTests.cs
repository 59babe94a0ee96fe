/*
 * Starts the game for a player who has chosen German and not yet accepted the terms, and checks
 * that these come in German and that the start completes only after a tap on accept.
 */
namespace GameTests;

public class TermsTests
{
    [Fact]
    public void Where_they_come_before_everything_else_they_are_in_the_players_language()
    {
        using Play play = new(Give.Allow(Design.With(("settings", """{"id": 990, "name": "use_boostrap_tos", "value": 1}"""))));
        play.Ask(static done => _ = new ServerBase.LangSet("de", _ => done()));
        Give.Cell(play, "personal", "", "tos_accepted", 0);
        // Language and terms are set first, because loading this scene begins the start that is
        // tested.
        Scene.Load("Game");
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalTOS>().Any());
        play.Host.Run(1);
        Assert.False(BootStrap.Complete);
        SceneObject accept = MonoModal.OpenModals.OfType<ModalTOS>().Single().Object.Find("panel/buttons/accept")!;
        Assert.Equal("Annehmen", accept.GetBelow<Text>()!.Value);
        play.Host.Tap(accept);
        play.Host.Until(static () => BootStrap.Complete);
    }
}
