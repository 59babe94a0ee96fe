namespace GameTests;

public class NewsTests
{
    [Fact]
    public void News_come_and_go_and_stay_the_same_while_they_last()
    {
        using var play = new Play();
        List<string> heard = [];
        BrazeContentCardController.OnCardsUpdated += (active, removed, added) => heard.Add($"{Names(active)} -{Names(removed)} +{Names(added)}");
        foreach (string list in (string[])["AB", "BC", "", "B"])
            BrazeContentCardController.handleContentCardUpdate(Json.Write(new Map { ["mContentCards"] = list.Select(static id => (object?)new Map { ["id"] = id.ToString() }).ToList() }));
        BrazeContentCardController.handleContentCardUpdate("<html>");
        Assert.Equal(["AB - +AB", "BC -A +C", " -BC +", "B - +"], heard);

        static string Names(IReadOnlyList<StelvaneContentCard> cards) => string.Concat(cards.Select(static card => card.id));
    }
}
