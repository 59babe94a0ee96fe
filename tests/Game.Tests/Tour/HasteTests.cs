/*
 * Sends Haste through the windows and expects no faults, then gives it a window that is ready too
 * late and expects one.
 */
namespace GameTests;

public sealed class HasteTests
{
    [Fact]
    public void What_looks_ready_is()
    {
        using var tour = new Tour("en", 1280, 720);
        Haste haste = Haste.For(tour);
        foreach (string window in Tour.Windows.Where(static key => key.StartsWith("modal_", StringComparison.Ordinal)).Except(TourTests.Rounds))
            haste.Visit(window);
        Assert.True(haste.Faults.Count == 0, string.Join('\n', haste.Faults));
        Assert.InRange(haste.Taps, 60, 400);
    }

    [Fact]
    public void It_notices_a_window_that_only_looks_ready()
    {
        using var tour = new Tour("en", 1280, 720);
        Haste haste = Haste.For(tour);
        // A pause of 3 outlasts Haste's Glance of 0.6 but not its Calm of 8, so only the hasty tap
        // stays without an answer.
        MonoModal.OnModalOpen += static window => window.interactabilityPause(3);
        haste.Visit("modal_convert_wild_puzzle_piece");
        Assert.Single(haste.Faults);
    }
}
