namespace Ridar;

/// <summary>Gives the player power-ups during the round: slots that charge, bank one, and cool down after its use.</summary>
public sealed partial class BingoPowerups : Component
{
    /// <summary>What a room's "power_up_trigger_behaviour" says of power-ups that are ready: used as the player has set it, at once, or when tapped.</summary>
    public enum TriggerBehaviours { UserToggle = 0, Auto = 1, Manual = 2 }

    readonly List<PowerupSlot> _powerupSlots = [];
    readonly Dictionary<BingoCardCell, Powerup> _powerupsEarnedFromDaubs = [];
    readonly Dictionary<int, int> _powerupCount = [];
    readonly Dictionary<int, int> _weights = [];

    /// <summary>A power-up of any slot was used.</summary>
    public event Action<Powerup>? onPowerUpUsed;

    /// <summary>Any slot has made a power-up.</summary>
    public event Action<Powerup>? onPowerupsAvailable;

    public IReadOnlyList<PowerupSlot> powerupSlots => _powerupSlots;

    /// <summary>Which daub charged a slot to the full, and what came of it.</summary>
    public IReadOnlyDictionary<BingoCardCell, Powerup> powerupsEarnedFromDaubs => _powerupsEarnedFromDaubs;

    public bool _powerupsAvailable => Get<BingoState>()?.state is BingoState.StateGame;

    internal BingoGameInfo Info => Get<BingoGameInfo>()!;
    internal BingoCards Cards => Get<BingoCards>()!;

    protected override void OnCreate()
    {
        Get<BingoGameGenerator>()!.onGameGenerated += handleGameGenerated;
        Cards.onDaub += daub =>
        {
            if (daub.bingoCardCell.daubReason == BingoCardCell.DaubReason.Free)
                return;
            foreach (PowerupSlot slot in _powerupSlots)
                if (slot.chargeBehaviour == PowerupSlot.ChargeBehaviour.Daub && slot.addChargedEarned() is { } earned)
                    _powerupsEarnedFromDaubs[daub.bingoCardCell] = earned;
        };
    }

    void handleGameGenerated()
    {
        foreach (TypeRow row in Info.powerupOverrides)
            _weights[row.getInt("power_up")] = row.getInt("weight");
        foreach (int id in (Info.bingoRoomRules.getJsonList("power_up_slots") ?? []).ConvertAll(Values.Int))
            _powerupSlots.Add(new(this, BingoGameInfo.Row("power_up_slots", id), Get<BingoGameGenerator>()!.forcedPowerups));
    }

    protected override void Update()
    {
        foreach (PowerupSlot slot in _powerupSlots)
            slot.processUpdate();
    }

    /// <summary>The weight of a power-up in rounds of this grade.</summary>
    internal int Weight(TypeRow powerup) => _weights.TryGetValue(powerup.id, out int weight) ? weight : powerup.getInt("weight");

    internal int Made(int id) => _powerupCount.GetValueOrDefault(id);

    internal void Announce(Powerup powerup)
    {
        addPowerupUsageForced(powerup.id);
        onPowerupsAvailable?.Invoke(powerup);
    }

    internal void Used(Powerup powerup)
    {
        onPowerUpUsed?.Invoke(powerup);
        foreach (PowerupSlot slot in _powerupSlots)
            if (slot.chargeBehaviour == PowerupSlot.ChargeBehaviour.PowerupUse && slot != powerup.slot)
                slot.addChargedEarned();
    }

    public void setFastCharge(bool isBingoStreak)
    {
        foreach (PowerupSlot slot in _powerupSlots)
            slot.setFastCharge(isBingoStreak);
    }

    /// <summary>Counts a power-up towards the most that a game gives.</summary>
    public void addPowerupUsageForced(int id) => _powerupCount[id] = Made(id) + 1;
}
