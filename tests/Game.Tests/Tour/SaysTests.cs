using GameServer;

using Sides = System.Collections.Generic.Dictionary<string, System.Collections.Generic.List<string>>;

namespace GameTests;

public sealed class SaysTests
{
    /// <summary>On a Monday, when an event has just begun.</summary>
    static readonly TimeSpan _first = new(-11, -40, 0), _season = _first.Add(TimeSpan.FromDays(42));

    /// <summary>Others write there in their own time, it is another one each time, or it lists all that has happened before.</summary>
    static readonly string[] _lucky =
    [
        "chat", "modal_bingo_bowling", "modal_bingo_castle", "modal_bingo_market", "modal_bingo_magic", "modal_gyrvane", "modal_krandel",
        "modal_measurement", "modal_roll_call_carousel",
    ];

    /// <summary>Who reads each window, beside somebody who has played for some weeks.</summary>
    [Fact]
    public void Windows_say_what_is_written_down() => Script.Says.AssertSame(
        ("", static luck => Said(Read(luck))),
        (", for new players", static luck => Said(Read(luck, later: _first, isNew: true))),
        (", with everything reached", static luck => Said(Read(luck, Design.Enrich), Advance.Finish)),
        (", with everything taken", static luck => Said(Read(luck, Design.Enrich, _season), Advance.Take)));

    static Tour Read(int luck, Func<ServerOptions, ServerOptions>? change = null, TimeSpan later = default, bool isNew = false) => new("en", 1280, 720, areTricky: true,
        change: options => (change?.Invoke(Design.Dye(options)) ?? Design.Dye(options)) with { Seed = luck }, later: later, isNew: isNew);

    static Dictionary<string, Sides> Said(Tour tour, Action<Play>? advance = null)
    {
        advance?.Invoke(tour.Play);
        tour.GoToLobby(isAnew: advance != null);
        Dictionary<string, Sides> said = [];
        string window = "";
        tour.Reader = (name, shown) => said[window][name[window.Length..].TrimStart('.')] = Words.Of(shown);
        using (tour)
        {
            List<string> events = Events(tour); // before any window that gives more of them
            foreach (string key in Tour.Windows.Except(TourTests.Rounds).Except(_lucky))
            {
                said[window = key] = [];
                tour.Visit(key);
            }
            said["modal_lobby"]["events"] = events;
        }
        return said;
    }

    /// <summary>What stands beside the podium, where no window leads.</summary>
    static List<string> Events(Tour tour)
    {
        LobbyView view = MonoModal.OpenModals[0].Get<LobbyView>()!;
        view.zoomInEvents(true);
        tour.Host.Run(3, 0.1f);
        List<string> said = Words.Of(((Component)view.eventRooms!).Object);
        view.zoomInEvents(false);
        tour.GoToLobby();
        return said;
    }
}
