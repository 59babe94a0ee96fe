namespace Ridar;

public sealed partial class BingoPowerups
{
    /// <summary>Something the player can fire once. This class alone does nothing but count as used.</summary>
    public class Powerup
    {
        readonly TypeRow _typeRow;
        bool _useBuyCost, _isAsked;

        /// <summary>It was used.</summary>
        public event Action<Powerup>? onUsed;

        public Powerup(BingoPowerups owner, PowerupSlot? slot, TypeRow row)
        {
            (bingoPowerups, this.slot, _typeRow) = (owner, slot, row);
            data = row.hasColumn("data") ? row.getJsonDictionary("data") ?? [] : [];
            _useBuyCost = !row.getVXM("cost_ml").canAfford();
        }

        protected BingoPowerups bingoPowerups { get; }
        protected Map data { get; }
        protected BingoGameInfo Info => bingoPowerups.Info;
        protected IReadOnlyList<BingoCard> Cards => bingoPowerups.Cards.bingoCards;

        public PowerupSlot? slot { get; }
        public int id => _typeRow.id;
        public string name => _typeRow.getString("name");
        public string prefab => _typeRow.getString("prefab");
        public string picture => _typeRow.getString("sprite");
        public VexmorMLNode buyInGameCost => _typeRow.getVXM("cost_buy_in_game_ml");
        public bool used { get; private set; }

        /// <summary>The player has none in stock, so it is paid for when it is used. Another slot may have given out the last one, too.</summary>
        public bool useBuyCost => _useBuyCost |= !used && !_typeRow.getVXM("cost_ml").canAfford();

        /// <summary>1 is common, 2 rare, 3 legendary.</summary>
        public int tier => _typeRow.getInt("weight_legendary") >= 1 ? 3 : _typeRow.getInt("weight_rare") >= 1 ? 2 : 1;

        /// <summary>What the player's tap does. What comes out of a slot is paid for, and works once the server knows of it.</summary>
        public void requestUse()
        {
            if (used || _isAsked || !bingoPowerups._powerupsAvailable || useBuyCost && !buyInGameCost.canAfford() || !HasPlace)
                return;
            if (slot == null)
            {
                use();
                return;
            }
            _isAsked = true;
            Action resume = bingoPowerups.HoldRound();
            _ = new Server.BingoPowerupUse(id, Info.bingoRoomExchange.exchange.exchangesId, useBuyCost, after: reply =>
            {
                _isAsked = false;
                if (!Exists(bingoPowerups))
                    return; // the player has left the room meanwhile
                if (reply.wasSuccessful)
                    use();
                resume();
            });
        }

        /// <summary>There is a cell that it can do something with.</summary>
        protected virtual bool HasPlace => true;

        /// <summary>Fires it whenever and without pay, as streaks do.</summary>
        public virtual void forceUse() => use();

        /// <summary>Overrides do their work and then call this; not calling it leaves the power-up with the player.</summary>
        protected virtual void use()
        {
            used = true;
            onUsed?.Invoke(this);
        }

        public virtual void dispose() { }

        protected int Int(string key, int without = 0) => data.TryGetValue(key, out object? value) ? Values.Int(value) : without;

        public static Powerup Create(BingoPowerups owner, PowerupSlot? slot, TypeRow row) => row.getString("type") switch
        {
            "FreeDaub" => new PowerupFreeDaubs(owner, slot, row),
            "WildDaub" => new PowerupWildDaub(owner, slot, row),
            "GenerateItems" => new PowerupGenerateItems(owner, slot, row),
            "GenerateInstantBingos" => new PowerupInstantBingo(owner, slot, row),
            "GenerateItemsChest" => new PowerupGenerateItemsChest(owner, slot, row),
            "GenerateStreakBomb" => new PowerupStreakBomb(owner, slot, row),
            "GenerateSingleItem" => new PowerupGenerateSingleItem(owner, slot, row),
            "GenerateSuperJackpotChest" => new PowerupGenerateSuperJackpotChest(owner, slot, row),
            "FastCharge" => new PowerupFastCharge(owner, slot, row),
            "DoubleXP" => new PowerupDoubleXP(owner, slot, row),
            _ => new Powerup(owner, slot, row),
        };
    }

    /// <summary>Some daubs on every card.</summary>
    public sealed class PowerupFreeDaubs(BingoPowerups owner, PowerupSlot? slot, TypeRow row, bool force = false, bool applyDiamondDaub = true) : Powerup(owner, slot, row)
    {
        readonly int _blueCellWeight = row.hasColumn("blue_cell_weight") ? row.getInt("blue_cell_weight") : 0;
        readonly List<Daub> _daubs = [];

        public int numDaubs => Int("daubs", 1) + (applyDiamondDaub && DiamondDaubs.AreOn(Info.rules) ? 1 : 0);
        public IReadOnlyList<Daub> daubs => _daubs;

        protected override bool HasPlace => Cards.Any(static card => !card.complete && card.CellForFreeDaub() != null);

        protected override void use()
        {
            bool rigged = Helpers.settingBool("bingo_rigging_update_enabled");
            int each = numDaubs;
            foreach (BingoCard card in Cards)
                for (int i = 0; i < each; i++)
                    if (card.requestFreeDaub(BingoCardCell.DaubReason.Free, !rigged || Rng.Float(0, 100) > _blueCellWeight, force) is { } daub)
                        _daubs.Add(daub);
            base.use();
        }
    }

    public sealed class PowerupFastCharge(BingoPowerups owner, PowerupSlot? slot, TypeRow row) : Powerup(owner, slot, row)
    {
        protected override void use()
        {
            bingoPowerups.setFastCharge(false);
            base.use();
        }

        public override void forceUse()
        {
            bingoPowerups.setFastCharge(true);
            bingoPowerups.addPowerupUsageForced(id);
            base.use();
        }
    }

    public sealed class PowerupDoubleXP(BingoPowerups owner, PowerupSlot? slot, TypeRow row) : Powerup(owner, slot, row)
    {
        protected override void use()
        {
            base.use();
            Info.requestDoubleXP();
        }
    }
}
