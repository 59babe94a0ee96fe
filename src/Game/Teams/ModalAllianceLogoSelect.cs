/*
 * Lets the player choose a crest for a team. The window fills its tray with the active crests,
 * selects the current one and waits in StateConfirm. Confirming a different crest raises
 * onLogoSelected; a player with a team then goes through StateLoading, which sends the choice to
 * the server, while for one without a team the window just closes and the listener has the choice.
 */
namespace Ridar;

/// <summary>The crests that a team can have.</summary>
public sealed class ModalAllianceLogoSelect : MonoModalAnimated
{
    [Field] MonoTray2 _logoTray;
    [Field] Button _confirmButton;

    readonly List<VuzavoviAllianceLogoSelect> _chicklets = [];
    VuzavoviAllianceLogoSelect? _selectedLogo;
    int _currentAvatarId;

    public event Action<int>? onLogoSelected;

    /// <summary>For the player's team, which has it at once.</summary>
    public static Task Make(Action<ModalAllianceLogoSelect>? initialization = null, string prefabKey = "modal_alliance_logo_select") =>
        MakeNewAlliance(Values.IntOrZero(Game.Me!.alliance!.val("image")), initialization, prefabKey);

    /// <summary>For a team that is still to be founded.</summary>
    public static Task MakeNewAlliance(int currentAvatarId = 1, Action<ModalAllianceLogoSelect>? initialization = null,
        string prefabKey = "modal_alliance_logo_select") => Make<ModalAllianceLogoSelect>(modal =>
    {
        modal.setStartingAvatarId(currentAvatarId);
        initialization?.Invoke(modal);
    }, prefabKey);

    /// <summary>
    /// Only has an effect before make, which reads the id once for the first selection.
    /// </summary>
    public void setStartingAvatarId(int currentAvatarId) => _currentAvatarId = currentAvatarId;

    public override void make()
    {
        base.make();
        // Groups come by falling priority, then crests by theirs within the group. A group without
        // a row counts as priority 0.
        foreach (TypeRow logo in TypeSelect.Select("alliance_avatars")!.rows.Where(static logo => logo.getBool("active"))
            .OrderByDescending(static logo => TypeSelect.Select("alliance_avatar_groups", logo.getInt("group"))?.getInt("priority") ?? 0)
            .ThenByDescending(static logo => logo.getInt("priority")))
        {
            VuzavoviAllianceLogoSelect item = _logoTray.addDefaultVuzavovi<VuzavoviAllianceLogoSelect>(item => item.initData(logo));
            _chicklets.Add(item);
            item.onLogoSelected += Select;
        }
        // Id 0 selects the first crest. Another id that is not among the active ones selects
        // nothing, and the button stays off until a tap.
        if (_chicklets.Find(item => item.type!.id == _currentAvatarId) is { } current)
            Select(current);
        else if (_currentAvatarId == 0 && _chicklets.Count > 0)
            Select(_chicklets[0]);
        _confirmButton.Interactable = _selectedLogo != null;
        toState<StateConfirm>();
    }

    void Select(VuzavoviAllianceLogoSelect logo)
    {
        _selectedLogo?.setSelected(false);
        _selectedLogo = logo;
        logo.setSelected(true);
        _confirmButton.Interactable = true;
    }

    public void tapConfirm()
    {
        // The button is off until something is selected, so there is a selection here.
        int chosen = _selectedLogo!.type!.id;
        if (chosen == _currentAvatarId)
        {
            close();
            return;
        }
        // Listeners hear of the choice before the server has answered.
        onLogoSelected?.Invoke(chosen);
        if (Game.Me!.alliance != null)
            toState<StateLoading>();
        else
            close();
    }

    sealed class StateConfirm : MonoState<ModalAllianceLogoSelect>;

    sealed class StateLoading : MonoState<ModalAllianceLogoSelect>
    {
        public override async void enter(Map? parameters = null)
        {
            ServerRequest reply = await new ServerBase.AlliancesAvatarSet(_m._selectedLogo!.type!.id);
            bool isRefused = ModalMessage.TellsRefusal(reply);
            // The refusal is told even when this state has been left meanwhile, but only a state
            // still entered may move the window on.
            if (exited)
                return;
            if (isRefused)
                toState<StateConfirm>();
            else
                _m.close();
        }
    }
}
