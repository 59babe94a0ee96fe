/*
 * Defines what an item on a cell is worth and what it does when collected. Both ways in,
 * requestCollect and forceCollect, end in the same sequence: collected is set, the virtual collect
 * applies the effect, then onCollected is raised. Subclasses override collect to claim a bingo,
 * add balls, double the XP or daub a pattern of cells. An item that is collected or expired can't
 * be collected any more, which is how one of a related group shuts out the others.
 */
namespace Ridar;

public sealed partial class BingoCardItems
{
    /// <summary>An item on a cell: collected when the cell is daubed, worth its payout at the end of the round.</summary>
    public class CardItem
    {
        readonly TypeRow _typeRow;

        public event Action<CardItem>? onCollected;
        public event Action<CardItem>? onExpired;

        public CardItem(BingoCardItems cardItems, BingoCardCell cell, int bingoCardItemId, int funcLevel, int cardCount)
        {
            (bingoCardItems, this.cell) = (cardItems, cell);
            // An id without a row throws here, so an item that exists has its type row and the
            // getters below need no null check.
            _typeRow = TypeSelect.Select("bingo_card_items", bingoCardItemId) ?? throw new KeyNotFoundException($"There is no card item {bingoCardItemId}.");
            // Payout and multiplier are worked out once, from the level, card count and rules at
            // creation; later changes to those don't reach an item that already lies on a card.
            payout = RoundBoost.Payout(RuleWorld.Instance, _typeRow, funcLevel, cardCount);
            multiplier = RoundBoost.Multiplier(cardItems.Get<BingoGameInfo>()!.rules, _typeRow);
            data = _typeRow.hasColumn("data") ? _typeRow.getJsonDictionary("data") : null;
        }

        protected BingoCardItems bingoCardItems { get; }
        protected Map? data { get; }

        public int id => _typeRow.id;
        public string name => _typeRow.getString("name");
        public string prefab => _typeRow.getString("prefab");
        public string picture => _typeRow.getString("sprite");
        public bool canBeSuperCharged => _typeRow.getBool("supercharger_enabled");
        public int multiplier { get; }
        public VexmorMLNode payout { get; }
        public BingoCardCell cell { get; }
        public bool expired { get; private set; }
        public bool collected { get; private set; }

        /// <summary>Items that were placed with it and expire when it is collected.</summary>
        public IReadOnlyList<CardItem> relatedItems { get; private set; } = [];

        public void addRelatedItems(IReadOnlyList<CardItem> items) => relatedItems = items;

        /// <summary>Collects it if its cell is daubed.</summary>
        public bool requestCollect()
        {
            // Being daubed is the only condition that forceCollect doesn't check; blockers rely on
            // that, since their cell is still undaubed when they are cleared.
            if (collected || expired || !cell.daubed)
                return false;
            forceCollect();
            return true;
        }

        public void forceCollect()
        {
            if (collected || expired)
                return;
            collected = true; // a daub that it brings may come back to it
            collect();
            // Raised after the effect, so listeners find its results, such as bingo or daubs,
            // filled in. An item collected during the effect raises its own event earlier.
            onCollected?.Invoke(this);
        }

        public virtual void expire()
        {
            expired = true;
            onExpired?.Invoke(this);
        }

        /// <summary>What the item does. Overrides call this too.</summary>
        protected virtual void collect()
        {
            // Without this call from an override the related items would stay collectable. The
            // overrides here make it first, so in a group of 3 the other 2 have expired before the
            // effect can daub their cells.
            foreach (CardItem other in relatedItems)
                other.expire();
        }

        public virtual void dispose() { }
    }

    /// <summary>A bingo at once.</summary>
    public sealed class CardItemInstantBingo : CardItem
    {
        public CardItemInstantBingo(BingoCardItems cardItems, BingoCardCell cell, int bingoCardItemId, int funcLevel, int cardCount)
            : base(cardItems, cell, bingoCardItemId, funcLevel, cardCount) => cell.card.onBeforeBingosClaimed += ExpireWithCard;

        /// <summary>
        /// Null until the item is collected.
        /// </summary>
        public Bingo? bingo { get; private set; }

        protected override void collect()
        {
            base.collect();
            bingo = cell.card.requestInstantBingo(cell);
        }

        void ExpireWithCard(IReadOnlyList<Bingo> _)
        {
            // The card can't claim when it has reached its maximum or when the round isn't at a
            // playable point; either way the item has no more use.
            if (!cell.card.canClaimBingos && !expired)
                expire();
        }

        /// <summary>
        /// The card's event holds on to this item, so it would keep reacting to claims if it
        /// weren't taken off here.
        /// </summary>
        public override void dispose() => cell.card.onBeforeBingosClaimed -= ExpireWithCard;
    }

    public sealed class CardItemMoreBalls(BingoCardItems cardItems, BingoCardCell cell, int bingoCardItemId, int funcLevel, int cardCount)
        : CardItem(cardItems, cell, bingoCardItemId, funcLevel, cardCount)
    {
        /// <summary>
        /// Item is the id for which createItem makes this class; Balls is what one collected item
        /// adds.
        /// </summary>
        public const int Item = 4, Balls = 5;

        protected override void collect()
        {
            base.collect();
            // Relies on the round having a BingoEnderBallsCalled component; without one this fails
            // with a null reference.
            bingoCardItems.Get<BingoEnderBallsCalled>()!.addBalls(Balls);
        }
    }

    public sealed class CardItemDoubleXp(BingoCardItems cardItems, BingoCardCell cell, int bingoCardItemId, int funcLevel, int cardCount)
        : CardItem(cardItems, cell, bingoCardItemId, funcLevel, cardCount)
    {
        protected override void collect()
        {
            base.collect();
            bingoCardItems.Get<BingoGameInfo>()!.requestDoubleXP();
        }
    }

    /// <summary>Daubs cells around it or in line with it.</summary>
    public class CardItemDaubPattern(BingoCardItems cardItems, BingoCardCell cell, int bingoCardItemId, int funcLevel, int cardCount, BingoCard.DaubPattern pattern)
        : CardItem(cardItems, cell, bingoCardItemId, funcLevel, cardCount)
    {
        readonly List<Daub> _daubs = [];
        /// <summary>
        /// The key is compared by value, so a caller can look up a daub with a new DaubPosition
        /// made from column and row.
        /// </summary>
        readonly Dictionary<DaubPosition, Daub> _dictDaubAndPosition = [];

        public readonly record struct DaubPosition(int column, int row);

        internal BingoCard.DaubPattern Pattern => pattern;

        public IReadOnlyList<Daub> daubs => _daubs;
        public IReadOnlyDictionary<DaubPosition, Daub> dictDaubAndPosition => _dictDaubAndPosition;

        protected override void collect()
        {
            base.collect();
            DaubAround(false);
        }

        /// <summary>
        /// Adds to the lists without clearing them, so several passes gather their daubs together.
        /// </summary>
        protected void DaubAround(bool force)
        {
            foreach (Daub daub in cell.card.requestDaubPattern(cell, pattern, BingoCardCell.DaubReason.Free, force))
            {
                _daubs.Add(daub);
                _dictDaubAndPosition[new(daub.bingoCardCell.column, daub.bingoCardCell.row)] = daub;
            }
        }
    }

    /// <summary>Fired by a streak, it goes off even when the round is not being played.</summary>
    public sealed class CardItemDaubPatternStreakBomb(
        BingoCardItems cardItems, BingoCardCell cell, int bingoCardItemId, int funcLevel, int cardCount, BingoCard.DaubPattern pattern)
        : CardItemDaubPattern(cardItems, cell, bingoCardItemId, funcLevel, cardCount, pattern)
    {
        protected override void collect()
        {
            base.collect();
            // The base has already made a pass without force. This one asks for the same pattern
            // with force and adds the daubs that the first pass didn't get.
            DaubAround(true);
        }
    }

    /// <summary>One of the letters that make a bingo together.</summary>
    public sealed class CardItemCollectionBingo(BingoCardItems cardItems, BingoCardCell cell, int bingoCardItemId, int funcLevel, int cardCount)
        : CardItem(cardItems, cell, bingoCardItemId, funcLevel, cardCount);
}
