using Sides = System.Collections.Generic.Dictionary<string, System.Collections.Generic.List<string>>;

namespace GameTests;

public sealed class DoesTests
{
    /// <summary>They are another one each time, or come but once.</summary>
    static readonly string[] _once = ["modal_roll_call_carousel", "modal_gyrvane", "modal_ftue_daub_highlighter_end"];

    static readonly int[] _currencies = [Constants.Currencies.DuplicatePackCurrency, Constants.Currencies.SeasonPoints, Constants.Currencies.EventShopCurrency];

    [Fact]
    public void What_is_open_says_the_same_as_when_it_is_opened_anew_and_keeps_its_word() =>
        Script.Does.AssertSame(("", Done));

    static Dictionary<string, Sides> Done(int luck)
    {
        using var tour = new Tour("en", 1280, 720, change: options => Design.Dye(options) with { Seed = luck });
        foreach (int currency in _currencies)
            Give.Cell(tour.Play, "currencies", currency, "amount", 1000); // there are shops for them
        var check = new StaleCheck(tour);
        foreach (string window in Tour.Windows.Where(static key => key.StartsWith("modal_", StringComparison.Ordinal)).Except(TourTests.Rounds).Except(_once))
            check.Visit(window);
        check.StayInLobby(36);
        Assert.True(luck > 1 || check.Faults.Count == 0, string.Join('\n', check.Faults));
        Assert.InRange(check.Comparisons, 80, 400);
        check.Deeds.Remove("modal_event_launch"); // what it leads to may take longer to load than a tap is watched
        return check.Deeds;
    }
}
