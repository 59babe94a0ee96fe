/*
 * Makes one entry of the developers' menu by its template name, without the menu around it, taps
 * one of its buttons and looks at which window is open last.
 */
namespace GameTests;

/// <summary>Entries of the developers' menu that open windows which players seldom see.</summary>
public sealed class WindowEntryTests
{
    [Theory]
    [InlineData("Vellicorn", "up", typeof(ModalVellicornPromotion))]
    [InlineData("Vellicorn", "down", typeof(ModalVellicornDemotion))]
    [InlineData("Vellicorn", "same", typeof(ModalVellicornNoLeagueChange))]
    [InlineData("Vellicorn", "result", typeof(ModalMessage))] // the player takes part in none
    [InlineData("Rating", "window", typeof(ModalRateUs))]
    [InlineData("Rating", "store", typeof(ModalInPlaceOf))]
    public void A_button_opens_its_window(string entry, string button, Type window)
    {
        using var play = new Play();
        play.MakeLayers();
        SceneObject made = Template.Create($"developers/{entry}", CanvasManager.GetLayer(CanvasManager.Layer.UI));
        made.Get<VuzavoviDebug>()!.onOpen();
        play.Host.Run(0.2f);
        play.Host.Tap(made.Find(button)!);
        play.Host.Run(1);
        // IsType wants exactly this class, so a window derived from it would fail. The last open
        // one is the newest.
        Assert.IsType(window, MonoModal.OpenModals[^1]);
    }
}
