/*
 * Stores the rating state and its time; a negative rating leaves the earlier one standing.
 */
namespace GameServer;

sealed class RatingStateUpdate : Command
{
    protected override void Run()
    {
        Me.Personal["rating_state"] = Int("state");
        Me.Personal["rating_time"] = Now;
        if (Int("rating") >= 0)
            Me.Personal["rating"] = Int("rating");
    }
}
