namespace GameServer;

/// <summary>The player has chosen a racer and their lucky balls, once for each cup. From now on rounds count.</summary>
sealed class SkelpinRatNumberSelection : Command
{
    const int Balls = 75, Lucky = 3, LuckyWithPass = 4;

    protected override void Run()
    {
        Row mine = Race.Of(Me);
        List<int> balls = List("ballIds").ConvertAll(Values.IntOrZero);
        if (!Race.IsDriving(Me) || mine.Int("active_tournament_game_started") == 1)
            Refuse("the player is in no race, or has chosen");
        if (Design["skelpin_rats"][Int("ratId")] == null || balls.Count < Lucky || balls.Count > (PassTrack.IsOwned(Rules.Player, Now) ? LuckyWithPass : Lucky) ||
            balls.Distinct().Count() != balls.Count || balls.Exists(static ball => ball is < 1 or > Balls))
            Refuse("that is no choice");
        (mine["rat_id"], mine["ball_ids"], mine["active_tournament_game_started"]) = (Int("ratId"), Json.Write(balls.ConvertAll(static object? (ball) => ball)), 1);
    }
}
