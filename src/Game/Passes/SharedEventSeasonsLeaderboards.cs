namespace Ridar;

/// <summary>The best players of this season, and those of all seasons.</summary>
public sealed class SharedEventSeasonsLeaderboards : TournamentBoard
{
    /// <summary>What the places of this season are good for.</summary>
    [Field] SceneObject _seasonalText;

    protected override void Start() => tapSeasonalLeaderboard();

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
        _seasonalText.Active = type == Constants.Tournaments.SeasonsTournament;
        showLeaders(type);
    }
}
