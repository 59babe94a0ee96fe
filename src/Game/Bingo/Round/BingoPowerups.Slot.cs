/*
 * Runs one slot's cycle of charging, banking and cooling down. Charges come in through
 * addChargedEarned, and the one that reaches the target creates a power-up, first from the forced
 * order and then by weighted chance. The power-up stays banked until its onUsed event leads to
 * handlePowerupUsed, which empties the bank and starts the cooldown that processUpdate counts
 * down. While a power-up is banked or the cooldown runs, charges are ignored.
 */
namespace Ridar;

public sealed partial class BingoPowerups
{
    /// <summary>Charges, banks one power-up until it is used, and cools down.</summary>
    public sealed class PowerupSlot
    {
        /// <summary>By the player's daubs, or by the power-ups used from other slots.</summary>
        public enum ChargeBehaviour { Daub = 0, PowerupUse = 1 }

        readonly BingoPowerups _bingoPowerups;
        readonly TypeRow _slotTypeRow;
        /// <summary>
        /// Ids to give out before chance decides. Each is taken off the queue when tried, even if
        /// it can't be given.
        /// </summary>
        readonly Queue<int> _powerupOrder;
        readonly List<Powerup> _bankedPowerups = [];
        float _cooldownTimeTotal;
        /// <summary>
        /// The next use still gets the cooldown set by setFastCharge; after it, the regular fast
        /// one applies.
        /// </summary>
        bool _pendingFastMode;

        /// <summary>It is charged further than before.</summary>
        public event Action? onCharged;
        public event Action<Powerup>? onPowerUpAvailable;
        public event Action<Powerup>? onPowerUpUsed;

        internal PowerupSlot(BingoPowerups owner, TypeRow row, IEnumerable<int> forcedOrder)
        {
            (_bingoPowerups, _slotTypeRow, _powerupOrder) = (owner, row, new(forcedOrder));
            chargeBehaviour = row.getEnum<ChargeBehaviour>("charge_behaviour");
            _cooldownTimeTotal = BingoGameInfo.FastMode ? 0 : row.getFloat("cooldown_time");
            chargePerPowerup = row.getInt("charge_target");
        }

        public ChargeBehaviour chargeBehaviour { get; }
        public int chargePerPowerup { get; private set; }
        public int chargeEarned { get; private set; }
        public int powerupBankMax => 1;
        public float cooldownTimeRemaining { get; private set; }

        /// <summary>The template that shows the slot.</summary>
        public string vuzavoviPrefab => _slotTypeRow.getString("vuzavovi_prefab");
        public int powerupsRemaining => _powerupOrder.Count;
        public int bankedPowerups => _bankedPowerups.Count;
        public Powerup? banked => _bankedPowerups.FirstOrDefault();

        /// <summary>Counts one charge; returns the power-up if that completed one.</summary>
        internal Powerup? addChargedEarned()
        {
            // Such a charge is lost, not saved up for later.
            if (bankedPowerups >= powerupBankMax || cooldownTimeRemaining > 0)
                return null;
            // Capped, because a slot that found nothing to give stays full: at 4 of 4 another
            // charge leaves 4 and only tries again.
            chargeEarned = Math.Min(chargeEarned + 1, chargePerPowerup);
            onCharged?.Invoke();
            return chargeEarned < chargePerPowerup ? null : tryCreatePowerup();
        }

        /// <summary>Without any power-up to give, the slot stays charged and tries again at the next charge.</summary>
        Powerup? tryCreatePowerup()
        {
            TypeRow? row = null;
            // Forced ids without a row, or that the player has none of in stock, are dropped for
            // good, and the next one is tried.
            while (row == null && _powerupOrder.TryDequeue(out int forced))
                row = TypeSelect.Select("power_ups", forced) is { } next && CanAfford(next) ? next : null;
            row ??= chooseRandomAvailablePowerup();
            if (row == null)
                return null;
            Powerup powerup = Powerup.Create(_bingoPowerups, this, row);
            // Attached before anyone hears of the power-up, so that one used straight from the
            // announcement still leaves the bank and starts the cooldown.
            powerup.onUsed += handlePowerupUsed;
            _bankedPowerups.Add(powerup);
            chargeEarned = 0;
            _bingoPowerups.Announce(powerup);
            onPowerUpAvailable?.Invoke(powerup);
            return powerup;
        }

        static bool CanAfford(TypeRow powerup) => powerup.getVXM("cost_ml").canAfford();

        TypeRow? chooseRandomAvailablePowerup()
        {
            // -1 means no limit per game. With a limit of 2, one already made still allows
            // another, and two don't.
            List<TypeRow> eligible = [.. (_slotTypeRow.getJsonList("power_ups_available") ?? []).Select(static id => TypeSelect.Select("power_ups", id)).OfType<TypeRow>()
                .Where(row => row.getVXM("req_ml").canAfford() && row.getInt("max_per_game") is var most && (most == -1 || most > _bingoPowerups.Made(row.id)))];
            List<TypeRow> affordable = eligible.FindAll(CanAfford);
            // What the player has in stock goes first; only if there is nothing are power-ups
            // offered that must be bought on use.
            List<TypeRow> choice = affordable.Count > 0 ? affordable : eligible;
            // Each row takes its weight off the roll until less than 1 is left. With weights 3, 1
            // and 2, a roll of 4 leaves 1 and then 0, so the second is chosen. If all weights are
            // 0 the first row is taken, and an empty list gives null.
            int left = choice.Sum(_bingoPowerups.Weight) is > 0 and var sum ? Rng.Int(1, sum + 1) : 0;
            return choice.Find(row => (left -= _bingoPowerups.Weight(row)) < 1);
        }

        void handlePowerupUsed(Powerup powerup)
        {
            // The cooldown is set and the bank emptied before others are told, so listeners see
            // the slot as it is after the use.
            cooldownTimeRemaining = _cooldownTimeTotal;
            _bankedPowerups.Remove(powerup);
            onPowerUpUsed?.Invoke(powerup);
            _bingoPowerups.Used(powerup);
            if (_pendingFastMode)
            {
                _pendingFastMode = false;
                _cooldownTimeTotal = _slotTypeRow.getFloat("cooldown_time_fast");
            }
        }

        /// <summary>Replaces what is banked, whatever the charge.</summary>
        public void tryRefreshPowerup()
        {
            foreach (Powerup powerup in _bankedPowerups)
                powerup.dispose();
            _bankedPowerups.Clear();
            // Set to full so that, if no power-up can be made now, the next accepted charge tries
            // again; success resets it to 0. The cooldown isn't consulted.
            chargeEarned = chargePerPowerup;
            tryCreatePowerup();
        }

        public void processUpdate()
        {
            // May end slightly below 0, which the tests for > 0 treat as over.
            if (cooldownTimeRemaining > 0)
                cooldownTimeRemaining -= Clock.Delta;
        }

        /// <summary>Charges faster from now on; a streak's bonus without any wait, a power-up's after its first use.</summary>
        public void setFastCharge(bool ignoreFirstUse)
        {
            chargePerPowerup = _slotTypeRow.getInt("charge_target_fast");
            _pendingFastMode = !ignoreFirstUse;
            // A streak clears any running wait and uses the fast cooldown at once. Otherwise a
            // wait of cooldown_time_fast_first begins immediately, even if the slot was idle.
            _cooldownTimeTotal = _slotTypeRow.getFloat(ignoreFirstUse ? "cooldown_time_fast" : "cooldown_time_fast_first");
            cooldownTimeRemaining = ignoreFirstUse ? 0 : _cooldownTimeTotal;
        }
    }
}
