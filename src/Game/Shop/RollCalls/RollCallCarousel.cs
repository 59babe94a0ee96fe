namespace Ridar;

/// <summary>
/// The offers of the lobby. Up to three stand side by side, with the time that is left; of more than that one shows at a time, and
/// they take turns.
/// </summary>
public sealed partial class RollCallCarousel : MonoStateMachine
{
    const int MaxNumItemsBeforeEnteringCarousel = 3;
    const float TurnTime = 5;

    static readonly List<RollCallCarousel> activeRollCallCarousels = [];

    /// <summary>When offers end.</summary>
    static readonly HashSet<int> _watched = [];

    [Field] MonoTray2 _tray, _dotTray;

    /// <summary>The most important first.</summary>
    readonly List<RollCallItem> _saleItems = [];
    RollCallItem? _active;
    int _turn;

    static RollCallCarousel() => Statics.OnReset(static () =>
    {
        activeRollCallCarousels.Clear();
        _watched.Clear();
    });

    /// <summary>Something may have been bought: looks which offers are left.</summary>
    public static void IterateThroughActiveRollCalls()
    {
        foreach (RollCallCarousel carousel in activeRollCallCarousels)
            carousel.checkInCarouselStatus();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        activeRollCallCarousels.Add(this);
        _saleItems.AddRange((TypeSelect.Select("roll_calls")?.sort("priority", true) ?? []).Where(IsInCarousel).Select(row => new RollCallItem(row, this)));
        _tray.fillWith<VuzavoviCarouselItem, RollCallItem>(_saleItems, static (shown, item) => item.setVuzavovi(shown), item => item.CreateOverride(_tray.Object));
        _dotTray.fillWith<VuzavoviCarouselDot, RollCallItem>(_saleItems, static (dot, item) => item.setDot(dot));
        checkInCarouselStatus();
    }

    /// <summary>What was bought while something covered the lobby may have opened or ended others.</summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        if (_saleItems.Count > 0)
            checkInCarouselStatus();
    }

    static bool IsInCarousel(TypeRow rollCall) => rollCall.getInt("active") == 1 && (rollCall.getJsonDictionary("roll_call_data") ?? []) is var data &&
        (RollCallTypesZEMB.IsOffer(rollCall.getString("roll_call_type"))
            ? TypeSelect.Select("lto_templates", data.GetValueForKey("lto_template_id", 0))?.getBool("in_carousel") == true
            : data.GetValueForKey("carousel_item", 0) != 0);

    void checkInCarouselStatus()
    {
        int available = _saleItems.Count(static item => item.UpdateAvailability());
        if (available > MaxNumItemsBeforeEnteringCarousel)
        {
            if (state is not StateCarousel)
                toState<StateCarousel>();
            if (_active is { available: true })
                ShowTurn();
            else
                playNext();
            return;
        }
        _turn++;
        _active = null;
        if (state is not StateIndiv)
            toState<StateIndiv>();
        foreach (RollCallItem item in _saleItems)
            item.Show(item.available);
        ShowDots();
    }

    /// <summary>Lets the next one have its turn, of as many as may take part.</summary>
    void playNext()
    {
        int turn = ++_turn;
        List<RollCallItem> players = [.. _saleItems.Where(static item => item.available).Take(Helpers.settingInt("roll_call_carousel_max", 2))];
        _active = players.Count == 0 ? null : players[(players.IndexOf(_active!) + 1) % players.Count];
        ShowTurn();
        Helpers.DelayedCallback(this, () =>
        {
            if (turn == _turn)
                playNext();
        }, TurnTime);
    }

    void ShowTurn()
    {
        foreach (RollCallItem item in _saleItems)
            item.Show(item == _active);
        ShowDots();
    }

    void ShowDots()
    {
        _dotTray.Object.Active = state is StateCarousel;
        foreach (RollCallItem item in _saleItems)
            if (!item.available)
                item.dot.disable();
            else if (item == _active)
                item.dot.activate();
            else
                item.dot.deactivate();
    }

    void Open(RollCallItem item)
    {
        if (item.UpdateAvailability())
            ModalRollCallCarousel.Make(_saleItems, item);
        else
            checkInCarouselStatus();
    }

    protected override void OnDestroy()
    {
        activeRollCallCarousels.Remove(this);
        foreach (RollCallItem item in _saleItems)
            item.dispose();
        base.OnDestroy();
    }

    /// <summary>All that there are.</summary>
    sealed class StateIndiv : MonoState;

    /// <summary>One after the other.</summary>
    sealed class StateCarousel : MonoState;
}
