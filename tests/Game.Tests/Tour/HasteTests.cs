namespace GameTests;

public sealed class HasteTests
{
    [Fact]
    public void What_looks_ready_is()
    {
        using var tour = new Tour("en", 1280, 720);
        Haste haste = Haste.For(tour);
        foreach (string window in new[] { "modal_level_up_challenge", "modal_event_shop", "modal_event_minigame_vantorels", "modal_shop_chain_template", "modal_event_minigame_pelmar" })
            haste.Visit(window);
        Console.Error.WriteLine($"TAPS {haste.Taps}");
        Assert.True(haste.Faults.Count == 0, string.Join('\n', haste.Faults));
        Assert.InRange(haste.Taps, 60, 400);
    }
}
