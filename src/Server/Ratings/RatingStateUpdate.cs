namespace GameServer;

/// <summary>What the player has answered when the game asked how they like it.</summary>
sealed class RatingStateUpdate : Command
{
    protected override void Run()
    {
        int state = Int("state"), rating = Int("rating");
        if (state is < 1 or > 8 || rating is not (-1 or >= 1 and <= 5))
            Refuse("there is no such answer");
        Me.Personal["rating_state"] = state;
        Me.Personal["rating_time"] = Now;
        if (rating > 0)
            Me.Personal["rating"] = rating;
    }
}
