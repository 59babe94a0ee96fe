namespace GameServer;

/// <summary>
/// What a round pays, all in one place. Of the coins for each card, "paid" is what the player gets, "prepaid" the same without
/// the doubler, "pre_fire_card_payout" without the fire card, so that the game can show the bonuses arriving.
/// </summary>
/// <param name="begun">The rules as they were when the round began: what doubled items then still does.</param>
/// <param name="piece">A piece of the episode's puzzle that may be in such an item.</param>
sealed class RoundPay(RuleWorld rules, RuleWorld begun, Round round, IDesignRow room, Func<VexmorMLNode, List<object?>> pay, Func<IDesignRow, VexmorMLNode?> piece)
{
    readonly IDesignRow _payouts = rules.Row("bingo_room_payouts", room.Int("bingo_room_payouts"));

    /// <param name="fireCard">The card that the player's streak has lit; -1 when there is none.</param>
    public List<object?> Bingos(IReadOnlyList<int> bingos, int fireCard)
    {
        List<object?> all = [];
        for (int card = 0; card < bingos.Count; card++)
        {
            if (bingos[card] == 0)
                continue;
            int fire = card == fireCard ? 2 : 1, doubler = round.Has(StreakBonuses.DoubleCoins) ? 2 : 1;
            VexmorMLNode coins = _payouts.Rule("payout_per_bingo", rules, bingos[card]);
            coins.multiplyBy(fire * doubler);
            List<object?> paid = pay(coins);
            all.Add(new Map { ["cardNum"] = card, ["paid"] = paid, ["prepaid"] = Part(paid, doubler), ["pre_fire_card_payout"] = Part(paid, fire * doubler) });
        }
        return all;
    }

    static List<object?> Part(List<object?> paid, int factor) => paid.ConvertAll(token =>
        token is Map map && map.TryGetValue("target", out object? target) ? new Map(map) { ["target"] = Values.Double(target) / factor } : token);

    /// <summary>By kind, what each collected item brought.</summary>
    public Map Items(IEnumerable<Map> cards)
    {
        Map paid = [];
        Dictionary<int, int> left = round.Items;
        int boost = RoundBoost.ForItems(rules, room, round.Cards);
        foreach (Map card in cards)
            foreach ((string key, object? value) in card.GetValueOrDefault("items") as Map ?? [])
            {
                int id = Values.Int(key), count = Math.Clamp(Values.IntOrZero(value), 0, left.GetValueOrDefault(id));
                left[id] = left.GetValueOrDefault(id) - count;
                for (; count > 0; count--)
                {
                    if (!paid.TryGetValue(key, out object? each))
                        paid[key] = each = new List<object?>();
                    IDesignRow item = rules.Row("bingo_card_items", id);
                    VexmorMLNode payout = RoundBoost.Payout(rules, item, boost, round.Cards);
                    payout.multiplyBy(payout.multiplier * RoundBoost.Multiplier(begun, item) *
                        (round.Has(StreakBonuses.DoubleItems) && item.Int("supercharger_enabled") == 1 ? 2 : 1));
                    List<object?> inside = pay(payout);
                    if (piece(item) is { } found)
                        inside.AddRange(pay(found));
                    ((List<object?>)each!).Add(inside);
                }
            }
        return paid;
    }

    /// <summary>The coins of those items once more, where the streak's doubler counts for them too.</summary>
    public List<object?> Doubled(Map items)
    {
        if (!round.Has(StreakBonuses.DoubleCoins) || rules.Setting("streak_doubler_include_items", 1) == 0)
            return [];
        VexmorMLNode coins = new(new List<object?>(), rules);
        foreach (VexmorML token in items.Values.SelectMany(static each => (List<object?>)each!).SelectMany(inside => new VexmorMLNode(inside, rules).tokens))
            if (token is VexmorMLLeafCell { rowSet: "currencies", rowKey: "1" })
                coins.merge(token);
        return pay(coins);
    }

    /// <param name="doubled">By a power-up or an item of the round.</param>
    /// <param name="boosted">By what the player has for a while.</param>
    public List<object?> Experience(int daubs, bool doubled, bool boosted)
    {
        VexmorMLNode experience = _payouts.Rule("payout_per_daub", rules, daubs * room.FactorFor("card_number_xp_multiplier", round.Cards));
        experience.multiplyBy(experience.multiplier * (doubled && round.DoublesXp ? 2 : 1) * (boosted ? 2 : 1));
        return pay(experience);
    }
}
