namespace GameServer;

/// <summary>A command of the game with the cups.</summary>
abstract class CupsCommand() : EventGameCommand(Corvadi)
{
    const int Corvadi = 9;

    /// <summary>How the player saw the star prize vanish. It stays so, when their doubler ends before they have chosen.</summary>
    protected const string StarDoubled = "star_doubled";

    /// <summary>Of the player's last round.</summary>
    protected int Boost => Math.Max(1, Me.Personal.Int("last_bingo_boost_played"));

    protected CupsDeal Deal => new(Mine, Drawn);

    /// <summary>Puts prizes under the cups, if there is nothing left there. Whoever asks again gets the same ones.</summary>
    protected void Lay()
    {
        int round = Round;
        if (Deal.IsOn(round))
            return;
        DesignRow[] others = [.. Design["event_corvadi_prizes"].Where(prize => prize["boost_level"] == null || prize.Int("boost_level") == Boost)];
        int star = DrawByWeight([.. Design["event_corvadi_stars"]]).Id;
        Deal.Lay(round, star, [DrawByWeight(others).Id, DrawByWeight(others).Id, DrawByWeight(others).Id], tries => Random.NextDouble() < StarOdds(round, tries));
    }

    double StarOdds(int round, int tries)
    {
        DesignRow[] odds = [.. Design["event_corvadi_star_odds"].Where(row => row.Int("round") == round).OrderBy(static row => row.Int("tries"))];
        return (odds.LastOrDefault(row => row.Int("tries") <= tries) ?? odds[0]).Number("weight");
    }
}
