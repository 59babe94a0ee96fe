/*
 * Shows how many of one symbol the player has, and opens the choice to ask the team for it or to
 * send it. Taps are reported through two events, and SharedTeamsSymbols answers them by keeping a
 * single symbol open and calling deselect on the one that closes. Asking is only possible in
 * StateRequest; StateCooldown counts down to the row's request_expire_time and then goes back. The
 * reveal animation runs apart from all this, under its own flag.
 */
namespace Ridar;

/// <summary>How many the player has of a symbol, and what can be done about it.</summary>
public sealed class VuzavoviTeamsCollectionSymbol : MonoVuzavovi
{
    const int Week = 1;

    [Field] SceneObject _symbol, _giftingOptionsArea;
    [Field] Image _symbolIcon;
    [Field] Text _amountText;
    [Field] Button _giftingSendButton;
    [Field] Countdown _requestCooldownText;

    VexmorRow? _symbolRow;
    bool _selected;
    Tween _revealGrowShrink;
    bool _beckons;

    public event Action<VuzavoviTeamsCollectionSymbol>? onGiftingItemSelected;
    public event Action? onGiftingItemDeselected;

    public Image symbolIcon => _symbolIcon;
    public int amount => _symbolRow?.getInt("amount") ?? 0;

    public override void initData(TypeRow row)
    {
        base.initData(row);
        Helpers.SetContent(_symbolIcon, row.getString("sprite"));
        _symbolRow = Game.Me!.getRowSet("teams_collection_symbols").getOrCreate(row.id);
        _giftingOptionsArea.Active = false;
        updateAmounts();
    }

    /// <summary>
    /// Draws the amount and picks the state from the row as it is now. It needs the type that
    /// initData sets.
    /// </summary>
    public void updateAmounts()
    {
        _symbolRow = Game.Me!.getRowSet("teams_collection_symbols").getOrCreate(type!.id);
        _amountText.Value = Values.Text(amount);
        toState(_symbolRow.getInt("request_expire_time") < ServerTime.Now ? typeof(StateRequest) : typeof(StateCooldown));
    }

    public void tapGiftingSelect()
    {
        // A tap on the open symbol closes it again. Without a team there is nobody to ask or send
        // to, so whatever is open closes.
        if (_selected || Game.Me!.alliance == null)
        {
            onGiftingItemDeselected?.Invoke();
            return;
        }
        _selected = true;
        _symbol.ScaleTo(1.2f, 0.25f);
        _giftingOptionsArea.Active = true;
        _giftingSendButton.Interactable = amount > 0;
        onGiftingItemSelected?.Invoke(this);
    }

    /// <summary>
    /// Changes only this symbol and raises no event, so a listener can call it while handling one.
    /// </summary>
    public void deselect()
    {
        _selected = false;
        _symbol.ScaleTo(1, 0.25f);
        _giftingOptionsArea.Active = false;
    }

    public async void tapAskForGift()
    {
        onGiftingItemDeselected?.Invoke();
        if (state is not StateRequest)
            return;
        // Set before the wait, so that the check above turns away another tap during the cooldown.
        toState<StateCooldown>();
        ServerRequest reply = await new Server.TeamsCollectionRequestSymbol(type!.id, Week);
        if (!Exists(this))
            return;
        // Reads the state from the row again, which undoes the early cooldown if the row holds no
        // running request.
        updateAmounts();
        if (reply.wasSuccessful)
            Features.Of<IShowsTeamRoom>().First().ShowTeamRoom();
        else
            ZEMBTeams.Say("generic_game_error_message");
    }

    public void tapSendGift()
    {
        onGiftingItemDeselected?.Invoke();
        ModalTeamSendItem.Make(type!.id, Week);
    }

    public void playRevealAnimation()
    {
        // A second start would overwrite the running tween, and stopRevealAnimation could then no
        // longer kill it.
        if (_beckons)
            return;
        _beckons = true;
        _symbolIcon.DOFlashWhite(0.8f);
        _revealGrowShrink = _symbolIcon.Object.DOGrowAndShrink(1.15f, 0.5f);
    }

    public void stopRevealAnimation()
    {
        if (!_beckons)
            return;
        _beckons = false;
        _revealGrowShrink.Kill();
        // The tween can be stopped at any size up to 1.15, so the icon is brought back to 1.
        _symbolIcon.Object.ScaleTo(1, 0.25f);
    }

    sealed class StateRequest : MonoState<VuzavoviTeamsCollectionSymbol>;

    sealed class StateCooldown : MonoState<VuzavoviTeamsCollectionSymbol>
    {
        /// <summary>
        /// The symbol may be gone when the countdown ends, hence the check for null.
        /// </summary>
        public override void enter(Map? parameters = null) => _m._requestCooldownText.countTo(_m._symbolRow!.getInt("request_expire_time"), () => _m?.toState<StateRequest>());
    }
}
