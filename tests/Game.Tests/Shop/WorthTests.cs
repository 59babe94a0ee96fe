/*
 * Holds the shop's tables to what they tell the player: struck-through values, percent signs,
 * pictures and durations. Worth turns a payout token into dollars, calling itself for what is
 * inside pinatas and random draws, and the first three tests sum it over an offer's tokens to
 * compare with the stated figure. The other two tests compare sprites and seconds instead of
 * money. A Play is opened before the tables are read. Four of the tests gather their mismatches in
 * a list, so that one failure names them together.
 */
using System.Text.RegularExpressions;

namespace GameTests;

public sealed partial class WorthTests
{
    const string Coins = "1", Highlighter = "6", Gems = "27";

    /// <summary>Dollars for one, where the smallest bag of the shop is the measure; other things by what they cost in the game.</summary>
    internal static double Worth(VexmorML token)
    {
        // Both unit prices are dollars paid divided by the amount received. An offer at 2 dollars
        // that pays out 100 would make one unit worth 0.02. Prices in game currency are turned
        // into dollars through these two.
        double coin = Dollars(1), gem = Dollars(51);
        // A token that fits no arm counts as 0, so a new kind of payout adds nothing to an offer
        // until it has an arm here. The highlighter arm spreads the cost of offer 81 over 3600, so
        // a target of 7200 is worth twice that cost. A row without a type of 2 is priced by offer
        // 71, a fifth of it for each unit.
        return token switch
        {
            VexmorMLLeafCell { rowSet: "currencies", rowKey: Coins } => coin * token.target(),
            VexmorMLLeafCell { rowSet: "currencies", rowKey: Gems } => gem * token.target(),
            VexmorMLLeafCell { rowSet: "currencies", rowKey: Highlighter } => gem * Price(81) / 3600 * token.target(),
            VexmorMLLeafCell { rowSet: "power_ups" } cell => coin * TypeSelect.Select("power_ups", cell.rowKey)!.getVXM("cost_buy_in_game_ml").target() * token.target(),
            VexmorMLLeafCell { rowSet: "pinatas" } cell => TypeSelect.Select("pinatas", cell.rowKey)!.getVXM("payout_ml").tokens.Sum(Worth) * token.target(),
            VexmorMLLeafPayoutsRandom draw => Average(TypeSelect.Select("payouts_random", draw.payoutRandomId)!) * token.target(),
            VexmorMLLeafRow ball => gem * (ball.data["data"] is Map { } thing && thing.GetValueForKey("type", 0) == 2 ? Price(32) : Price(71)) / 5 * ball.target(),
            _ => 0,
        };

        // Needs an in-app purchase as the first cost token; otherwise the unit price is 0, and
        // what is measured by it is worth nothing.
        static double Dollars(int offer) => Offer(offer).getVXM("cost_ml").tokens[0] is VexmorMLLeafIAP { typeId: var product }
            ? TypeSelect.Select("iaps", product)!.getFloat("price_usd") / Offer(offer).getVXM("payout_ml").target() : 0;

        static double Average(TypeRow random)
        {
            // The draw's own row names both the table to draw from and the column with the
            // weights. The result is the weighted mean: weights 1 and 3 on worths 10 and 2 give
            // (10 + 6) / 4 = 4.
            string weight = random.getString("weight_column");
            TypeRow[] rows = [.. TypeSelect.Select(random.getString("type_table"))!];
            return rows.Sum(row => row.getInt(weight) * row.getVXM("payout_ml").tokens.Sum(Worth)) / rows.Sum(row => row.getInt(weight));
        }

        static double Price(int offer) => Offer(offer).getVXM("cost_ml").target();
        static TypeRow Offer(int id) => TypeSelect.Select("shop_items", id)!;
    }

    [Fact]
    public void An_offer_is_worth_what_is_struck_through_beside_its_price()
    {
        using Play play = new();
        (Game.Me!.personal["round_stake"], Game.Me.personal["last_bingo_boost_played"]) = (4, 1); // power-ups cost by the round
        List<string> wrong = [];
        foreach (string table in (ReadOnlySpan<string>)["shop_items", "backstage_passes", "piggy_banks", "shop_chain_items"])
            foreach (TypeRow offer in TypeSelect.Select(table)!)
                if (offer.getVXM("cost_ml").tokens is [VexmorMLLeafIAP { typeId: var id }] && TypeSelect.Select("iaps", id)!.getFloat("value_usd") is > 0 and var said)
                {
                    // A table's own duration column wins; without it only the backstage pass offer
                    // counts, for 7 days. Each day adds the payout of the first backstage pass
                    // below.
                    int days = offer.hasColumn("duration_days") ? offer.getInt("duration_days") : offer.id == Constants.ExchangeNodeIds.ShopItems.BackstagePass ? 7 : 0;
                    double worth = offer.getVXM("payout_ml").tokens.Sum(Worth) + days * TypeSelect.Select("backstage_passes", 1)!.getVXM("payout_ml").tokens.Sum(Worth);
                    // What a full bank gives back comes on top of its payout: a capacity of 100
                    // with a modifier of 0.5 adds 50 times the worth of its savings token.
                    if (table == "piggy_banks")
                        worth += offer.getInt("capacity") * offer.getFloat("modifier") * offer.getVXM("saves").tokens.Sum(Worth);
                    // A paid link also brings the free ones right behind it under the same parent.
                    // With paid A, free B and C, then paid D, A is worth A + B + C. This depends
                    // on the order of the rows in the table.
                    if (table == "shop_chain_items")
                        worth += TypeSelect.Select(table)!.rows.SkipWhile(link => link != offer).Skip(1)
                            .TakeWhile(link => link.getInt("parent_node") == offer.getInt("parent_node") && link.getVXM("cost_ml").tokens.Count == 0)
                            .Sum(static link => link.getVXM("payout_ml").tokens.Sum(Worth));
                    // Two percent are allowed for rounding, so a stated 10.00 passes at 9.80.
                    // Being worth more than stated is no error.
                    if (worth < said * 0.98)
                        wrong.Add($"{offer.getString("name")}: {worth:0.00} of {said:0.00}");
                }
        Assert.Empty(wrong);
    }

    [Fact]
    public void A_larger_bag_has_as_much_more_for_the_money_as_its_sign_says()
    {
        using Play play = new();
        List<string> wrong = [];
        foreach (TypeRow place in TypeSelect.Select("modal_shop_items")!)
            if (place.getString("discount_value") is { Length: > 0 } sign)
            {
                // The column is parsed as one whole number, so each place with a sign has to name
                // a single offer.
                TypeRow offer = TypeSelect.Select("shop_items", int.Parse(place.getString("shop_items")))!;
                double price = offer.getVXM("cost_ml").tokens is [VexmorMLLeafIAP { typeId: var product }] ? TypeSelect.Select("iaps", product)!.getFloat("price_usd") : 0;
                // The smallest bags define the worth, so this is the gain over buying there: 12.50
                // dollars' worth for a price of 10 is 25 percent more.
                double more = 100 * (offer.getVXM("payout_ml").tokens.Sum(Worth) / price - 1);
                if (Math.Abs(more - int.Parse(sign.TrimEnd('%'))) > 0.5)
                    wrong.Add($"{offer.getString("name")} says {sign} more, and has {more:0.0}%");
            }
        Assert.Empty(wrong);
    }

    [Fact]
    public void A_sale_has_as_much_more_as_its_sign_says()
    {
        using Play play = new();
        List<string> wrong = [];
        foreach (TypeRow sale in TypeSelect.Select("sale_shop_items")!)
        {
            // The sale's row holds only the raised payout; the regular one to compare with is in
            // the shop item it points to.
            TypeRow offer = TypeSelect.Select("shop_items", sale.getInt("exchange_id"))!;
            double more = 100 * (sale.getVXM("payout_ml").tokens.Sum(Worth) / offer.getVXM("payout_ml").tokens.Sum(Worth) - 1);
            double inOne = 100 / offer.getVXM("payout_ml").target(); // gems are whole, so that it may be one more than was said
            // With a regular payout of 40, one gem is 2.5 percent, so a sign of 10% accepts from
            // 10 up to just under 12.5. The tiny negative bound absorbs floating-point error where
            // the promise is met exactly.
            if (more - Promised(sale.getString("sale_tag_text")) is var over && (over < -1e-9 || over >= inOne))
                wrong.Add($"{offer.getString("name")} says {sale.getString("sale_tag_text")}, and has {more:0.0}%");
        }
        Assert.Empty(wrong);

        // Everything before the first percent sign must be a whole number: "20% more" gives 20.
        static int Promised(string sign) => int.Parse(sign[..sign.IndexOf('%')]);
    }

    /// <summary>Who sees the picture of a thing gets just that.</summary>
    [Fact]
    public void An_offer_of_one_thing_has_its_picture()
    {
        using Play play = new();
        HashSet<string> things = [.. from table in (string[])["currencies", "power_ups", "expirables"] from thing in TypeSelect.Select(table)! select thing.getString("sprite")];
        int pictured = 0;
        List<string> wrong = [];
        // Goes through each loaded table, so the columns have to be checked before they are read.
        // Only offers that show the sprite of a known thing and pay out exactly one token are
        // compared.
        foreach ((string table, TypeTable rows) in TypeSelect.Singleton.raw)
            foreach (TypeRow offer in rows)
                if (offer.hasColumn("cost_ml") && offer.hasColumn("payout_ml") && offer.hasColumn("sprite") && things.Contains(offer.getString("sprite")) &&
                    offer.getVXM("payout_ml").tokens is [VexmorMLLeaf thing])
                {
                    pictured++;
                    if (Values.Text(Helpers.GetSprite(thing)) is var own && own != offer.getString("sprite"))
                        wrong.Add($"{table} {offer.id} shows {offer.getString("sprite")}, and gives {own}");
                }
        Assert.Empty(wrong);
        // Without a lower bound the test would also pass if the filter matched nothing.
        Assert.InRange(pictured, 10, 200);
    }

    /// <summary>"Highlighter for a day", "Balls for a whole week."</summary>
    [Fact]
    public void What_lasts_does_so_for_as_long_as_it_is_called()
    {
        using Play play = new();
        int named = 0;
        foreach ((string table, TypeTable rows) in TypeSelect.Singleton.raw)
            foreach (TypeRow row in rows)
                if (row.hasColumn("payout_ml") && Lasting().Match(Text(row, "name") + Text(row, "description")) is { Success: true } said)
                {
                    // The pattern captures just three words, so what is neither hour nor day is a
                    // week of 604800 seconds.
                    int seconds = said.Groups[1].Value switch { "hour" => 3600, "day" => 86400, _ => 604800 };
                    // Tokens without a duration give 0 and are dropped, so coins beside a timed
                    // item don't spoil the comparison. A row with no timed token passes and adds
                    // nothing to the count.
                    int[] lasts = [.. row.getVXM("payout_ml").tokens.Select(Lasts).Where(static time => time > 0)];
                    Assert.True(Array.TrueForAll(lasts, time => time == seconds), $"{table} {row.id} says {said}, and lasts {string.Join(", ", lasts)} s.");
                    named += lasts.Length;
                }
        Assert.InRange(named, 5, 100);
        // A package's length is the number of claims times the seconds between them: 7 claims of
        // 86400 seconds make the week.
        Assert.All(Design.Rows("sale_packages").Where(static package => package.Row.GetValueOrDefault("name") is string name && name.StartsWith("A week")),
            static package => Assert.Equal(604800, Values.Int(package.Row["claim_count"]) * Values.Int(package.Row["claim_frequency"])));

        // The leading space keeps name and description apart when they are joined for the search.
        static string Text(TypeRow row, string column) => row.hasColumn(column) ? $" {row.getString(column)}" : "";

        // Seconds are kept in two places: as the target of a cell that extends a time, and as the
        // expiry offset inside the data of a row.
        static int Lasts(VexmorML token) => token switch
        {
            VexmorMLLeafCell cell when cell.data.GetValueOrDefault("operator") is "time_extend" => (int)cell.target(),
            VexmorMLLeafRow row when (row.data["data"] as Map)?.GetValueOrDefault("expiry") is Map expiry => Values.Int(expiry["offset"]),
            _ => 0,
        };
    }

    /// <summary>
    /// Finds "for a day", "last an hour" and "for a whole week", but not "for 2 days". Capitals
    /// matter.
    /// </summary>
    [GeneratedRegex("(?:for|last) an? (?:whole )?(hour|day|week)")]
    private static partial Regex Lasting();
}
