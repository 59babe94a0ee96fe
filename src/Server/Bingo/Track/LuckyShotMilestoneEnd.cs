namespace GameServer;

/// <summary>Its time is over by itself. What was due then is paid when the next one starts.</summary>
sealed class LuckyShotMilestoneEnd() : OccasionEnd("lucky_shot_milestone");
