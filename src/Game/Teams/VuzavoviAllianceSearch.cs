/*
 * Shows one team from a map of search results and offers to open or join it. The map is kept,
 * because the passcode is read from it whenever the team is opened or joined. The join button is
 * off while a request runs, and a refused team is taken out of the list above.
 */
namespace Ridar;

/// <summary>A team that the player could join.</summary>
public sealed class VuzavoviAllianceSearch : MonoVuzavovi
{
    [Field] StringLocalized _textMemberCount = new("{0}/{1}");
    [Field] Text _members, _name;
    [Field] Text? _description;
    [Field] Image _avatar;
    [Field] Button _joinButton;

    Map _dict = [];
    Alliance _alliance = null!;

    /// <summary>
    /// Empty if the map has none. The join button's visibility depends on whether there is one.
    /// </summary>
    string Passcode => _dict.TryGetValue("passcode", out object? code) ? Values.Text(code) : "";

    public void initialize(Map dict)
    {
        _dict = dict;
        _alliance = (Alliance)VexmorAuthorityServer.Singleton.get(Values.Text(dict["id"]), "alliance")!;
        int members = dict.GetValueForKey("members", 0), most = Helpers.settingInt("alliance_size");
        _members.Value = new StringLocalized(_textMemberCount.key, members, most).value;
        _name.Value = Values.Text(dict["name"]);
        _description?.Value = ZEMBTeams.Motto(Values.Text(dict.GetValueOrDefault("description")));
        _alliance.loadAvatar(_avatar, false);
        // A full team can't be joined: with a size of 50, 49 members leave the button there and 50
        // hide it.
        _joinButton.Object.Active = members < most && ZEMBTeams.LetsIn(_alliance, Passcode.Length > 0);
    }

    public void tapAllianceInfo() => ModalAllianceInfo.MakeAlliance(_alliance, Passcode);

    /// <summary>Whoever is in a team then leaves the whole window; a team that would not have the player goes from the list.</summary>
    public void tapJoin()
    {
        _joinButton.Interactable = false;
        ZEMBTeams.JoinTeam(Values.Int(_alliance.id), Passcode, reply =>
        {
            // The window may have closed before the reply came, and then there is no button or
            // list left to change.
            if (!Exists(this))
                return;
            _joinButton.Interactable = true;
            if (!reply.wasSuccessful)
                Object.GetAbove<SharedAllienceSearch>()!.LeaveOut(_alliance.id);
        }, () => _joinButton.Interactable = true);
    }
}
