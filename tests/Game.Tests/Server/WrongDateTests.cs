namespace GameTests;

public class WrongDateTests
{
    /// <summary>Whoever once played with a date in the future has all that comes back after a while again on the next day.</summary>
    [Fact]
    public void Nobody_waits_for_a_date_that_was_wrong()
    {
        string folder = Directory.CreateTempSubdirectory("dates").FullName;
        DateTimeOffset today = new ManualTime().GetUtcNow();
        long broken = today.AddDays(300).ToUnixTimeSeconds();
        var begin = Design.With(("new_player", string.Join('\n', Design.Row(90, "feature_unlocks", "9", """{"claims": 1}"""),
            Design.Row(91, "piggy_banks", "1", $$"""{"type": 1, "phase": 4, "phase_time": {{broken}}, "end_time": {{broken}}, "total_activations": 1}"""))));
        foreach (int day in new[] { 300, 0, 1 })
            using (Play play = new(day == 300 ? begin : null, folder, new(today.AddDays(day))))
            {
                Assert.True(PiggyBank.Last(RuleWorld.Instance)!.Int("end_time") <= ServerTime.Now); // the next bank comes a day later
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
