namespace Ridar;

/// <summary>A team's place in the week, what each of its members gets for that, and whether it would go up or down with it.</summary>
public sealed class VuzavoviTeamsLeaderboard : RankRow
{
    [Field] Image _logo, _nextLeague;
    [Field] SceneObject _upArrow, _downArrow;

    int _rank;

    public void setRecord(TournamentLeaderInfo entry, TypeRow league)
    {
        _rank = entry.absoluteRank;
        var team = (Alliance)VexmorAuthorityServer.Singleton.get(Values.Text(entry.objectId), "alliance")!;
        initialize(_rank, entry.name, null, Math.Max(0, entry.score), Vellicorn.getTieredReward(_rank, league.getInt("reward_id_members")), entry.isMe,
            () => ModalAllianceInfo.MakeAlliance(team));
        team.loadAvatar(_logo, false);
        Helpers.SetContent(_nextLeague, ModalTeamsLeaderboards.IconOf(league));
    }

    /// <param name="promoteRank">The last place that rises.</param>
    /// <param name="demoteRank">The last one that doesn't fall.</param>
    public void setNextLeague(int promoteRank, int demoteRank, TypeRow? promotion, TypeRow? demotion)
    {
        bool up = promotion != null && _rank <= promoteRank, down = !up && demotion != null && _rank > demoteRank;
        (_upArrow.Active, _downArrow.Active) = (up, down);
        if (up || down)
            Helpers.SetContent(_nextLeague, ModalTeamsLeaderboards.IconOf(up ? promotion! : demotion!));
    }
}
