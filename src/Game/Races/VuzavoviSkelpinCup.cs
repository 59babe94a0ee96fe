namespace Ridar;

/// <summary>A cup that can be driven for: open, won, or behind another one.</summary>
public sealed class VuzavoviSkelpinCup : MonoVuzavovi
{
    [Field] Image _sprite;
    [Field] Text _name, _target;
    [Field] MLDisplay _prize;
    [Field] TextLocalized _requirement;

    /// <summary>The player takes part in it now.</summary>
    public event Action<TournamentSync.Tournament>? OnJoin;

    TournamentSync.Tournament? _tournament;

    public TypeRow typeRow { get; private set; } = null!;

    public void initialize(TypeRow cup)
    {
        typeRow = cup;
        _tournament = TournamentSync.FindCurrentTournamentByType(cup.getInt("tournament_id"));
        Helpers.SetContent(_sprite, cup.getRaw("sprite"));
        (_name.Value, _target.Value) = (cup.getStringLocalized("name"), Helpers.Number(cup.getInt("max_score")));
        if (TypeSelect.Select("tournaments", cup.getInt("tournament_id")) is { } type && Vellicorn.getTieredReward(1, type.getInt("reward_id")) is { } prize)
            _prize.fillDisplay(prize);
        if (cup.prev is { } before)
            _requirement.apply(before.getStringLocalized("name"));
        toState(cup.getVXM("complete_ml").canAfford() ? typeof(StateCompleted) : _tournament == null ? typeof(StateNoTournament) : cup.getVXM("req_ml").canAfford() ? typeof(StateNotJoined) : typeof(StateLocked));
    }

    public async void tapJoin()
    {
        if (state is not StateNotJoined)
            return;
        toState<StateJoined>();
        bool isIn = await _tournament!.joinTournament();
        if (!Exists(this))
            return;
        if (isIn)
            OnJoin?.Invoke(_tournament);
        else
            toState<StateNotJoined>();
    }

    sealed class StateNoTournament : MonoState;
    sealed class StateCompleted : MonoState;
    sealed class StateLocked : MonoState;
    sealed class StateJoined : MonoState;
    sealed class StateNotJoined : MonoState;
}
