/*
 * Runs a reward's cooldown as a two-state machine over the player's row in payouts_timed.
 * Readiness is worked out from that row's last claim time against server time at each read.
 * determineState turns it into StateCooldown or StateReady and raises onClaimStateUpdated on a
 * change; it runs at construction, after a claim and when the cooldown's timer fires. Get shares
 * one instance per id until the cache is cleared.
 */
namespace Ridar;

/// <summary>A reward that comes back some time after each claim, from a list that is walked in order.</summary>
public sealed class PayoutsTimed : StateMachine
{
    static readonly Dictionary<int, PayoutsTimed> _Cache = [];

    readonly int _id;
    readonly TypeRow _typeRow;

    /// <summary>It became ready, or was claimed and cools down.</summary>
    public event Action? onClaimStateUpdated;

    static PayoutsTimed() => Statics.OnReset(_Cache.Clear);

    public PayoutsTimed(int payoutsTimedId)
    {
        // Must be set before _vexmorRow is read further down, which finds its row by this id.
        _id = payoutsTimedId;
        _typeRow = TypeSelect.Select("payouts_timed", _id)!;
        timeRollover = _typeRow.getInt("time_rollover");
        typeTable = new(_typeRow.getString("type_table"),
            TimedPayout.Rewards(RuleWorld.Instance, _typeRow, _vexmorRow!).Cast<TypeRow>().ToDictionary(static row => Values.Text(row.id)));
        updatePayout();
        determineState();
    }

    public static PayoutsTimed Get(int payoutsTimedId) =>
        _Cache.TryGetValue(payoutsTimedId, out PayoutsTimed? known) ? known : _Cache[payoutsTimedId] = new(payoutsTimedId);

    public static void ClearPayoutsCache()
    {
        foreach (PayoutsTimed payout in _Cache.Values)
            payout.dispose();
        _Cache.Clear();
    }

    /// <summary>Until the first claim the server has none, and takes this one away when it sends them all.</summary>
    VexmorRow _vexmorRow => field is { isStored: true } ? field : field = Game.Me!.getRowSet("payouts_timed").getOrCreate(_id);

    public TypeTable typeTable { get; }
    public int timeRollover { get; }

    /// <summary>What the next claim pays.</summary>
    public TypeRow? nextPayout { get; private set; }
    public int _lastClaimTime => _vexmorRow.getInt("last_claim_time");
    public int _lastClaimIndex => _vexmorRow.getInt("last_claim_index");
    public int claims => _vexmorRow.getInt("claims");
    public int claimsLifetime => _vexmorRow.getInt("claims_lifetime");
    public int nextClaimTime => _lastClaimTime + timeRollover;

    /// <summary>Below 0 once it can be claimed.</summary>
    public int timeTillClaimAvailable => nextClaimTime - ServerTime.get();
    public bool cooldownComplete => timeTillClaimAvailable <= 0;
    /// <summary>
    /// StateReady speaks for the cooldown alone; req_ml can still forbid the claim.
    /// </summary>
    public bool claimable => cooldownComplete && _typeRow.Rule("req_ml", RuleWorld.Instance).canAfford();

    public void updatePayout() => nextPayout = (TypeRow?)TimedPayout.Next(RuleWorld.Instance, _typeRow, _vexmorRow);

    public void determineState()
    {
        // With a last claim at 1000 and a rollover of 300, time 1299 leaves 1 and gives
        // StateCooldown; at 1300 nothing is left, which already counts as ready.
        Type target = cooldownComplete ? typeof(StateReady) : typeof(StateCooldown);
        if (state?.GetType() == target)
            return;
        toState(target);
        onClaimStateUpdated?.Invoke();
    }

    public ServerBase.ServerCommand claim(Reply? onBeforeProcess = null, Reply? onAfterProcess = null) =>
        new ServerBase.PayoutsTimedClaim(_id, onBeforeProcess, request =>
        {
            // Comes before determineState, so that listeners to onClaimStateUpdated find the new
            // payout. The caller's callback sees it too, but still with the old state.
            updatePayout();
            onAfterProcess?.Invoke(request);
            determineState();
        });

    sealed class StateCooldown : State<PayoutsTimed>
    {
        public override void enter() => ServerTime.At(_m.nextClaimTime, () =>
        {
            // Leaving the state doesn't cancel the timer here, so a late call must do nothing.
            if (!exited)
                _m.determineState();
        });
    }

    sealed class StateReady : State<PayoutsTimed>;
}
