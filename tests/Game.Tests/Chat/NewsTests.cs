/*
 * Checks how cards of news are compared with the ones before, and that the game's own news lasts
 * through a whole year. The first test feeds lists of ids to the controller and notes what its
 * event reports. The second moves the clock day by day, reads the cards through Today and marks
 * the unread ones as seen.
 */
namespace GameTests;

public class NewsTests
{
    [Fact]
    public void News_come_and_go_and_stay_the_same_while_they_last()
    {
        using var play = new Play();
        List<string> heard = [];
        BrazeContentCardController.OnCardsUpdated += (active, removed, added) => heard.Add($"{Names(active)} -{Names(removed)} +{Names(added)}");
        // From AB to BC, A is removed and C is added, while B stays and is in neither list. After
        // the empty list B counts as added again.
        foreach (string list in (string[])["AB", "BC", "", "B"])
            BrazeContentCardController.handleContentCardUpdate(Json.Write(new Map
            {
                ["mContentCards"] = list.Select(static id => (object?)new Map { ["id"] = id.ToString() }).ToList(),
            }));
        // Text that is no JSON must raise no event: four lines are expected, one for each list
        // above.
        BrazeContentCardController.handleContentCardUpdate("<html>");
        Assert.Equal(["AB - +AB", "BC -A +C", " -BC +", "B - +"], heard);

        BrazeContentCardController.currentActiveCards[0].LogImpression(); // it says nothing but its name
        Assert.True(BrazeContentCardController.currentActiveCards[0].viewed);

        static string Names(IReadOnlyList<StelvaneContentCard> cards) => string.Concat(cards.Select(static card => card.id));
    }

    /// <summary>On each day of a year there is something to read, and what comes back is new once more.</summary>
    [Fact]
    public void News_never_run_dry()
    {
        using var play = new Play();
        NewsOfTheGame news = new();
        int fresh = 0;
        for (int day = 0; day < 365; day++, play.Time.Advance(TimeSpan.FromDays(1)))
        {
            List<Map> cards = Today(news);
            Assert.NotEmpty(cards);
            Assert.All(cards, static card => Assert.InRange(ServerTime.Now, Values.Int(card["ca"]), Values.Int(card["ea"])));
            // Takes the unread cards, oldest first. Marking them as seen below keeps a card that
            // lasts several days from being counted again.
            foreach (Map card in cards.Where(static card => Values.Int(card["v"]) == 0).OrderBy(static card => Values.Int(card["ca"])))
            {
                fresh++;
                TypeRow row = TypeSelect.Select("news", Values.Int(card["id"]))!;
                // A repeating entry begins on the day whose number leaves the remainder from. With
                // every 30 and from 4, day 94 fits, since 94 % 30 is 4.
                if (row.hasColumn("every"))
                    Assert.Equal(row.getInt("from"), ServerTime.Now / 86400 % row.getInt("every")); // it has just begun
                news.Seen(card);
            }
            play.Ask(static done => _ = new ServerBase.Null(_ => done()));
        }
        // That is something new about every five to nine days.
        Assert.InRange(fresh, 40, 80);
    }

    /// <summary>
    /// The list is filled by the callback, so Refresh has to call it before it returns; otherwise
    /// the result is empty.
    /// </summary>
    internal static List<Map> Today(NewsOfTheGame news)
    {
        List<Map> cards = [];
        news.Refresh(text => cards = [.. ((List<object?>)Json.ParseMap(text)!["mContentCards"]!).Cast<Map>()]);
        return cards;
    }
}
