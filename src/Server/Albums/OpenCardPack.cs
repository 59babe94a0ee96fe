/*
 * Payout draws the cards of a pack and returns them as a rule that adds one copy each, without
 * changing the player's rows itself. Apply recounts the album's stars and the packs opened. Both
 * pass over nodes that aren't packs.
 */
namespace GameServer;

/// <summary>Draws the cards of a pack. Its row says how many, how likely each rarity is, and how good the best of them is at least.</summary>
sealed class OpenCardPack : ClaimEffect
{
    public override VexmorMLNode? Payout(ExchangeTree tree, ExchangeNode node, Map said)
    {
        if (!CardAlbum.IsPack(node.Table))
            return null;
        CardAlbum album = AlbumOf(node);
        List<IDesignRow> open = [.. album.OpenCards(Rules)];
        HashSet<int> owned = [.. open.Where(card => album.Copies(Rules, card) > 0).Select(static card => card.Id)];
        List<object?> drawn = [];
        for (int i = 0; i < node.Row.Int("cards"); i++)
        {
            // Only the first card is raised to "best": with a best of 3, a drawn 1 becomes 3 and a
            // drawn 4 stays 4.
            int rarity = Math.Max(Rarity(node.Row), i == 0 ? node.Row.Int("best") : 1);
            List<IDesignRow> alike = open.FindAll(card => card.Int("rarity") == rarity), missing = alike.FindAll(card => !owned.Contains(card.Id));
            // "luck" is a percentage: at 30, the rolls 0 to 29 of 0 to 99 draw from missing cards
            // only. Otherwise any card of that rarity can come, missing ones included.
            List<IDesignRow> from = missing.Count > 0 && Random.Next(100) < node.Row.Int("luck") ? missing : alike;
            IDesignRow card = from[Random.Next(from.Count)];
            // A card drawn here no longer counts as missing for the rest of the pack, though its
            // copy isn't paid yet.
            owned.Add(card.Id);
            drawn.Add(new Map { ["type"] = "cell", ["rowSet"] = album.Cards, ["rowKey"] = Values.Text(card.Id), ["column"] = "amount", ["operator"] = "+=", ["target"] = 1 });
        }
        return Rule(drawn);
    }

    public override void Apply(ExchangeTree tree, ExchangeNode node, int times)
    {
        if (!CardAlbum.IsPack(node.Table))
            return;
        AlbumOf(node).CountStars(Call);
        Count("card_packs", times);
    }

    static CardAlbum AlbumOf(ExchangeNode pack) => pack.Table == CardAlbum.Season.Packs ? CardAlbum.Season : CardAlbum.EventSeason;

    int Rarity(IDesignRow pack)
    {
        List<object?> weights = pack.Value("weights") as List<object?> ?? [];
        // Weights are listed from rarity 1 upwards, so index 2 means rarity 3.
        return 1 + Random.ByWeight([.. Enumerable.Range(0, weights.Count)], i => Values.IntOrZero(weights[i]));
    }
}
