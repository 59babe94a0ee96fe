namespace GameServer;

/// <summary>The player has seen a challenge for the first time, and gets the boost that comes with it.</summary>
sealed class LevelUpChallengeSeen : Command
{
    protected override void Run()
    {
        int track = Int("milestoneId");
        if (Design[LevelUpChallenge.Table].FirstOrDefault(row => row.Int(LevelUpChallenge.Track) == track) is not { } challenge ||
            Me["payouts_milestones"].Find(track) is not { } mine || mine.Int("end_time") <= Now)
            throw new Refusal(ReplyCode.Refused, "no such challenge runs");
        if (mine.Int("seen") == 1)
            return;
        mine["seen"] = 1;
        Reply["paid"] = Pay(Rule(challenge["payout_ml"]));
    }
}
