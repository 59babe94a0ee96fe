using Sides = System.Collections.Generic.Dictionary<string, System.Collections.Generic.List<string>>;

namespace GameTests;

/// <summary>
/// Reads what comes by itself when somebody is back in the lobby, and what they have more of then: gifts, results, and what they have bought for
/// some days. Each day they come twice, since nothing may come again.
/// </summary>
public sealed class ReturnsTests
{
    const int Day = 86400, Experience = 2;

    /// <summary>What shows in their lists. Which rows the calendar begins and counts for whom, others tell.</summary>
    static readonly string[] _owned = ["currencies", "power_ups", "gyrvanes", "payouts_timed", "customizations", "frames", "name_tags"];

    /// <summary>Days since the first, a Monday, and what the player does when they have taken what was there.</summary>
    static readonly (int Day, Action<Play> Does)[] _days =
    [
        (0, Buy), (1, FinishRace), (2, CompleteAlbum), (4, ScoreInEvent), (7, ReachLevels), (14, FillPass), (31, static _ => { }), (32, static _ => { }),
    ];

    /// <summary>Seconds, until all has come in.</summary>
    const int Looks = 3;

    /// <summary>What each window said last: the next time it is written what it says otherwise.</summary>
    readonly Sides said = [], known = [];

    [Fact]
    public void What_waits_for_who_comes_back_says_what_is_written_down() => Script.Says.AssertSame("returns", () =>
    {
        said.Clear();
        known.Clear();
        using Tour tour = new("en", 1280, 720, areTricky: true, change: Design.Dye);
        Luck.Fix(tour.Play);
        int last = 0;
        foreach ((int day, Action<Play> does) in _days)
        {
            if (day > last)
                tour.Host.Step((day - last) * Day);
            last = day;
            Come(tour.Play, $"Day {day + 1}");
            does(tour.Play);
            Come(tour.Play, $"Day {day + 1}, later");
        }
        return new(said);
    });

    void Come(Play play, string day)
    {
        Gain gain = new();
        play.Ask(static done => _ = new ServerBase.GetMe(_ => done()));
        play.Ask(static there => Game.loadContext(Constants.Contexts.Lobby, onAfterLoad: there));
        int windows = 0;
        play.ToLobby(day, window =>
        {
            List<string> words = [];
            for (int look = 0; look < Looks && Exists(window) && MonoModal.OpenModals[^1] == window; look++)
            {
                play.Host.Run(1, 0.1f);
                words = Transcript.Counted(Words.Of(window.Object));
            }
            List<string> changes = known.TryGetValue(window.Object.Name, out List<string>? before) ? Script.Changes(before, words) : words;
            said[$"{day}: {++windows}. {window.Object.Name}"] = changes.Count < words.Count ? changes : words;
            known[window.Object.Name] = words;
        });
        play.Host.Run(3, 0.1f);
        said[$"{day}: Gain"] = [.. gain.Lines.Where(static line => Array.Exists(_owned, line.StartsWith))];
    }

    /// <summary>They become a VIP, friends have come by their link, and they have bought what pays for days.</summary>
    static void Buy(Play play)
    {
        Give.Cell(play, "currencies", Constants.Currencies.VIPPoints, "amount", 130);
        Give.Cell(play, "users", "", "vip_tier_id", 2);
        Company.Come(play);
        foreach ((string friend, int[] rewards) in ((string, int[])[])[(Company.Ada, [424601, 424602]), (Company.Cleo, [424601])])
        {
            Company.Let(play, friend, "LogRunParameters", ("runParameters", $$"""{"ref": "{{Game.Me!.id}}"}"""));
            Company.Let(play, friend, "AttributionReferralCheck");
            foreach (int reward in rewards)
                Company.Let(play, friend, "ReferralsRewardReached", ("referralRewardType", reward));
        }
        foreach (SalePackages.Sale package in Context.Get<SalePackages>()!.salePackagesSorted.ToArray())
        {
            Task buying = package.buy();
            play.Host.Run(2, 0.1f);
            if (MonoModal.OpenModals[^1] is ModalInPlaceOf store)
                play.Host.Tap(store.Object.Find("panel/paper/first")!);
            play.Host.Until(() => buying.IsCompleted);
        }
        Give.Cell(play, "backstage_passes", Constants.ExchangeNodeIds.BackstagePasses.DailyPass, "expire_day", ServerTime.Now / Day + 3);
    }

    static void FinishRace(Play play) => RaceStops.Finish(play);

    static void CompleteAlbum(Play play)
    {
        string cards = CardAlbum.Running(RuleWorld.Instance).Cards;
        foreach (TypeRow card in TypeSelect.Select(cards)!.rows)
            Give.Cell(play, cards, card.id, "amount", 1);
    }

    /// <summary>Which ends before they are back.</summary>
    static void ScoreInEvent(Play play) => Give.Cell(play, "currencies", Constants.Currencies.EventPoints, "amount", 130);

    static void ReachLevels(Play play) => Give.Cell(play, "currencies", Experience, "amount", 1700);

    static void FillPass(Play play)
    {
        foreach (int points in (int[])[Constants.Currencies.BingoPassPoints, Constants.Currencies.SeasonPoints])
            Give.Cell(play, "currencies", points, "amount", 300);
    }
}
