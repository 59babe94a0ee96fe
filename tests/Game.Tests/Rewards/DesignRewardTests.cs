/*
 * Takes the reward tokens out of the design's tables and checks how they look to the player. Given
 * walks the tables and yields each giving token with the place where it stands. The first test
 * shows one token of each kind, taps it for its explanation, then pays it with Pay, lets it fly
 * and compares the counter with Balance. The second writes down name, picture and explanation of
 * the tokens and compares the list with the recorded one.
 */
namespace GameTests;

/// <summary>Whatever the design gives anywhere can be seen, explained, and counted where it belongs.</summary>
public class DesignRewardTests
{
    /// <summary>
    /// Operators by which a cell gives something. A cell with another one, such as the "&gt;=" of a
    /// price, is no reward and is passed over by Given.
    /// </summary>
    static readonly HashSet<string> _giving = ["+=", "time_extend", "day_extend", "day_extend_server"];

    /// <summary>What the server or a feature may give besides.</summary>
    static readonly string[] _other =
    [
        """{"type": "cell", "rowSet": "currencies", "rowKey": "27", "column": "amount", "operator": "+=", "target": 3}""",
        """{"type": "cell", "rowSet": "bingo_episode_items", "rowKey": "101", "column": "amount", "operator": "+=", "target": 1}""",
        """{"type": "row", "rowSet": "expirables", "operation": "insert", "key": {}, "data": {"type": 3}}""",
    ];

    [Fact]
    public void Every_reward_of_every_table_is_shown_explained_and_flown_to_its_counter()
    {
        using var play = new Play();
        play.MakeLayers();
        ModalLobby.Make();
        play.Host.Run(0.5f);
        MLDisplay display = Template.Create("rewards/ModalItemsReceived", null).Find("items/StateMLDisplayMIRLarge/row")!.Copy(Scene.Root).Get<MLDisplay>()!;

        var seen = new HashSet<string>();
        foreach ((string where, VexmorMLLeaf token) in Given().Concat(_other.Select(static token => ("other", (VexmorMLLeaf)VexmorML.Make($"[{token}]").tokens[0]))))
        {
            // One token stands for its kind, which is the receiver together with the token's type.
            // Since hasDisplay is asked first, a hidden token does not use up the turn of a
            // visible one of the same kind.
            if (!token.hasDisplay || !seen.Add($"{Helpers.GetReceiver(token)} {token.GetType().Name}"))
                continue;
            VexmorMLNode payout = VexmorML.Make("[]");
            payout.merge(token);
            display.fillDisplay(payout);
            VuzavoviMLToken item = display.chicklets[0].Get<VuzavoviMLToken>()!;
            Assert.True(item.icon.Picture is { } picture && picture != Picture.Placeholder && item.amountText.Value.Length > 0, $"{where} has no picture or amount.");
            item.tapMe();
            Assert.True(item.Object.GetBelow<TooltipText>()?.Object.GetBelow<Text>() is { Value.Length: > 0 }, $"{where} is not explained.");
            if (token is VexmorMLLeafPayoutsRandom && Helpers.GetReceiver(token) != "power_ups")
                continue; // comes as whatever was drawn
            if (Features.Of<IFollowsRewards>().Any(feature => feature.PlaceOf(token, payout) == RewardPlace.Shown))
                continue; // is opened at once
            if (token.data.ContainsKey("object"))
                continue; // is the team's, and this player has none

            // The balance has to change before the flight starts, as the counter is expected to
            // end at what the player has by then.
            Pay(token);
            string? counted = null;
            Helpers.AnimatePayout(payout);
            play.Host.Run(2.2f, 1 / 10f);
            // If several visible counters accept the payout, the last one found is compared. If
            // none does, counted stays null and the assertion reports "nothing". A counter without
            // a valueDisplay has no number to read, so for it being visible and accepting the
            // payout is enough.
            foreach (SharedInventory counter in Scene.Root.GetAllBelow<SharedInventory>())
                if (counter.isVisible() && counter.checkML(payout, out _))
                    counted = counter.valueDisplay == null ? Helpers.Number(Balance(token)) : $"{counter.valueDisplay.textMesh!.Value}"; // or else it counts down
            if (token is VexmorMLLeafCell { rowSet: "currencies", rowKey: "2" })
                counted = Helpers.Number(Balance(token)); // the level's star has no number for it
            Assert.True(counted == Helpers.Number(Balance(token)), $"{where}: the counter says {counted ?? "nothing"}, and the player has {Balance(token)}.");
            // Leaves time for this flight to end before the next token is shown and paid.
            play.Host.Run(2, 1 / 10f);
        }
        // The lower bound keeps the test from passing when Given finds next to nothing. Kinds that
        // were left before the flight are counted too.
        Assert.InRange(seen.Count, 8, 1000);
    }

    /// <summary>By its picture and by what it says when it is tapped, nothing can be taken for something else.</summary>
    [Fact]
    public void Each_thing_has_the_picture_and_explanation_that_are_written_down() => Script.Says.AssertSame("things", static () =>
    {
        using var play = new Play();
        play.MakeLayers();
        MLDisplay display = Template.Create("rewards/ModalItemsReceived", null).Find("items/StateMLDisplayMIRLarge/row")!.Copy(Scene.Root).Get<MLDisplay>()!;
        // One token for each row of power_ups, so that each power-up is listed whether or not a
        // table gives it directly.
        IEnumerable<VexmorMLLeaf> powerUps = TypeSelect.Select("power_ups")!.Select(static row =>
            (VexmorMLLeaf)VexmorML.Make($"[{Design.Cell("power_ups", row.id, "+=", 1)}]").tokens[0]);
        // Sorted by ordinal value and without repeats, so neither the order of the tables nor the
        // culture changes the recorded list.
        SortedSet<string> things = new(StringComparer.Ordinal);
        foreach (VexmorMLLeaf token in Given().Select(static given => given.Token).Concat(powerUps).Where(static token => token.hasDisplay))
        {
            VexmorMLNode payout = VexmorML.Make("[]");
            payout.merge(token);
            display.fillDisplay(payout);
            VuzavoviMLToken item = display.chicklets[0].Get<VuzavoviMLToken>()!;
            item.tapMe();
            // A thing takes one line: line breaks in the explanation become spaces. A missing
            // picture leaves "<>" and a missing explanation an empty end, so either shows up as a
            // difference from the record.
            things.Add(string.Join(Words.Between, Helpers.GetName(token), $"<{item.icon.Picture?.Name.Replace("art/", "").Replace(".svg", "")}>",
                item.Object.GetBelow<TooltipText>()?.Object.GetBelow<Text>()?.Value.ReplaceLineEndings(" ")));
        }
        return new() { [""] = [.. things] };
    });

    /// <summary>All tokens that give something, with the place where they stand.</summary>
    static IEnumerable<(string Where, VexmorMLLeaf Token)> Given()
    {
        // Only lists that hold at least one map are parsed. Of their tokens, a random draw must
        // pass IsSeen, a row is taken as it is, and a cell needs an operator from _giving.
        foreach ((string name, TypeTable table) in TypeSelect.Singleton.raw)
            foreach (TypeRow row in table)
                foreach ((string column, object? value) in row.columns)
                    if (value is List<object?> list && list.Exists(static token => token is Map))
                        foreach (VexmorML token in VexmorML.Make(list, 3).tokens)
                            if (token is VexmorMLLeafPayoutsRandom random && IsSeen(random) || token is VexmorMLLeafRow ||
                                token is VexmorMLLeafCell cell && _giving.Contains(Values.Text(cell.data.GetValueOrDefault("operator"))))
                                yield return ($"{name} {row.id} {column}", (VexmorMLLeaf)token);
    }

    /// <summary>Of other draws players see what came out.</summary>
    static bool IsSeen(VexmorMLLeafPayoutsRandom draw) => TypeSelect.Select("payouts_random", draw.payoutRandomId)!.getBool("mir_display_merge");

    /// <summary>What the server does before it tells of it.</summary>
    static void Pay(VexmorMLLeaf token)
    {
        // A row token becomes an expirable that runs out 86400 after now, so it still counts when
        // Balance is asked. Its id grows with the number of rows, so that a second one does not
        // land on the first. Other tokens than rows and random draws can pay themselves.
        if (token is VexmorMLLeafRow)
            Game.Me!.getRowSet("expirables").create(new() { ["type"] = ((Map)token.data["data"]!)["type"], ["expiry"] = ServerTime.Now + 86400 },
                1000 + Game.Me!.getRowSet("expirables").count);
        else if (token is VexmorMLLeafPayoutsRandom)
            Game.Me!.getRowSet("power_ups").create(new() { ["amount"] = Balance(token) + token.target() }, 99);
        else
            token.pay();
    }

    /// <summary>
    /// Power-ups are counted together, whichever of them was given, so their cells and the random
    /// draws share the sum over the row set. Other cells report their own progress, and expirables
    /// are counted by type.
    /// </summary>
    static double Balance(VexmorMLLeaf token) => token switch
    {
        VexmorMLLeafCell { rowSet: not "power_ups" } cell => cell.progress(),
        VexmorMLLeafRow => SharedExpirableDisplay.Balance(Values.Int(((Map)token.data["data"]!)["type"])),
        _ => Game.Me!.getRowSet("power_ups").sum("amount"),
    };
}
