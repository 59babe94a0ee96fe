using GameServer;

using Sides = System.Collections.Generic.Dictionary<string, System.Collections.Generic.List<string>>;

namespace GameTests;

public sealed class DoesTests
{
    /// <summary>They are another one each time, or come but once.</summary>
    static readonly string[] _once = ["modal_roll_call_carousel", "modal_gyrvane", "modal_ftue_daub_highlighter_end"];

    static readonly int[] _currencies = [Constants.Currencies.DuplicatePackCurrency, Constants.Currencies.SeasonPoints, Constants.Currencies.EventShopCurrency];

    /// <summary>What was tapped before, by luck. Who comes later taps what was in no such state yet.</summary>
    readonly Dictionary<int, HashSet<string>> tapped = [];

    /// <summary>Where something has a price, by luck.</summary>
    readonly Dictionary<int, HashSet<string>> shops = [];

    [Fact]
    public void Windows_do_what_is_written_down_and_say_the_same_when_opened_anew() => Script.Does.AssertSame(
        ("", luck => Done(luck, static options => options)),
        (", for new players", luck => Done(luck, static options => options, isNew: true)),
        (", with everything reached", luck => Done(luck, Design.Enrich, Advance.Finish)),
        (", with nothing to pay it", DoneWithNothing));

    /// <summary>On a set of cards it stands already, and the way to the events is open.</summary>
    [Fact]
    public void What_is_locked_says_why() => Assert.DoesNotContain(Script.Does.Silent, static button => button.Contains("(Locked)") && !button.Contains("SeasonsSet") &&
        !button.Contains("ModalLobby/content/events"));

    Dictionary<string, Sides> Done(int luck, Func<ServerOptions, ServerOptions> change, Action<Play>? advance = null, bool isNew = false)
    {
        using Tour tour = Begin(luck, change, isNew);
        advance?.Invoke(tour.Play);
        foreach (int currency in _currencies)
            Give.Cell(tour.Play, "currencies", currency, "amount", 1000); // there are shops for them
        bool isFirst = tapped.TryAdd(luck, []);
        StaleCheck check = Check(tour, luck);
        foreach (string window in Tour.Windows.Where(static key => key.StartsWith("modal_", StringComparison.Ordinal)).Except(TourTests.Rounds).Except(_once)
                     .OrderByDescending(static key => key == StaleCheck.Lobby)) // while it is locked there what others open
            check.Visit(window);
        shops.TryAdd(luck, []);
        shops[luck].UnionWith(check.Shops);
        if (isFirst)
        {
            check.StayInLobby(36);
            Assert.InRange(check.Comparisons, 80, 400);
        }
        Assert.True(luck > 1 || check.Faults.Count == 0, string.Join('\n', check.Faults));
        check.Deeds.Remove("modal_event_launch"); // what it leads to may take longer to load than a tap is watched
        return check.Deeds;
    }

    Dictionary<string, Sides> DoneWithNothing(int luck)
    {
        using Tour tour = Begin(luck, static options => options);
        StaleCheck check = Check(tour, luck);
        Give.IsThrifty = true;
        try
        {
            Poverty.Begin(tour.Play);
            foreach (string window in Tour.Windows.Where(shops[luck].Contains))
                check.VisitWithNothing(window);
        }
        finally
        {
            Give.IsThrifty = false;
        }
        Assert.True(luck > 1 || check.Faults.Count == 0, string.Join('\n', check.Faults));
        return check.Deeds;
    }

    static Tour Begin(int luck, Func<ServerOptions, ServerOptions> change, bool isNew = false) =>
        new("en", 1280, 720, change: options => change(Publish(Design.Dye(options))) with { Seed = luck }, isNew: isNew);

    /// <summary>The game has a page elsewhere.</summary>
    static ServerOptions Publish(ServerOptions options)
    {
        File.AppendAllLines(Design.Files("settings", options.DesignFolder)[^1], ["""{"name": "facebook_page_url", "value": "https://example.org/ridar"}"""]);
        return options;
    }

    StaleCheck Check(Tour tour, int luck)
    {
        tour.Host.DrawsEvery = luck == 1 ? 3 : 0; // other luck taps the same once more
        StaleCheck check = new(tour, tapped[luck]);
        Device.Shown += check.Hear;
        return check;
    }
}
