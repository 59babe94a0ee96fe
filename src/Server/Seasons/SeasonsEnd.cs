namespace GameServer;

/// <summary>Its time is over. What was earned is paid, and stays until the next one begins.</summary>
sealed class SeasonsEnd() : OccasionEnd("season")
{
    protected override void Settle(Occasion occasion) =>
        LateRewards.Keep(SeasonReward.Claim(Call) ?? LateRewards.ClaimAll(CardAlbum.Season.Sets, Call), Call);
}
