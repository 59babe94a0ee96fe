/*
 * Holds a round still while the player decides, and runs the power-up that daubs one cell of their
 * choice. HoldRound pauses the ball caller and adds a hold; both enders stay paused while the
 * count is above zero. use() collects the cells, takes a hold and normally starts the timer. The
 * hold is released by requestUseOnCell once a daub is made, or by checkNotUsed when the time is
 * up. A _pause that isn't null means the choice is still open.
 */
namespace Ridar;

public sealed partial class BingoPowerups
{
    /// <summary>
    /// Holds can overlap, so they are counted: with two taken, releasing one leaves the enders
    /// paused.
    /// </summary>
    int _holds;

    /// <summary>While the player chooses a cell or buys what they lack, or the server is asked, no ball is called and the round doesn't end. Gives what lets it go on.</summary>
    /// <param name="time">Before the end, for who has not seen the cards meanwhile.</param>
    internal Action HoldRound(float time = 0)
    {
        Action resume = Get<BingoBallCaller>()!.ballCallPause();
        CountHolds(1);
        // To be called once for each hold, as every call lowers the count. Balls resume at once,
        // while the enders wait for the given time.
        return () =>
        {
            resume();
            if (time > 0)
                Game.DelayedCallback(LetEnd, time);
            else
                LetEnd();
        };

        void LetEnd()
        {
            if (Exists(this))
                CountHolds(-1);
        }
    }

    void CountHolds(int by)
    {
        _holds += by;
        Get<BingoEnderBallsCalled>()?.setEnderPause(_holds > 0);
        Get<BingoEnderBingosCalled>()?.setEnderPause(_holds > 0);
    }

    /// <summary>Stops the balls and lets the player daub any one cell.</summary>
    public sealed class PowerupWildDaub : Powerup
    {
        const float ShortestDuration = 5, Thought = 0.2f;

        readonly List<BingoCardCell> _availableCellsAtCreation = [], _blockedCellsAtCreation = [];
        Action? _pause;
        bool _isExplained;

        public event Action<Daub>? onDaubSelected;
        public event Action? onTimeExpired;

        public PowerupWildDaub(BingoPowerups owner, PowerupSlot? slot, TypeRow row) : base(owner, slot, row)
        {
            // Players who have used few of them get more time to understand what they are asked.
            int uses = Game.Me!.getRowSet("power_ups").getOrCreate(row.id).getInt("uses_lifetime");
            // A setting of 8 gives 8 to players within the limit of uses, a setting of 3 still
            // gives 5.
            duration = uses <= Helpers.settingInt("longer_wild_daub_countdown_uses")
                ? Math.Max(ShortestDuration, Helpers.settingFloat("longer_wild_daub_countdown_duration")) : ShortestDuration;
        }

        public float duration { get; }
        public Daub? daub { get; private set; }
        public BingoCardCell? cellDaubbed { get; private set; }
        public IReadOnlyList<BingoCardCell> availableCellsAtCreation => _availableCellsAtCreation;
        public IReadOnlyList<BingoCardCell> blockedCellsAtCreation => _blockedCellsAtCreation;

        protected override bool HasPlace => Cards.Any(card => !card.complete && card.freeCellsCopy.Exists(isCellDaubable));

        protected override void use()
        {
            _availableCellsAtCreation.Clear();
            _blockedCellsAtCreation.Clear();
            foreach (BingoCard card in Cards)
                if (!card.complete)
                    foreach (BingoCardCell cell in card.freeCellsCopy)
                        (isCellDaubable(cell) ? _availableCellsAtCreation : _blockedCellsAtCreation).Add(cell);
            // Leaves before a hold is taken or base.use() runs.
            if (_availableCellsAtCreation.Count == 0)
                return;
            _pause = bingoPowerups.HoldRound();
            base.use();
            // WaitForExplanation has to be called before this check, at the latest during
            // base.use(). Its caller then owes the call to startPowerupDuration, without which
            // only a daub ends the hold.
            if (_isExplained)
                return;
            startPowerupDuration();
            if (BingoGameInfo.AutoPowerup)
                Game.DelayedCallback(Choose, Thought);
        }

        void Choose()
        {
            // The list dates from use(), so cells daubed or cards completed since then are sorted
            // out.
            List<BingoCardCell> left = _availableCellsAtCreation.FindAll(static cell => !cell.daubed && !cell.card.complete);
            if (left.Count > 0)
                requestUseOnCell(left.Find(static cell => cell.isBlockingBingo) ?? Rng.Pick(left));
        }

        public bool isCellDaubable(BingoCardCell cell)
        {
            // Items that have expired don't count. Instant bingos and extra balls rule the cell
            // out, a blocker only until it is collected.
            foreach (BingoCardItems.CardItem item in Info.bingoCardItems.itemMap.GetValueOrDefault(cell) ?? [])
                switch (item)
                {
                    case { expired: true }: continue;
                    case BingoCardItems.CardItemInstantBingo or BingoCardItems.CardItemMoreBalls: return false;
                    case BingoCardItems.CardItemBlockerBase: return item.collected;
                }
            return true;
        }

        public void requestUseOnCell(BingoCardCell cell)
        {
            // The daub comes last, as it changes the card. If it gives null, the hold stays and
            // another cell can be tried. Reason Free keeps it from charging slots.
            if (_pause == null || !isCellDaubable(cell) || cell.requestDaub(BingoCardCell.DaubReason.Free) is not { } made)
                return;
            (cellDaubbed, daub) = (cell, made);
            // Listeners run while the round is still held, with daub and cellDaubbed already set.
            onDaubSelected?.Invoke(made);
            EndPause();
        }

        /// <summary>The player's time begins with <see cref="startPowerupDuration"/>, when they know what to do.</summary>
        public void WaitForExplanation() => _isExplained = true;

        public void startPowerupDuration() => Game.DelayedCallback(checkNotUsed, duration);

        void checkNotUsed()
        {
            if (_pause != null && Info.usesPowerups)
                Choose(); // nobody may be there who does
            // Null when the player, or Choose just now, has daubed a cell.
            if (_pause == null)
                return;
            onTimeExpired?.Invoke();
            EndPause();
        }

        void EndPause()
        {
            _pause!();
            // Makes later taps and the pending timer do nothing, so the hold is released only
            // once.
            _pause = null;
        }
    }
}
