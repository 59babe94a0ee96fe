/*
 * Settles a finished round from the game's report, held within the limits that the server's own
 * Round keeps. Run first checks that the report is for the room being played, then pays bingos,
 * items and experience in turn, and closes the round. PayBingos and PayItems work through the same
 * list of cards and fill their own parts of the reply.
 */
namespace GameServer;

/// <summary>
/// Pays for a round, once. The game reports what happened; what it can't have won is not paid. Of the coins for each card,
/// "paid" is what the player gets, "prepaid" the same without the doubler, "pre_fire_card_payout" without the fire card.
/// </summary>
sealed class BingoGameEnd : RoundCommand
{
    const int Cells = 24, MoreBalls = 4, DoubleXp = 5;

    protected override void Run()
    {
        Round round = Round.Of(Me);
        if (round.Room != Int("bingoRoomType") || round.Exchange != Int("bingoRoomsExchange"))
            Refuse("the player is in another room");
        DesignRow room = Room(round.Exchange, round.Room), payouts = Row("bingo_room_payouts", room.Int("bingo_room_payouts"));
        // Entries that aren't maps drop out before the cut to the number of cards in the round, so
        // a card's index is its place among the maps. Without a readable list no card is paid.
        List<Map> cards = [.. (Json.ParseList(Text("card_results")) ?? []).OfType<Map>().Take(round.Cards)];

        Reply["bingos_per_ball_payout"] = PayBingos(round, payouts, Row("bingo_room_rules", room.Int("bingo_room_rules")), cards);
        Reply["items"] = PayItems(round, room, cards);
        // Daubs are capped at 24 a card: 60 reported on 2 cards count as 48. Doubling needs both
        // the game's flag and a right to it in the round.
        float level = Math.Clamp(Int("daubs"), 0, Cells * round.Cards) * Factor(room, "card_number_xp_multiplier", round.Cards) * (Flag("doubleXP") && (round.DoublesXp || round.Items.ContainsKey(DoubleXp)) ? 2 : 1);
        Reply["xp"] = Pay(Rule(payouts["payout_per_daub"], level));
        Me["stats"]["games_played"].Add("c", 1);
        Me["stats"]["games_completed"].Add("c", 1);
        // Stays last, because the payouts above still read the round.
        round.End();
    }

    List<object?> PayBingos(Round round, DesignRow payouts, DesignRow rules, List<Map> cards)
    {
        List<object?> all = [];
        int most = rules.Int("max_bingos_per_card");
        for (int card = 0; card < cards.Count; card++)
        {
            // A shot or the extra-balls item raises the limit to the room's maximum. Otherwise,
            // with a maximum of 3, one bingo known for the card and one extra, a report of 5 pays
            // 2.
            int allowed = round.Shots > 0 || round.Items.ContainsKey(MoreBalls) ? most : Math.Min(most, round.Bingos[card] + round.Extra);
            int bingos = Math.Clamp(Values.IntOrZero(cards[card].GetValueOrDefault("bingos")), 0, allowed);
            if (bingos == 0)
                continue;
            VexmorMLNode payout = Rule(payouts["payout_per_bingo"], bingos);
            List<object?> paid = Pay(payout);
            all.Add(new Map { ["cardNum"] = card, ["paid"] = paid, ["prepaid"] = paid, ["pre_fire_card_payout"] = paid });
            Me["stats"]["bingos"].Add("c", bingos);
            foreach (int piece in round.Pieces[card])
                Me["bingo_episode_items"][piece].Add("amount", 1);
        }
        return all;
    }

    Map PayItems(Round round, DesignRow room, List<Map> cards)
    {
        Map paid = [];
        // The stock is shared by the cards: if the round holds 2 of an item and the first card
        // reports 2, the second gets none.
        Dictionary<int, int> left = round.Items;
        foreach (Map card in cards)
            foreach ((string key, object? value) in card.GetValueOrDefault("items") as Map ?? [])
            {
                int id = Values.Int(key), count = Math.Clamp(Values.IntOrZero(value), 0, left.GetValueOrDefault(id));
                left[id] = left.GetValueOrDefault(id) - count;
                DesignRow item = Row("bingo_card_items", id);
                for (; count > 0; count--)
                {
                    VexmorMLNode payout = Rule(item["payout"], Boost(room).Int("multiplier"));
                    payout.multiplyBy(Factor(item, "card_number_item_multiplier", round.Cards));
                    if (!paid.TryGetValue(key, out object? each))
                        paid[key] = each = new List<object?>();
                    ((List<object?>)each!).Add(Pay(payout));
                }
            }
        return paid;
    }
}
