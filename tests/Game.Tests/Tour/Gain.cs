using System.Globalization;
using System.Text.RegularExpressions;

namespace GameTests;

/// <summary>What the player has more or less of since then, and what counts on for them.</summary>
sealed partial class Gain
{
    readonly Dictionary<(string Set, string Thing, string Column), long> before = Numbers();

    /// <summary>What each counter of the results said last, and where.</summary>
    readonly Dictionary<Text, (string Place, long Number)> counted = [];

    /// <summary>The coins in the purse before they were counted in, in the end, and what the player had then. A new level pays later.</summary>
    (long First, long Last, long Had) purse;

    /// <summary>How full the bar of the player's level was last.</summary>
    float level;

    /// <summary>What stood on the button of the last shot that was offered, and the coins that the player had then.</summary>
    (int Price, int Had) shot;

    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.BingoToken).getInt("amount");

    /// <summary>A line for each kind: <c>currencies: +88 Experience | +2 Gems</c>.</summary>
    public IEnumerable<string> Lines =>
        from number in Numbers()
        let more = number.Value - before.GetValueOrDefault(number.Key)
        where more != 0
        orderby number.Key
        group string.Create(CultureInfo.InvariantCulture, $"{more:+#,0;-#,0} {Name(number.Key)}") by number.Key.Set into kind
        select $"{kind.Key}: {string.Join(Words.Between, kind)}";

    /// <summary>Asked again and again while shots are offered: each takes what stands on its button.</summary>
    public void Hear(ModalAdditionalDaubs shots)
    {
        int had = Coins;
        if (had < shot.Had)
            Assert.Equal(shot.Price, shot.Had - had);
        shot = (Promise.Things(shots.Panel.fireButton.Object).Values.Sum(), had);
    }

    /// <summary>Asked again and again while the results are open.</summary>
    public void Hear(ModalPostGame results)
    {
        long coins = results.purse.getDisplayedValue();
        purse = (results.totalTokensEarned == 0 ? coins : purse.First, coins, Coins);
        level = results.playerLevel.Object.Find("bar/fill")!.Get<Image>()!.Filled;
        foreach (Text text in results.Object.GetAllBelow<Text>())
            if ((text.Get<PolishingTextTween>() != null || text.Value.StartsWith('+')) && TextCheck.IsShown(text) && !IsOther(text) &&
                long.TryParse(text.Value, NumberStyles.AllowThousands | NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long number))
                counted[text] = (text.Object.Path, number);
    }

    /// <summary>The level, the purse and what rivals have don't count what came.</summary>
    static bool IsOther(Text text) => text.Object.GetAbove<SharedPlayerLevel>() != null || text.Object.GetAbove<SharedInventory>() != null ||
        text.Object.GetAbove<VuzavoviVellicorn>() != null;

    /// <summary>Whatever the results have counted up has come, and nothing else.</summary>
    public void AssertCounted()
    {
        Assert.Equal(purse.Had, purse.Last);
        var levels = PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel);
        levels.updateMilestoneTargets();
        Assert.Equal(levels.nextApproachingMilestone!.progressPercent, level, 0.01f);
        HashSet<long> came =
        [
            0, purse.Last - purse.First, // the event's game has paid before
            PiggyBank.Last(RuleWorld.Instance) is { } bank ? PiggyBank.Saved(bank) : 0,
            .. Numbers().Select(number => number.Value - before.GetValueOrDefault(number.Key)),
        ];
        Assert.All(counted.Values, counter => Assert.True(came.Contains(counter.Number), $"{counter.Place} says {counter.Number}, and that is not what came."));
    }

    /// <summary>Counters hold back what is still to be shown. Once the player is in the lobby, nothing is.</summary>
    public static void AssertNothingIsKeptBack()
    {
        SharedInventoryVexmorRow[] counters = [.. Scene.Root.GetAllBelow<SharedInventoryVexmorRow>().Where(static counter => counter.Object.IsLive && counter.observedRow != null)];
        Assert.NotEmpty(counters);
        Assert.All(counters, static counter => Assert.Equal(
            (counter.counted, counter.observedRow!.getLong(counter.observedColumnName)), (counter.counted, counter.getDisplayedValue())));
    }

    static string Name((string Set, string Thing, string Column) number)
    {
        TypeRow? type = TypeSelect.Select(number.Set)?.row(number.Thing);
        string name = type?.hasColumn("name") == true ? type.getString("name") : number.Thing;
        return number.Column is "amount" or "c" ? name : $"{name} {number.Column}";
    }

    static Dictionary<(string Set, string Thing, string Column), long> Numbers() =>
        (from set in Game.Me!.nativeData
            where set.Key != "personal"
            from row in (Map)set.Value!
            let cells = (Map)row.Value!
            from cell in cells
            where cell.Value is int or long or double && !Aside().IsMatch(cell.Key)
            let amount = Convert.ToInt64(cell.Value, CultureInfo.InvariantCulture)
            where amount < ServerTime.Now / 2 // or it is a time
            group amount by (set.Key, cells.TryGetValue("type", out object? type) ? Values.Text(type) : row.Key, cell.Key))
        .ToDictionary(static same => same.Key, static same => same.Sum());

    /// <summary>When it was, what was looked at, and what prizes go by.</summary>
    [GeneratedRegex("^(type|day|week)$|last|seen|confirmed|lifetime|event_game")]
    private static partial Regex Aside();
}
