/*
 * Searches for teams and lists them, moving between a loading, a filled and an empty state. init,
 * Reset and tapSearch all go through Ask, which keeps the reply in _found for Show to display.
 * LeaveOut removes a team that is gone, and handleUser raises onAllianceJoined when the player's
 * row changes while they have a team.
 */
namespace Ridar;

/// <summary>Teams to join: some that suit the player, or those that are called so.</summary>
public sealed class SharedAllienceSearch : MonoStateMachine
{
    [Field] MonoTray2 _tray;
    [Field] TextField _input;

    int _asked;
    List<Map> _found = [];

    public event Action? onAllianceJoined;

    public void init()
    {
        Game.Me!.defaultRow.onUpdate += handleUser;
        TeamGone.OnGone += LeaveOut;
        _input.Submitted += _ => tapSearch();
        Ask("");
    }

    /// <summary>What somebody has looked for before is no longer of interest.</summary>
    public void Reset()
    {
        _input.Value = "";
        Ask("");
    }

    public void tapSearch() => Ask(_input.Value.Trim());

    async void Ask(string query)
    {
        // Numbers the searches so that only the latest reply counts. If search 1 is answered after
        // search 2 was sent, _asked is 2 and the reply is dropped, whichever order they arrive in.
        int mine = ++_asked;
        _tray.clear();
        toState<StateLoading>();
        ServerRequest reply = await new ServerBase.AlliancesSearch(query);
        if (!Exists(this) || mine != _asked)
            return; // the player looks for something else by now
        // A refusal or a reply without results becomes an empty list, which Show turns into
        // StateTeamsNotAvailable.
        _found = ModalMessage.TellsRefusal(reply) ? [] : [.. (reply.parsed!.GetValueOrDefault("results") as List<object?> ?? []).OfType<Map>()];
        Show();
    }

    void Show()
    {
        toState(_found.Count > 0 ? typeof(StateTeamsAvailable) : typeof(StateTeamsNotAvailable));
        _tray.refillWithLazy<VuzavoviAllianceSearch, Map>(_found, initialization: static (item, team) => item.initialize(team));
    }

    public void LeaveOut(string gone)
    {
        // The removal runs in whatever state the search is in; only the redrawing depends on the
        // list being shown.
        if (_found.RemoveAll(team => Values.Text(team["id"]) == gone) == 0 || state is not StateTeamsAvailable)
            return;
        if (_found.Count > 0)
            Show();
        else
            Reset(); // there are others
    }

    void handleUser(VexmorRow me)
    {
        if (Game.Me!.alliance != null)
            onAllianceJoined?.Invoke();
    }

    protected override void OnDestroy()
    {
        // Both sources can outlive this component, so its handlers are taken off here.
        TeamGone.OnGone -= LeaveOut;
        if (Game.Me != null)
            Game.Me.defaultRow.onUpdate -= handleUser;
        base.OnDestroy();
    }

    sealed class StateLoading : MonoState<SharedAllienceSearch>;

    sealed class StateTeamsAvailable : MonoState<SharedAllienceSearch>;

    sealed class StateTeamsNotAvailable : MonoState<SharedAllienceSearch>;
}
