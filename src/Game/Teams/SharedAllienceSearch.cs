namespace Ridar;

/// <summary>Teams to join: some that suit the player, or those that are called so.</summary>
public sealed class SharedAllienceSearch : MonoStateMachine
{
    [Field] MonoTray2 _tray;
    [Field] TextField _input;

    int _asked;

    public event Action? onAllianceJoined;

    public void init()
    {
        Game.Me!.defaultRow.onUpdate += handleUser;
        _input.Submitted += _ => tapSearch();
        Ask("");
    }

    public void tapSearch() => Ask(_input.Value.Trim());

    async void Ask(string query)
    {
        int mine = ++_asked;
        _tray.clear();
        toState<StateLoading>();
        ServerRequest reply = await new ServerBase.AlliancesSearch(query);
        if (!Exists(this) || mine != _asked)
            return; // the player looks for something else by now
        List<Map> results = ModalMessage.TellsRefusal(reply) ? [] : [.. (reply.parsed!.GetValueOrDefault("results") as List<object?> ?? []).OfType<Map>()];
        toState(results.Count > 0 ? typeof(StateTeamsAvailable) : typeof(StateTeamsNotAvailable));
        _tray.fillWithLazy<VuzavoviAllianceSearch, Map>(results, initialization: static (item, team) => item.initialize(team));
    }

    void handleUser(VexmorRow me)
    {
        if (Game.Me!.alliance != null)
            onAllianceJoined?.Invoke();
    }

    protected override void OnDestroy()
    {
        if (Game.Me != null)
            Game.Me.defaultRow.onUpdate -= handleUser;
        base.OnDestroy();
    }

    sealed class StateLoading : MonoState<SharedAllienceSearch>;

    sealed class StateTeamsAvailable : MonoState<SharedAllienceSearch>;

    sealed class StateTeamsNotAvailable : MonoState<SharedAllienceSearch>;
}
