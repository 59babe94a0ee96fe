namespace Ridar;

/// <summary>
/// A team has changed. Where the player sees it, it is looked at again, and what shows it follows. However many lines say so, one
/// question is under way at a time.
/// </summary>
public sealed class SpecialChatTeamRecruitmentJoined : SpecialChatHandler
{
    /// <summary>Teams that the server is being asked about, and whether they have changed since.</summary>
    readonly Dictionary<string, bool> _asked = [];

    public override int Kind => Constants.Chat.Messages.TeamRecruitmentJoined;

    public override async void messageReceived(SocketManager.Quote line)
    {
        string team = line.metaData;
        if (VexmorAuthorityServer.Singleton.get(team, "alliance") is not Alliance known || known.getRowSet("members").count == 0)
            return;
        if (_asked.ContainsKey(team))
        {
            _asked[team] = true;
            return;
        }
        do
        {
            _asked[team] = false;
            await new ServerBase.AlliancesQuickView(team);
        } while (_asked[team]);
        _asked.Remove(team);
    }
}
