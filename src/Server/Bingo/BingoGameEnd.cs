namespace GameServer;

/// <summary>
/// Pays for a round, once. The game reports what happened; what it can't have won is not paid. Of the coins for each card,
/// "paid" is what the player gets, "prepaid" the same without the doubler, "pre_fire_card_payout" without the fire card.
/// </summary>
sealed class BingoGameEnd : RoundCommand
{
    const int Cells = 25, DoubleXp = 5;

    protected override void Run()
    {
        Round round = Round.Of(Me);
        if (round.Room != Int("bingoRoomType") || round.Exchange != Int("bingoRoomsExchange"))
            Refuse("the player is in another room");
        IDesignRow room = Room(round), payouts = Of(room, "bingo_room_payouts");
        List<Map> cards = [.. (Json.ParseList(Text("card_results")) ?? []).OfType<Map>().Take(round.Cards)];

        int most = Of(room, "bingo_room_rules").Int("max_bingos_per_card");
        List<int> bingos = [.. cards.Select((card, number) => Math.Clamp(Values.IntOrZero(card.GetValueOrDefault("bingos")), 0, round.MostBingos(number, most)))];
        int daubs = Math.Clamp(Int("daubs"), 0, Cells * round.Cards);
        Reply["bingos_per_ball_payout"] = PayBingos(payouts, bingos);
        Reply["items"] = PayItems(round, room, cards);
        float level = daubs * room.FactorFor("card_number_xp_multiplier", round.Cards);
        VexmorMLNode experience = payouts.Rule("payout_per_daub", Rules, level);
        if (Flag("doubleXP") && (round.DoublesXp || round.Items.ContainsKey(DoubleXp)))
            experience.multiplyBy(2);
        Reply["xp"] = Pay(experience);
        Me["stats"]["games_played"].Add("c", 1);
        Me["stats"]["games_completed"].Add("c", 1);
        Me["stats"]["bingos"].Add("c", bingos.Sum());
        foreach (RoundEffect feature in World.Features.Each<RoundEffect>(Call))
            feature.Apply(new(round, bingos, daubs));
        round.End();
    }

    List<object?> PayBingos(IDesignRow payouts, List<int> bingos)
    {
        List<object?> all = [];
        for (int card = 0; card < bingos.Count; card++)
            if (bingos[card] > 0)
            {
                List<object?> paid = Pay(payouts.Rule("payout_per_bingo", Rules, bingos[card]));
                all.Add(new Map { ["cardNum"] = card, ["paid"] = paid, ["prepaid"] = paid, ["pre_fire_card_payout"] = paid });
            }
        return all;
    }

    Map PayItems(Round round, IDesignRow room, List<Map> cards)
    {
        Map paid = [];
        Dictionary<int, int> left = round.Items;
        int boost = RoundBoost.ForItems(Rules, room, round.Cards);
        foreach (Map card in cards)
            foreach ((string key, object? value) in card.GetValueOrDefault("items") as Map ?? [])
            {
                int id = Values.Int(key), count = Math.Clamp(Values.IntOrZero(value), 0, left.GetValueOrDefault(id));
                left[id] = left.GetValueOrDefault(id) - count;
                for (; count > 0; count--)
                {
                    if (!paid.TryGetValue(key, out object? each))
                        paid[key] = each = new List<object?>();
                    ((List<object?>)each!).Add(Pay(RoundBoost.Payout(Rules, Rules.Row("bingo_card_items", id), boost, round.Cards)));
                }
            }
        return paid;
    }
}
