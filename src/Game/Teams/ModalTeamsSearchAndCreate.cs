/*
 * Puts two ways to a team side by side: a card for writing a new one and a search for existing
 * ones. make sets up both and lets either close the modal when it reports that the player has a
 * team. The tabs then switch between StateCreate and StateJoin.
 */
namespace Ridar;

/// <summary>Where players find a team or found one. It goes as soon as they have one.</summary>
public sealed class ModalTeamsSearchAndCreate : MonoModalAnimated
{
    [Field] SharedTeamInfo _teamInfo;
    [Field] SharedAllienceSearch _search;
    [Field] SharedTab _createTab, _joinTab;
    [Field] SharedTabGroup _tabs;

    bool _createFirst;

    public static Task Make(bool create, Action<ModalTeamsSearchAndCreate>? initialization = null,
        string prefabKey = "modal_teams_search_and_create") => Make<ModalTeamsSearchAndCreate>(modal =>
    {
        initialization?.Invoke(modal);
        modal._createFirst = create;
    }, prefabKey);

    public override void make()
    {
        base.make();
        _teamInfo.onAllianceJoined += close;
        _teamInfo.initializeNewClub();
        _search.onAllianceJoined += close;
        _search.init();
        (_createFirst ? _createTab : _joinTab).IsOn = true;
        _tabs.initialize();
    }

    public void tapCreateTeam() => toState<StateCreate>();

    public void tapJoinTeam()
    {
        // Only coming from the create tab starts a fresh search; tapping the join tab while
        // already there keeps the query and its results.
        if (state is StateCreate)
            _search.Reset();
        toState<StateJoin>();
    }

    sealed class StateJoin : MonoState<ModalTeamsSearchAndCreate>;

    sealed class StateCreate : MonoState<ModalTeamsSearchAndCreate>;
}
