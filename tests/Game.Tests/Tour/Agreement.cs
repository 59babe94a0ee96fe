using System.Globalization;
using System.Text.RegularExpressions;

namespace GameTests;

/// <summary>
/// Holds what an icon, a tile or a row says against the window that it opens: how much time is left, how far the player is, how much of what
/// is in it, and what it costs. Where both speak of the same, one of the window's figures has to be that of the tapped thing.
/// </summary>
sealed partial class Agreement(SceneObject tapped)
{
    /// <summary>What they are about has nothing to do with where they were opened.</summary>
    static readonly string[] _others = ["ModalPregame1", "ModalPass", "ModalPassPack", "ModalShop"];

    /// <summary>Seconds that the way there takes.</summary>
    const int Way = 5;

    readonly (int Least, int Unit)[] times = Times(tapped);
    readonly (int Done, int All)[] shares = Shares(tapped);
    readonly string[] prices = Prices(tapped);
    readonly ((string, string) What, int Amount)[] things = Things(tapped);

    public IEnumerable<string> With(SceneObject window)
    {
        if (_others.Contains(window.Name))
            yield break;
        (int Least, int Unit)[] others = Times(window);
        foreach ((int least, int unit) in times)
            if (others.Length > 0 && !Array.Exists(others, other => Math.Abs(other.Least - least) <= Math.Max(other.Unit, unit) + Way))
                yield return $"{least} seconds are left, and there {string.Join(" or ", others.Select(static other => other.Least))}";
        (int Done, int All)[] parts = Shares(window);
        foreach ((int done, int all) in shares)
            if (parts.Where(part => part.All == all).Select(static part => part.Done).ToArray() is { Length: > 0 } same && !same.Contains(done))
                yield return $"{done}/{all}, and there {string.Join(" or ", same)}";
        string[] costs = Prices(window);
        foreach (string price in prices)
            if (costs.Length > 0 && !costs.Contains(price))
                yield return $"it costs {price}, and there {string.Join(" or ", costs)}";
        ILookup<(string, string), int> there = Things(window).ToLookup(static thing => thing.What, static thing => thing.Amount);
        foreach (((string, string) what, int amount) in things)
            if (there.Contains(what) && !there[what].Contains(amount))
                yield return $"{amount} of {what}, and there {string.Join(" or ", there[what])}";
    }

    static IEnumerable<string> Texts(SceneObject place) => place.GetAllBelow<Text>().Where(TextCheck.IsShown).Select(static text => text.Value);

    static (int, int)[] Times(SceneObject place) =>
        [.. Texts(place).Select(static text => TimeCheck.Time().Match(text)).Where(static time => time.Success).Select(TimeCheck.Read)];

    static (int, int)[] Shares(SceneObject place) => [.. Texts(place).Select(static text => Share().Match(text)).Where(static share => share.Success)
        .Select(static share => (Number(share.Groups[1].Value), Number(share.Groups[2].Value)))];

    static string[] Prices(SceneObject place) => [.. Texts(place).SelectMany(static text => Price().Matches(text).Select(static price => price.Value)).Distinct()];

    static ((string, string) What, int Amount)[] Things(SceneObject place) => [.. place.GetAllBelow<VuzavoviMLToken>()
        .Where(static thing => thing.token is VexmorMLLeafCell { column: "amount" } && TextCheck.IsShown(thing.amountText) && Number(thing.amountText.Value) > 0)
        .Select(static thing => ((((VexmorMLLeafCell)thing.token).rowSet, ((VexmorMLLeafCell)thing.token).rowKey), Number(thing.amountText.Value)))];

    static int Number(string text) => int.TryParse(text, NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out int number) ? number : 0;

    [GeneratedRegex(@"^([\d,]+) ?/ ?([\d,]+)$")]
    private static partial Regex Share();

    [GeneratedRegex(@"\$[\d.,]+\d")]
    private static partial Regex Price();
}
