/*
 * Obstacles that keep their cell from being daubed, and the free daubs that clearing them brings.
 * Clearing goes through collectBlocker to forceCollect, which marks the item as collected before
 * collect runs, so the cell is already open when the free daubs are handed out. The subclasses
 * differ in how they are found and in what they add: adjacent blockers register with the
 * neighbouring cells, and a shell also draws a powerup.
 */
namespace Ridar;

public sealed partial class BingoCardItems
{
    /// <summary>Keeps its cell from being daubed until it is cleared.</summary>
    public abstract class CardItemBlockerBase(BingoCardItems cardItems, BingoCardCell cell, int bingoCardItemId, int funcLevel, int cardCount)
        : CardItem(cardItems, cell, bingoCardItemId, funcLevel, cardCount)
    {
        readonly List<Daub> _daubs = [];

        /// <summary>Daubs that came free with clearing it.</summary>
        public IReadOnlyList<Daub> daubs => _daubs;

        protected override void collect()
        {
            base.collect();
            DaubFree(Values.IntOrZero(data?.GetValueOrDefault("free_daubs")));
        }

        protected void DaubFree(int count)
        {
            // Each turn uses up one daub even when the card returns null for it, so daubs can end
            // up shorter than count.
            for (; count > 0; count--)
                if (cell.card.requestFreeDaub(BingoCardCell.DaubReason.Free, true, false) is { } daub)
                    _daubs.Add(daub);
        }

        public virtual void collectBlocker() => forceCollect();
    }

    /// <summary>Cleared by a daub next to it.</summary>
    public class CardItemBlockerAdjacent : CardItemBlockerBase
    {
        public CardItemBlockerAdjacent(BingoCardItems cardItems, BingoCardCell cell, int bingoCardItemId, int funcLevel, int cardCount)
            : base(cardItems, cell, bingoCardItemId, funcLevel, cardCount)
        {
            // Needs the neighbours to be linked already, as the card does while it makes its
            // cells. A blocker in a corner registers with 2 cells, one in the middle with 4.
            foreach (BingoCardCell near in cell.adjacentCells)
                near.addAdjacentBlocker(this);
        }
    }

    /// <summary>Cleared by a tool that lies on another cell.</summary>
    public sealed class CardItemBlockerSpecial(BingoCardItems cardItems, BingoCardCell cell, int bingoCardItemId, int funcLevel, int cardCount)
        : CardItemBlockerBase(cardItems, cell, bingoCardItemId, funcLevel, cardCount);

    /// <summary>A shell with free daubs inside.</summary>
    public sealed class CardItemBlockerShell : CardItemBlockerAdjacent
    {
        readonly BingoPowerups.PowerupFreeDaubs? _powerup;

        public CardItemBlockerShell(BingoCardItems cardItems, BingoCardCell cell, int bingoCardItemId, int funcLevel, int cardCount)
            : base(cardItems, cell, bingoCardItemId, funcLevel, cardCount)
        {
            // If nothing is drawn or the powerup has no row, the shell still works as a blocker,
            // with no extra daubs and an empty animation name.
            if (TypeSelect.Select("event_corvadi_powerups")?.weightedRandom("weight") is not { } drawn ||
                TypeSelect.Select("power_ups", drawn.getInt("powerup_id")) is not { } inside)
                return;
            _powerup = new(cardItems.Get<BingoPowerups>()!, null, inside);
            clearedAnimationName = inside.id switch { 2 => "shell_claim_triple", 3 => "shell_claim_double", 4 => "shell_claim_single", _ => "" };
        }

        /// <summary>How the room shows what was inside.</summary>
        public string clearedAnimationName { get; } = "";

        public override void collectBlocker()
        {
            // forceCollect ignores a second call by itself, but the daubs below would be given
            // again without this check.
            if (collected)
                return;
            base.collectBlocker();
            // These come on top of the free_daubs that the item's own data may hold.
            DaubFree(_powerup?.numDaubs ?? 0);
        }
    }
}
