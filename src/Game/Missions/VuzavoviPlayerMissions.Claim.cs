/*
 * Takes the player from a mission's buttons to the server and back. tapClaim sends the claim and
 * then raises OnRefused, or OnClaim when it was paid. A listener to OnClaim plays animateClaim and
 * calls the action it was given, ToBottom, which puts the emptied entry back in order. Two things
 * last across these steps: _isBusy, which keeps a second claim or a paid refresh from starting
 * during a request, and _numbers, the pause of updates that ends with a refusal or with the last
 * step of animateClaim.
 */
namespace Ridar;

public sealed partial class VuzavoviPlayerMissions
{
    const float LeaveTime = 0.25f, LeaveDistance = 1650;

    [Field] SceneObject? _spinner;
    [Field] Sound? _claimSfx, _completeSfx;

    Held? _numbers;
    bool _isBusy;

    /// <summary>The server is asked; either of the next two follows.</summary>
    public event Action? BeforeClaim;

    /// <summary>It was paid. Whoever shows that calls the action at the end, which puts the mission below the others.</summary>
    public event Action<VuzavoviPlayerMissions, Action>? OnClaim;
    public event Action? OnRefused;

    /// <summary>The player goes to where it is played.</summary>
    public event Action? OnGoAction;

    /// <summary>The shop for passes was closed.</summary>
    public event Action? AfterPassClose;

    public void tapGo()
    {
        IPlaceToGo.Lead(missionTypeRow);
        OnGoAction?.Invoke();
    }

    public async void tapPass()
    {
        if (!PlayerMissions.IsPassLocked(missionRow))
            return;
        if (!BingoPass.CanBeOffered)
        {
            TooltipFactory.CreateTooltipText(new StringLocalized("Comes with the bingo pass").value, Object);
            return;
        }
        await BingoPass.Offer();
        // The outcome of the offer is not looked at here: the event comes with or without a pass,
        // and listeners have to ask for themselves.
        if (Exists(this))
            AfterPassClose?.Invoke();
    }

    public async void tapClaim()
    {
        if (_isBusy || !isClaimable)
            return;
        SetBusy(true);
        BeforeClaim?.Invoke();
        // The pause starts before the request, because the reply may bring new amounts long before
        // the reward has flown to its counter.
        _numbers = Held.By(this, MonoShared.PauseUpdates());
        int id = missionTypeRow.id;
        // First missions have a command of their own while their setting is on. All else goes
        // through the common one, which also needs the table and its exchange. The cast gives both
        // branches one type to await.
        ServerRequest reply = await (Table == PlayerMissions.FTUEMissionsTableName && Helpers.settingBool("ftue_missions")
            ? new Server.FTUEMissionsClaim(id)
            : new Server.MissionsClaimMission(id, Table, PlayerMissions.getExchangesId(Table)) as ServerBase.ServerCommand);
        if (!Exists(this))
            return;
        SetBusy(false);
        if (ModalMessage.TellsRefusal(reply))
        {
            _numbers.Dispose();
            OnRefused?.Invoke();
            forceDetectState();
            return;
        }
        AnalyticsManager.LogEvent("mission_claim", new() { ["mission_type"] = Table, ["mission_name"] = missionTypeRow.getString("name") });
        _alert?.Active = false;
        _payoutDisplay.fillDisplay(Helpers.ServerRequestPayout(reply)); // chance has decided
        OnClaim?.Invoke(this, ToBottom);
    }

    /// <summary>The reward flies to its counter, and the mission leaves.</summary>
    public Sequence animateClaim() => new Sequence().Owner(this)
        .Append(() => _buttonStateMachine?.toState<MissionButton.StateClaiming>())
        .AppendSound(_claimSfx)
        .Append(_icon.Object.PunchScale(new(0.3f), 0.4f))
        .Append(() => Helpers.AnimatePayout(_payoutDisplay, disableOrigin: true))
        .AppendInterval(1)
        .AppendSound(_completeSfx)
        .Append(_content.OffsetXTo(LeaveDistance, LeaveTime).Ease(Ease.InQuad))
        .Append(() => _numbers?.Dispose());

    /// <summary>
    /// Undoes what animateClaim did to the entry, which stands 1650 to the side with its reward
    /// gone. The object in front is the last among its siblings and so the lowest in the list,
    /// while detectState uses index 0 for the top.
    /// </summary>
    void ToBottom()
    {
        if (!Exists(this))
            return;
        Object.MoveToFront();
        _content.Offset = default;
        ShowPrize(); // it has flown away
        // Comes last, as the claimed row now leads to another state: a daily mission starts its
        // wait, a weekly one shows its claimed button, and a first mission destroys its object.
        forceDetectState();
    }

    void SetBusy(bool busy)
    {
        _isBusy = busy;
        _spinner?.Active = busy;
    }

    protected override void OnDestroy()
    {
        // The sequences here are owned by this component, and their later steps would reach for
        // objects that are gone.
        Tweens.Kill(this);
        base.OnDestroy();
    }
}
