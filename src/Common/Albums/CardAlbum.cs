namespace Common;

/// <summary>Where the cards of one kind of season stand, and how far the player is with them.</summary>
/// <param name="cards">The table of the cards, and the player's rows of them.</param>
/// <param name="setColumn">Names the set of a card.</param>
/// <param name="packs">What the cards come in.</param>
public sealed class CardAlbum(string cards, string setColumn, string sets, string packs)
{
    public static readonly CardAlbum Season = new("seasons_collectables", "set_id", "seasons_sets", "seasons_boxes"),
        EventSeason = new("event_hyper_collectables", "hyper_collection", "event_hyper_collections", "event_hyper_boxes");

    public string Cards => cards;
    public string Sets => sets;
    public string Packs => packs;

    public static CardAlbum Running(IRuleWorld world) => RunningSeason.IsNewStyle(world) ? Season : EventSeason;

    public static bool IsPack(string rowSet) => rowSet == Season.Packs || rowSet == EventSeason.Packs;

    public int SetOf(IDesignRow card) => card.Int(setColumn);

    public IEnumerable<IDesignRow> CardsOf(IRuleWorld world, int set) => world.Table(cards)?.Where(card => SetOf(card) == set) ?? [];

    public int Copies(IRuleWorld world, IDesignRow card) => Values.IntOrZero(world.Player.Row(cards, Values.Text(card.Id)).Value("amount"));

    /// <summary>What the player has of a set, each card counted by its rarity.</summary>
    public int Stars(IRuleWorld world, int set) => CardsOf(world, set).Where(card => Copies(world, card) > 0).Sum(static card => card.Int("rarity"));

    /// <summary>The cards of all sets that are open to the player.</summary>
    public IEnumerable<IDesignRow> OpenCards(IRuleWorld world) =>
        world.ActiveRows(sets).Where(set => set.Rule("req_ml", world).canAfford()).SelectMany(set => CardsOf(world, set.Id));
}
