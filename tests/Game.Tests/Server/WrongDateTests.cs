namespace GameTests;

public class WrongDateTests
{
    /// <summary>Whoever once played with a date in the future has all that comes back after a while again on the next day.</summary>
    [Fact]
    public void Nobody_waits_for_a_date_that_was_wrong()
    {
        string folder = Directory.CreateTempSubdirectory("dates").FullName;
        DateTimeOffset today = new ManualTime().GetUtcNow();
        foreach (int day in new[] { 300, 0, 1 })
            using (Play play = new(day == 300 ? Design.With(("new_player", Design.Row(90, "feature_unlocks", "9", """{"claims": 1}"""))) : null, folder, new(today.AddDays(day))))
            {
                if (day != 0)
                    Assert.Equal([1, 1, 1], new[] { 3, 4, 5 }.Select(gift => Claim(play, gift)));
                Assert.Equal(DailyPinata.Today(RuleWorld.Instance), Game.Me!.getRowSet("pinatas").getOrCreate(1).getInt("activate_day"));
            }
        Directory.Delete(folder, recursive: true);
    }

    static int Claim(Play play, int gift)
    {
        int code = 0;
        play.Ask(done => _ = new ServerBase.PayoutsTimedClaim(gift, null, reply => { code = reply.code; done(); }));
        return code;
    }
}
