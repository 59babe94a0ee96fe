/*
 * Checks how a milestone shows plays that have come in. Two neighbours on one track are made from
 * the template: the first starts from the count before the gain and animates to the new one, while
 * the second is not yet collected.
 */
namespace GameTests;

/// <summary>A prize on the track of an event's game.</summary>
public class EventMilestoneTests
{
    [Theory]
    [InlineData(7, 3, "4", false, "7", "StateCurrent")]
    [InlineData(3, 5, "0", false, "5", "StateCurrent")] // more came in than this prize has seen
    [InlineData(100, 10, "90", false, "100", "StateCollected")]
    [InlineData(0, 0, "0", true, "0", "StateCollected")] // it was the last one, and the track has begun anew
    public void It_counts_plays_in_and_gives_its_prize(int cents, int gained, string before, bool hadReset, string after, string state)
    {
        using Play play = new(Give.Allow());
        play.MakeLayers();
        // The cell holds the amount after the gain, so the view has to work back: 7 with 3 gained
        // starts at 4, and 3 with 5 gained starts at 0 instead of −2 and ends at 5.
        Give.Cell(play, "currencies", Constants.Currencies.EventBrimletMilestoneCurrency, "amount", cents);
        PayoutsMilestones track = PayoutsMilestones.Get(270006);
        VuzavoviEventMinigameMilestones Show(int index)
        {
            var made = Template.Create("minigames/VuzavoviEventMinigameMilestones", CanvasManager.GetLayer(CanvasManager.Layer.UI)).Get<VuzavoviEventMinigameMilestones>()!;
            made.initialize(track.milestones[index], gained, prizeMultiplier: 1);
            return made;
        }
        VuzavoviEventMinigameMilestones first = Show(0), next = Show(1);
        string Progress() => first.Object.Find("StateCurrent/bar/texts/progress")!.Get<Text>()!.Value;
        Assert.Equal((before, "StateNotCollected"), (Progress(), next.state!.GetType().Name));
        // The task is left alone; running the host carries the animation to its end.
        _ = first.animateToComplete(gained, hadReset);
        play.Host.Run(4);
        Assert.Equal((after, state), (Progress(), first.state!.GetType().Name));
    }
}
