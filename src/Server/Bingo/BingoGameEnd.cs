namespace GameServer;

/// <summary>
/// Pays for a round, once. The game reports what happened; what it can't have won is not paid. Of the coins for each card,
/// "paid" is what the player gets, "prepaid" the same without the doubler, "pre_fire_card_payout" without the fire card.
/// </summary>
sealed class BingoGameEnd : RoundCommand
{
    const int Cells = 25, MoreBalls = 4, DoubleXp = 5;

    protected override void Run()
    {
        Round round = Round.Of(Me);
        if (round.Room != Int("bingoRoomType") || round.Exchange != Int("bingoRoomsExchange"))
            Refuse("the player is in another room");
        IDesignRow room = Room(round), payouts = Of(room, "bingo_room_payouts");
        List<Map> cards = [.. (Json.ParseList(Text("card_results")) ?? []).OfType<Map>().Take(round.Cards)];

        Reply["bingos_per_ball_payout"] = PayBingos(round, payouts, Of(room, "bingo_room_rules"), cards);
        Reply["items"] = PayItems(round, room, cards);
        float level = Math.Clamp(Int("daubs"), 0, Cells * round.Cards) * room.FactorFor("card_number_xp_multiplier", round.Cards);
        VexmorMLNode experience = payouts.Rule("payout_per_daub", Rules, level);
        if (Flag("doubleXP") && (round.DoublesXp || round.Items.ContainsKey(DoubleXp)))
            experience.multiplyBy(2);
        Reply["xp"] = Pay(experience);
        Me["stats"]["games_played"].Add("c", 1);
        Me["stats"]["games_completed"].Add("c", 1);
        round.End();
    }

    List<object?> PayBingos(Round round, IDesignRow payouts, IDesignRow rules, List<Map> cards)
    {
        List<object?> all = [];
        int most = rules.Int("max_bingos_per_card");
        for (int card = 0; card < cards.Count; card++)
        {
            int allowed = round.Shots > 0 || round.Items.ContainsKey(MoreBalls) ? most : Math.Min(most, round.Bingos[card] + round.Extra);
            int bingos = Math.Clamp(Values.IntOrZero(cards[card].GetValueOrDefault("bingos")), 0, allowed);
            if (bingos == 0)
                continue;
            List<object?> paid = Pay(payouts.Rule("payout_per_bingo", Rules, bingos));
            all.Add(new Map { ["cardNum"] = card, ["paid"] = paid, ["prepaid"] = paid, ["pre_fire_card_payout"] = paid });
            Me["stats"]["bingos"].Add("c", bingos);
            foreach (int piece in round.Pieces[card])
                Me["bingo_episode_items"][piece].Add("amount", 1);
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
