using Sides = System.Collections.Generic.Dictionary<string, System.Collections.Generic.List<string>>;

namespace GameTests;

public sealed class SaysTests
{
    const int Season = 41;

    /// <summary>Others write there in their own time, or it is another one each time.</summary>
    static readonly string[] _lucky =
    [
        "chat", "modal_bingo", "modal_bingo_bowling", "modal_bingo_castle", "modal_bingo_market", "modal_bingo_magic", "modal_gyrvane", "modal_roll_call_carousel",
    ];

    /// <summary>Streaks and the like begin with a second round.</summary>
    static readonly string[] _again = ["modal_post_game", "modal_post_game"];

    /// <summary>Each is read by somebody new, and by somebody who has some of everything a season later.</summary>
    [Fact]
    public void Windows_say_what_is_written_down() => Script.Says.AssertSame(static luck => Said(luck, 0), static luck => Said(luck, Season));

    static Dictionary<string, Sides> Said(int luck, int days)
    {
        Dictionary<string, Sides> said = [];
        string window = "";
        using var tour = new Tour("en", 1280, 720, areTricky: true, days: days,
            change: options => (days > 0 ? Design.Enrich(Design.Dye(options)) : Design.Dye(options)) with { Seed = luck })
        {
            Reader = (name, shown) =>
            {
                foreach (AnimatedAfterBingo result in shown.GetAllBelow<AnimatedAfterBingo>()) // which come one after the other
                    Add(result.GetType().Name, result.Object);
                if (shown.Get<ModalPostGame>() == null)
                    Add(name[window.Length..].TrimStart('.'), shown);
            },
        };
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
