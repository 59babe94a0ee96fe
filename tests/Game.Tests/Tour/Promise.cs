using System.Globalization;
using System.Text.RegularExpressions;

namespace GameTests;

/// <summary>What the screen promises, held against what comes: what a button takes by its price and gives by what stands beside it, or the things at a place.</summary>
sealed partial class Promise
{
    /// <summary>What stands there comes later, or perhaps.</summary>
    static readonly string[] _others =
        ["ModalPass", "ModalSeasonPass", "ModalSeasonPassPack", "ModalBingoPass", "ModalSeasons", "ModalShopBackstagePass", "ModalLuckyShotPull", "ModalSkelpin"];

    /// <summary>
    /// What the harvest comes to is counted while it is carried in, and chance puts something into a gift box and a gumball. The last step of a pass
    /// brings all those before it, a racer's prize has left its lane at the finish, and without a team only the first find of a day pays.
    /// </summary>
    static readonly string[] _surprises =
        ["ModalHourlyFarm", "VuzavoviGiftboxShopItem", "ModalLuckyShotPull", "PassLargeStep", "SeasonLastStep", "StateRaceProgress/result", "ModalTeams/panel/paper/day/item"];

    /// <summary>Everything else on a button is what it gives.</summary>
    const string Price = "PriceToken";

    /// <summary>Power-ups, whichever.</summary>
    const string Surprise = "of any kind";

    /// <summary>Where it stands how much players have of something.</summary>
    static readonly string[] _counts = ["amount", "expiry", "unlocked"];

    /// <summary>They say which thing it is, or which day, or wait for what flies.</summary>
    static readonly string[] _names = ["id", "type", "last_claimed", "expire_day", "amount_confirmed"];

    readonly Dictionary<(string Set, string Key), int> before = Owned(Game.Me, Game.Me!.alliance), mine = Owned(Game.Me), said = [];
    readonly Dictionary<(string Set, string Key, string Column), int> counters = Counters();
    readonly HashSet<int> written = [], prices = [];
    readonly HashSet<string> lots = [];
    readonly bool isFixed;

    Promise() { }

    /// <summary>
    /// For tests that play a feature: all that is shown there comes with what they do next, and no more of it.
    /// <c>Promise prize = Promise.Of(place); … prize.AssertKept();</c>
    /// </summary>
    public static Promise Of(params ReadOnlySpan<SceneObject> places)
    {
        Promise made = new();
        foreach (SceneObject place in places)
            foreach (((string set, string key), int amount) in Things(place))
                made.Add(set, key, amount);
        IEnumerable<string> things = places[0].GetAllBelow<VuzavoviMLToken>().Select(static thing => $"{thing.Object.Path} {thing.token} {thing.amountText.Value}");
        Assert.True(made.said.Count > 0, $"No amount of anything is shown there: {string.Join(", ", things)}");
        return made;
    }

    /// <summary>The same where chance gives one of the things that are shown there.</summary>
    /// <param name="price">What stands there is taken for it.</param>
    public static Promise OneOf(SceneObject place, SceneObject? price = null)
    {
        Promise made = new();
        made.lots.UnionWith(Lots(place));
        if (price != null)
            foreach (((string, string) what, int amount) in Things(price))
                made.mine[what] -= amount;
        return made;
    }

    static IEnumerable<string> Lots(SceneObject place) => place.GetAllBelow<VuzavoviMLToken>().Where(IsShown).Select(static thing => thing.token switch
    {
        VexmorMLLeafCell { column: "amount" } cell => $"+{thing.amountText.Value} {cell.rowSet} {cell.rowKey}",
        VexmorMLLeafRow row => $"new {row.data["rowSet"]}",
        _ => $"+{thing.amountText.Value} {Surprise}",
    });

    /// <param name="news">The window that tells what it was.</param>
    public void AssertOneCame(SceneObject news)
    {
        string[] came = [.. Changes.Where(static change => change[0] != '-')];
        int powerups = Owned(Game.Me).Where(static thing => thing.Key.Set == "power_ups").Sum(thing => thing.Value - mine.GetValueOrDefault(thing.Key));
        Assert.True(came is [var one] && lots.Contains(one) || came.All(static one => one.Contains(" power_ups ")) && lots.Contains($"+{powerups} {Surprise}"),
            $"{string.Join(" and ", came)} came, and that is none of these: {string.Join(", ", lots)}");
        Assert.Equal(came.Order(), Lots(news).Order());
    }

    /// <summary>The things that are shown there, with the amounts that stand beside them.</summary>
    public static Dictionary<(string Set, string Key), int> Things(SceneObject place) => place.GetAllBelow<VuzavoviMLToken>()
        .Where(static thing => IsShown(thing) && thing.token is VexmorMLLeafCell { column: "amount" } && Amount(thing.amountText.Value) > 0)
        .GroupBy(static thing => (((VexmorMLLeafCell)thing.token).rowSet, ((VexmorMLLeafCell)thing.token).rowKey), static thing => Amount(thing.amountText.Value))
        .ToDictionary(static same => same.Key, static same => same.Sum());

    /// <summary>The first number that is written there.</summary>
    public static int NumberAt(SceneObject place) => Texts(place).Select(static text => Number().Match(text.Value))
        .Where(static number => number.Success).Select(static number => Amount(number.Value)).First();

    public void AssertKept()
    {
        Dictionary<(string Set, string Key), int> now = Owned(Game.Me, Game.Me!.alliance);
        Assert.All(said, thing => Assert.Equal(thing, KeyValuePair.Create(thing.Key, now.GetValueOrDefault(thing.Key) - before.GetValueOrDefault(thing.Key))));
    }

    public Promise(SceneObject button)
    {
        MonoModal window = button.GetAbove<MonoModal>()!;
        isFixed = window is not ModalEventMinigameBase && !Array.Exists(_surprises, button.Path.Contains);
        written = [.. Numbers(window.Object)];
        written.UnionWith(window.Object.GetAllBelow<VuzavoviMLToken>().Where(IsShown)
            .GroupBy(static thing => thing.typeRow, static thing => Amount(thing.amountText.Value)).Select(static same => same.Sum()));
        SceneObject offer = Offer(button);
        prices = [.. Numbers(offer)];
        foreach (VuzavoviMLToken thing in offer.GetAllBelow<VuzavoviMLToken>())
            if (IsShown(thing) && thing.token is VexmorMLLeafCell { column: "amount" } token && Amount(thing.amountText.Value) is > 0 and var amount)
                Add(token.rowSet, token.rowKey, thing.Object.IsWithin(button) && thing.Object.Name == Price || thing.Object.Path.Contains("/price/") ? -amount : amount);
        foreach (Text text in Texts(offer))
            if (text.Value.StartsWith('+') && Amount(text.Value) is > 0 and var more && text.Object.Parent!.Children
                    .Select(static beside => Currency(beside.Get<Image>()?.Picture)).FirstOrDefault(static one => one != null) is { } currency)
                Add("currencies", currency, more);
    }

    /// <summary>What a button takes that players can lack. It may also stand beside it, where there is no other button.</summary>
    public static VexmorMLLeafCell? PriceOf(SceneObject button) => new[] { button, button.Parent! }.Where(place => place == button || Buttons(place) == 1)
        .SelectMany(static place => place.GetAllBelow<VuzavoviMLToken>()).Where(static thing => IsShown(thing) && IsPrice(thing))
        .Select(static thing => thing.token).OfType<VexmorMLLeafCell>().FirstOrDefault(static price => price.rowSet == "currencies");

    static bool IsPrice(VuzavoviMLToken thing) => thing.Object.Name == Price || thing.token.data.GetValueOrDefault("operator") is ">=";

    void Add(string set, string key, int amount) => said[(set, key)] = said.GetValueOrDefault((set, key)) + amount;

    /// <param name="isPaid">What stands there was to be given for this tap.</param>
    public IEnumerable<string> Broken(bool isPaid)
    {
        Dictionary<(string Set, string Key), int> now = Owned(Game.Me, Game.Me!.alliance);
        foreach (((string, string) what, int amount) in said)
            if (Came(what) is var came && (amount < 0 ? came != amount : isPaid && came < amount))
                yield return $"{amount} of {what} were promised, and {came} came";
        if (!isPaid || !isFixed)
            yield break;
        foreach ((string Set, string Key) what in now.Keys.Where(static one => one.Set == "currencies"))
            if (Came(what) is var came and not 0 && !(came > 0 ? written : prices).Contains(Math.Abs(came)) && what.Key != $"{Constants.Currencies.VIPPoints}")
                yield return $"{came:+0;-0} of {what}, and nothing says so";
        if (now.Keys.All(what => Came(what) <= 0))
            yield return "nothing came";

        int Came((string, string) what) => now.GetValueOrDefault(what) - before.GetValueOrDefault(what);
    }

    /// <summary>What the player has more or less since then, and of what has an end, how many.</summary>
    public IEnumerable<string> Changes => Owned(Game.Me).Select(thing => (thing.Key, More: thing.Value - mine.GetValueOrDefault(thing.Key))).Where(static one => one.More != 0)
        .GroupBy(static one => Math.Abs(one.More) < ServerTime.Now / 2 ? $"{one.More:+#,0;-#,0} {one.Key.Set} {one.Key.Key}" : $"new {one.Key.Set}")
        .Select(static same => same.Count() > 1 ? $"{same.Count()} {same.Key}" : same.Key);

    /// <summary>
    /// What else was counted since then, such as towards missions and milestones: what stands for a claim to come is seen when it is counted,
    /// not only where it shows.
    /// </summary>
    public IEnumerable<string> Counted => Counters().Select(counter => (counter.Key, More: counter.Value - counters.GetValueOrDefault(counter.Key)))
        .Where(static one => one.More != 0).GroupBy(static one => (one.Key.Set, one.Key.Key, one.More), static one => one.Key.Column)
        .Select(static same => $"counts {same.Key.More:+#,0;-#,0} {same.Key.Set} {same.Key.Key}: {string.Join(", ", same.Order(StringComparer.Ordinal))}")
        .Order(StringComparer.Ordinal);

    /// <summary>Numbers that are neither an amount, nor a time, nor the number of something, in rows that are the same for everybody.</summary>
    static Dictionary<(string Set, string Key, string Column), int> Counters() =>
        (from set in Game.Me!.nativeData where set.Key == "stats" || TypeSelect.Select(set.Key) != null
            from row in (Map)set.Value! from cell in (Map)row.Value!
            let number = Values.IntOrZero(cell.Value) where !_counts.Contains(cell.Key) && !_names.Contains(cell.Key) && Math.Abs(number) < ServerTime.Now / 2
            select ((set.Key, row.Key, cell.Key), number)).ToDictionary();

    /// <summary>The item of a list that the button stands on, or else as much around it as has no other button.</summary>
    static SceneObject Offer(SceneObject button)
    {
        if (_others.Contains(button.GetAbove<MonoModal>()!.Object.Name) ||
            button.GetAllBelow<VuzavoviMLToken>().Exists(static thing => thing.Object.Name != Price && IsShown(thing)))
            return button;
        if (button.GetAbove<MonoVuzavovi>() is { } item and not VuzavoviMLToken)
            return item.Object;
        SceneObject offer = button;
        while (!offer.GetAllBelow<VuzavoviMLToken>().Exists(thing => IsShown(thing) && !thing.Object.IsWithin(button)) && offer.Parent is { } wider && Buttons(wider) == 1)
            offer = wider;
        return offer;
    }

    static bool IsShown(VuzavoviMLToken thing) => thing.token != null && TextCheck.IsShown(thing.amountText);

    static int Buttons(SceneObject place) => place.GetAllBelow<Control>()
        .Count(static control => control.IsUsable && control.Get<VuzavoviMLToken>() == null && control.Object.Name != "close");

    /// <summary>All numbers that are written there.</summary>
    public static IEnumerable<int> Numbers(SceneObject place) =>
        Texts(place).SelectMany(static text => Number().Matches(text.Value).Select(static number => Amount(number.Value))
            .Select(amount => text.Value.StartsWith('+') ? amount + Beside(text) : amount));

    /// <summary>What more is added to.</summary>
    static int Beside(Text more) => more.Object.Parent!.Children.Where(one => one != more.Object).Sum(static one => one.Get<Text>() is { } text ? Amount(text.Value) : 0);

    static IEnumerable<Text> Texts(SceneObject place) => place.GetAllBelow<Text>().Where(TextCheck.IsShown);

    static int Amount(string text) => int.TryParse(text, NumberStyles.AllowThousands | NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int amount) ? amount : 0;

    static string? Currency(Picture? picture) => picture == null ? null :
        TypeSelect.Select("currencies")!.rows
            .FirstOrDefault(row => row.getString("sprite") is { Length: > 0 } name && name[0] != '{' && Assets.Get<Picture>(name) == picture)?
            .id.ToString(CultureInfo.InvariantCulture);

    static Dictionary<(string Set, string Key), int> Owned(params VexmorObject?[] owners) =>
        (from owner in owners where owner != null from set in owner.nativeData
            from row in (Map)set.Value! select ((set.Key, row.Key), (Map)row.Value!))
            .GroupBy(static one => one.Item1, static one => Values.IntOrZero(Array.Find(_counts, one.Item2.ContainsKey) is { } column ? one.Item2[column] : null))
            .ToDictionary(static one => one.Key, static one => one.Sum());

    [GeneratedRegex(@"\d[\d,]*")]
    private static partial Regex Number();
}
