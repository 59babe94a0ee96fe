/*
 * Shows one cup and lets the player join its tournament. The fixed parts are filled in once by
 * initialize; detectState then looks up the current tournament and picks one state from it. Two of
 * the states run a countdown that ends in Renew, which synchronises and picks again. Joining works
 * only from StateStartingSoon, and a join that fails goes through Renew too.
 */
namespace Ridar;

/// <summary>A cup that can be raced for: open until its next start, won, closed for a while, or behind another one.</summary>
public sealed class VuzavoviSkelpinCup : MonoVuzavovi
{
    [Field] Image _sprite;
    [Field] Text _name, _target, _tournamentId;
    [Field] MLDisplay _prize, _cost;
    [Field] TextLocalized _requirement;
    [Field] Countdown _start, _unlock;

    /// <summary>The player takes part in it now.</summary>
    public event Action<TournamentSync.Tournament>? OnJoin;

    TournamentSync.Tournament? _tournament;

    public TypeRow typeRow { get; private set; } = null!;

    /// <summary>
    /// Reads typeRow, so it can be used only after initialize has set it.
    /// </summary>
    VexmorMLNode Cost => TypeSelect.Select("tournaments", typeRow.getInt("tournament_id"))!.getVXM("join_cost");

    public void initialize(TypeRow cup)
    {
        typeRow = cup;
        Helpers.SetContent(_sprite, cup.getRaw("sprite"));
        (_name.Value, _target.Value) = (cup.getStringLocalized("name"), Helpers.Number(cup.getInt("max_score")));
        if (TypeSelect.Select("tournaments", cup.getInt("tournament_id")) is { } type && Vellicorn.getTieredReward(1, type.getInt("reward_id")) is { } prize)
            _prize.fillDisplay(prize);
        _cost.Object.Active = Cost.tokens.Count > 0;
        _cost.fillDisplay(Cost);
        if (cup.prev is { } before)
            _requirement.apply(before.getStringLocalized("name"));
        detectState();
    }

    public void createToolTip() => TooltipFactory.CreateTooltipText(typeRow.getStringLocalized("name"), _sprite.Object, TooltipBase.Orientation.North);

    public void tapJoin() => IHelpsToPay.For(Cost, Join, null);

    async void Join()
    {
        // Runs as a callback of the payment step, by which time the cup may be gone or a countdown
        // may have moved it to another state.
        if (!Exists(this) || state is not StateStartingSoon)
            return;
        // Leaving StateStartingSoon before the wait makes a second call stop at the check above.
        toState<StateJoined>();
        bool isIn = await _tournament!.joinTournament();
        if (!Exists(this))
            return;
        if (isIn)
            OnJoin?.Invoke(_tournament);
        else
            Renew();
    }

    void detectState()
    {
        _tournament = TournamentSync.FindCurrentTournamentByType(typeRow.getInt("tournament_id"));
        _tournamentId.Value = _tournament != null && Game.Me!.personal.getBool("dev_skelpin") ? Values.Text(_tournament.id) : "";
        // The first match wins. A completed cup stays completed even without a tournament, and the
        // null check comes before Opening, which reads the tournament's start for a premium cup.
        if (typeRow.getVXM("complete_ml").canAfford())
            toState<StateCompleted>();
        else if (_tournament == null || _tournament.startTime >= _tournament.endTime)
            toState<StateNoTournament>();
        else if (!typeRow.getVXM("req_ml").canAfford())
            toState<StateLocked>();
        else if (Opening > ServerTime.Now)
            toState<StateUnlockingSoon>();
        else
            toState<StateStartingSoon>();
    }

    /// <summary>Who has come so far waits for the grand final together with all others.</summary>
    int Opening => Math.Max(Skelpin.UnlockTime(typeRow), typeRow.getBool("premium_cup") ? _tournament!.startTime - Helpers.settingInt("grand_final_join_time", 0) : 0);

    /// <summary>One start has passed, and the server knows the next.</summary>
    async void Renew()
    {
        await TournamentSync.SyncTournaments();
        if (Exists(this))
            detectState();
    }

    sealed class StateNoTournament : MonoState;
    sealed class StateLocked : MonoState;
    sealed class StateJoined : MonoState;

    sealed class StateUnlockingSoon : MonoState<VuzavoviSkelpinCup>
    {
        /// <summary>
        /// A premium cup unlocked at 1000, starting at 5000 with a join time of 600, counts to
        /// 4400, the later of 1000 and 4400; other cups count to their unlock time.
        /// </summary>
        public override void enter(Map? parameters = null) => _m._unlock.countTo(_m.Opening, _m.Renew);
    }

    sealed class StateStartingSoon : MonoState<VuzavoviSkelpinCup>
    {
        /// <summary>
        /// The tournament can't be null here, as detectState enters this state only after checking
        /// it.
        /// </summary>
        public override void enter(Map? parameters = null) => _m._start.countTo(_m._tournament!.startTime, _m.Renew);
    }

    /// <summary>The finish stays the one that was raced to, also when the next ones are measured anew.</summary>
    sealed class StateCompleted : MonoState<VuzavoviSkelpinCup>
    {
        public override void enter(Map? parameters = null)
        {
            // A completed cup may have no tournament or no join; the target then stays the cup's
            // max_score from initialize.
            if (_m._tournament?.join is { } raced)
                _m._target.Value = Helpers.Number(raced.score);
        }
    }
}
