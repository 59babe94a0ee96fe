namespace Ridar;

/// <summary>The best players of this season, and those of all seasons.</summary>
public sealed class SharedEventSeasonsLeaderboards : TournamentBoard
{
    /// <summary>Says until when this season's places count.</summary>
    [Field] Countdown _seasonalText;

    protected override void Start()
    {
        _seasonalText.countTo(Seasons.SeasonsPRow.getInt("end_time"));
        tapSeasonalLeaderboard();
    }

    public void tapSeasonalLeaderboard() => determineLeaderboard(Constants.Tournaments.SeasonsTournament);

    public void tapAllTimeLeaderboard() => determineLeaderboard(Constants.Tournaments.SeasonalTournamentAllTimeTypeId);

    public void tapRewards() => ModalEventSeasonsRewards.Make();

    protected override void Show(RankRow row, TournamentLeaderInfo leader, TournamentInfoData info)
    {
        base.Show(row, leader, info);
        SharedNameTag.On(row, Values.Text(leader.objectId));
    }

    void determineLeaderboard(int type)
    {
        _seasonalText.Object.Active = type == Constants.Tournaments.SeasonsTournament;
        showLeaders(type);
    }
}
