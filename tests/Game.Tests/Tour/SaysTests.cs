using Sides = System.Collections.Generic.Dictionary<string, System.Collections.Generic.List<string>>;

namespace GameTests;

public sealed class SaysTests
{
    /// <summary>The evening on which an event has just begun.</summary>
    static readonly TimeSpan _season = new(42, 8, 30, 0);

    /// <summary>Others write there in their own time, or it is another one each time.</summary>
    static readonly string[] _lucky =
    [
        "chat", "modal_bingo", "modal_bingo_bowling", "modal_bingo_castle", "modal_bingo_market", "modal_bingo_magic", "modal_gyrvane", "modal_roll_call_carousel",
    ];

    /// <summary>Streaks and the like begin with a second round.</summary>
    static readonly string[] _again = ["modal_post_game", "modal_post_game"];

    /// <summary>Each is read by somebody who has played for some weeks, by one who has some of everything a season later, and by a new player.</summary>
    [Fact]
    public void Windows_say_what_is_written_down() => Script.Says.AssertSame(
        ("", static luck => Said(new("en", 1280, 720, null, areTricky: true, options => Design.Dye(options) with { Seed = luck }))),
        (", a season later", static luck => Said(new("en", 1280, 720, null, areTricky: true, options => Design.Enrich(Design.Dye(options)) with { Seed = luck }, _season))),
        (", for new players", static luck => Said(new("en", 1280, 720, null, areTricky: true, options => Design.Dye(options) with { Seed = luck }, isNew: true))));

    static Dictionary<string, Sides> Said(Tour tour)
    {
        Dictionary<string, Sides> said = [];
        string window = "";
        tour.Reader = (name, shown) =>
        {
            foreach (AnimatedAfterBingo result in shown.GetAllBelow<AnimatedAfterBingo>()) // which come one after the other
                Add(result.GetType().Name, result.Object);
            if (shown.Get<ModalPostGame>() == null)
                Add(name[window.Length..].TrimStart('.'), shown);
        };
        using (tour)
            foreach (string key in (string[])[.. Tour.Windows.Except(_lucky), .. _again])
            {
                said.TryAdd(window = key, []);
                tour.Visit(key);
            }
        return said;

        void Add(string side, SceneObject shown)
        {
            List<string> words = Words.Of(shown);
            if (words.Count >= (said[window].GetValueOrDefault(side)?.Count ?? 0))
                said[window][side] = words;
        }
    }
}
