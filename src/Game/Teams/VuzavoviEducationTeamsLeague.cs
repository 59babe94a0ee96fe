/*
 * Finds the weekly team tournament's league with the number _leagueID and shows its members'
 * reward for first place. If the league or the reward is missing, the display isn't filled.
 */
namespace Ridar;

/// <summary>What a league gives each member of the team that wins it.</summary>
public sealed class VuzavoviEducationTeamsLeague : MonoVuzavovi
{
    [Field] int _leagueID;
    [Field] MLDisplay _rewardDisplay;

    protected override void OnCreate()
    {
        base.OnCreate();
        TypeRow? league = TypeSelect.Select("tournament_leagues")?.rows
            .Find(row => row.getInt("tournament_id") == Constants.Tournaments.TeamsWeekly && row.getInt("league_id") == _leagueID);
        if (league != null && Vellicorn.getTieredReward(1, league.getInt("reward_id_members")) is { } reward)
            _rewardDisplay.fillDisplay(reward);
    }
}
