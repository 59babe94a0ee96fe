namespace Ridar;

/// <summary>How far the player is with the cards of the running season, and what that brings.</summary>
static class AlbumHelpers
{
    public static CardAlbum Running => CardAlbum.Running(RuleWorld.Instance);

    public static Exchanges Sets => Exchanges.Get(Running.Sets)!;

    public static IEnumerable<TypeRow> CardsOf(ExchangeNode set) => Running.CardsOf(RuleWorld.Instance, set.typeId).Cast<TypeRow>();

    public static (int Owned, int All) Count(ExchangeNode set)
    {
        List<TypeRow> cards = [.. CardsOf(set)];
        return (cards.Count(static card => Running.Copies(RuleWorld.Instance, card) > 0), cards.Count);
    }

    /// <summary>The stars on the cards of a set.</summary>
    public static (int Owned, int All) Stars(ExchangeNode set) =>
        (Running.Stars(RuleWorld.Instance, set.typeId), CardsOf(set).Sum(static card => card.getInt("rarity")));

    /// <summary>The cards of the whole album.</summary>
    public static (int Owned, int All) Count() => Sets.rootNodes.Select(Count).Aggregate((Owned: 0, All: 0), static (sum, set) => (sum.Owned + set.Owned, sum.All + set.All));

    public static bool IsLocked(ExchangeNode set) => !set.getReq().canAfford();

    /// <summary>What a set has for the player now: its own reward, or those for a part of its cards.</summary>
    public static IEnumerable<ExchangeNode> Due(ExchangeNode set) => set.children.Append(set).Where(static node => node.isClaimable());

    /// <summary>What it pays when it is complete.</summary>
    public static VexmorMLNode PayoutOf(ExchangeNode set) =>
        Seasons.IsNewStyleSeason ? set.typeRow.getVXM(AlbumPayout.OfSet(set.typeRow, Seasons.SeasonsPRow.getInt("has_prestiged"))) : set.getPayout();

    /// <summary>What the whole album pays.</summary>
    public static VexmorMLNode WholePayout => Seasons.IsNewStyleSeason
        ? Seasons.SeasonsTheme!.getVXM(AlbumPayout.OfSeason(Seasons.SeasonsTheme, Seasons.SeasonsPRow.getInt("has_prestiged")))
        : Exchanges.Get(Constants.ExchangeIds.EventHyperShopItems).getNode(SharedDuplicatePackIcon.AllCollections)!.getPayout();

    /// <summary>Takes all that a set has for the player, and shows it. False when the server refuses.</summary>
    public static async Task<bool> Claim(ExchangeNode set)
    {
        VexmorMLNode paid = VexmorML.Make("[]");
        bool claims = false;
        while (Due(set).FirstOrDefault() is { } due)
        {
            ServerRequest reply = await due.claim();
            if (ModalMessage.TellsRefusal(reply))
                break;
            claims = true;
            paid.merge(Helpers.ServerRequestPayout(reply));
        }
        if (claims)
            await Show(paid, set.claimed ? Seasons.NameOf(set.typeRow) : null);
        return claims;
    }

    /// <summary>The reward for the whole album, when it is due. True when there was one.</summary>
    public static async Task<bool> CompleteSeason()
    {
        if (!Seasons.IsNewStyleSeason || !Seasons.CanCompleteSeason)
            return false;
        string name = Seasons.SeasonsTheme!.getString("name");
        ServerRequest reply = await new Server.SeasonsCompleteReward();
        if (reply.wasSuccessful)
            await Show(Helpers.ServerRequestPayout(reply), name, Seasons.SeasonsTheme!.getString("mir_audio"));
        return reply.wasSuccessful;
    }

    /// <param name="complete">What of the album is complete.</param>
    static Task Show(VexmorML paid, string? complete, string sound = "") => ModalItemsReceived.Make(paid, modal =>
    {
        modal.setRetainWithNoTokens(true);
        modal.setIntroSfx(sound);
        if (complete != null)
            modal.setTitleText(new("collections_complete", new StringLocalized(complete).value));
    });
}
