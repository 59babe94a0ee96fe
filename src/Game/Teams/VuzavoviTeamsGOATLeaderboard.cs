/*
 * Shows a team's place in the list of all-time records and how many trophies it has of each kind.
 * The entry gives place and name, while the counts come from the team's own rows; a tap opens the
 * team.
 */
namespace Ridar;

/// <summary>How often a team was among the first in a week.</summary>
public sealed class VuzavoviTeamsGOATLeaderboard : MonoVuzavovi
{
    [Field] Text _rank, _name, _firstPlaces, _secondPlaces, _thirdPlaces, _top10;
    [Field] Image _logo;
    [Field] SceneObject _backgroundMe;

    Alliance _alliance = null!;

    public void setRecord(Map entry)
    {
        var team = new TournamentLeaderInfo();
        team.Deserialize(entry);
        _alliance = (Alliance)VexmorAuthorityServer.Singleton.get(Values.Text(team.objectId), "alliance")!;
        (_rank.Value, _name.Value, _backgroundMe.Active) = (Helpers.Number(team.displayRank), team.name, team.isMe);
        Text[] won = [_firstPlaces, _secondPlaces, _thirdPlaces, _top10];
        // The trophy rows are numbered from 1 in the order of the array: 1 to 3 are the first
        // three places and 4 is the top ten.
        for (int i = 0; i < won.Length; i++)
            won[i].Value = $"x{Helpers.Number(_alliance.getRowSet("teams_trophies").getOrCreate(i + 1).getInt("amount"))}";
        _alliance.loadAvatar(_logo, false);
    }

    public void tapMe() => ModalAllianceInfo.MakeAlliance(_alliance);
}
