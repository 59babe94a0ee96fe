/*
 * Sums up one card as plain values that can be turned into a map and sent. The main constructor
 * copies the card's counts at that moment and tallies its items by id, so it has to run once play
 * on the card is over; later claims don't show up in it. Deserialize fills an object made with the
 * empty constructor.
 */
namespace Ridar;

/// <summary>What a card achieved, as it is reported to the server.</summary>
public sealed class BingoCardResults : ISerialized
{
    public int bingosClaimed, skelpinBonusAmount, cardNum;
    public bool isFireCard;

    /// <summary>How many items of each kind the card collected.</summary>
    public Dictionary<int, int> cardItems = [];

    /// <summary>How far the round was at each claim.</summary>
    public List<int> bingosClaimedWhen = [];

    public BingoCardResults() { }

    public BingoCardResults(BingoCard card, IReadOnlyDictionary<BingoCard, List<BingoCardItems.CardItem>> cardItemMap)
    {
        (bingosClaimed, skelpinBonusAmount, cardNum, isFireCard) = (card.bingosClaimed, card.skelpinBonusAmount, card.cardNum, card.isFireCard);
        // One entry for each claimed bingo, in the order of the card's list.
        bingosClaimedWhen = [.. card.listOfBingosClaimed.Select(static bingo => bingo.endConditionProgress)];
        // Counts items by id: items 4, 4 and 5 give 2 for id 4 and 1 for id 5. A card that isn't
        // in the map gets no entries.
        foreach (BingoCardItems.CardItem item in cardItemMap.GetValueOrDefault(card) ?? [])
            cardItems[item.id] = cardItems.GetValueOrDefault(item.id) + 1;
    }

    public Map Serialize() => new()
    {
        ["bingos"] = bingosClaimed,
        ["skelpin_bonus"] = skelpinBonusAmount,
        ["items"] = cardItems.ToDictionary(static item => Values.Text(item.Key), static item => (object?)item.Value),
        ["bingos_claimed_when"] = bingosClaimedWhen,
        ["card_num"] = cardNum,
        ["is_fire_card"] = isFireCard,
    };

    public void Deserialize(Map serializedObject)
    {
        bingosClaimed = Values.Int(serializedObject.GetValueOrDefault("bingos"));
        skelpinBonusAmount = Values.Int(serializedObject.GetValueOrDefault("skelpin_bonus"));
        object? items = serializedObject.GetValueOrDefault("items");
        // Items may come as a map or as JSON text, and their keys are turned back from text to
        // ids. When neither gives a map, the dictionary is empty.
        cardItems = (items as Map ?? Json.ParseMap(Values.Text(items)) ?? []).ToDictionary(static item => Values.Int(item.Key), static item => Values.Int(item.Value));
    }

    public void printCardItems()
    {
        foreach ((int id, int amount) in cardItems)
            Helpers.Log($"[Items] Bingo Card: {cardNum} Card Item: {id} Amount: {amount}", category: Constants.LogCategories.RTP);
    }
}
