/*
 * Compares the rounds played with the count stored for the last offer, and leaves the final say
 * and the showing to LuckyShotOffers.
 */
namespace Ridar;

/// <summary>Every so many rounds, players who like the last shot are offered balls for it.</summary>
sealed class OpenLuckyShotRepeatingOffers : PregameStep
{
    public override string Name => "openLuckyShotRepeatingOffers";
    public override bool CanWait => true;

    public override bool IsDue
    {
        get
        {
            int games = Game.Me!.getRowSet("stats").getOrCreate("games_played").getInt("c"), last = Game.Me.personal.getInt("lucky_shot_repeat_offer_last_games_played");
            // A stored 0 skips the wait. Otherwise, with 20 stored and an offset of 10, it is next
            // from 30 rounds on.
            bool isNext = last == 0 || games - last >= Helpers.settingInt("lucky_shot_repeating_offer_games_played_offset");
            return isNext && games >= Helpers.settingInt("lucky_shot_repeating_offer_pregame") && LuckyShotOffers.AreDue;
        }
    }

    public override Task Run() => LuckyShotOffers.Show();
}
