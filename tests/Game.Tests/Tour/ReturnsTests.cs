using Sides = System.Collections.Generic.Dictionary<string, System.Collections.Generic.List<string>>;

namespace GameTests;

/// <summary>
/// Reads what comes by itself when somebody is back in the lobby, and what they have more of then: gifts, results, and what they have bought for
/// some days. Each day they come twice, since nothing may come again, and take what else there is: the next day has to have as much.
/// </summary>
public sealed class ReturnsTests
{
    const int Day = 86400, Experience = 2, BestOffers = 1;

    const string Rounds = "games_played";

    /// <summary>What shows in their lists. Which rows the calendar begins and counts for whom, others tell.</summary>
    static readonly string[] _owned = ["currencies", "power_ups", "gyrvanes", "payouts_timed", "customizations", "frames", "name_tags"];

    /// <summary>Days since the first, a Monday, and what the player does when they have taken what was there.</summary>
    static readonly (int Day, Action<Play> Does)[] _days =
    [
        (0, Buy), (1, FinishRace), (2, CompleteAlbum), (4, ScoreInEvent), (7, ReachLevels), (14, FillPass), (31, static _ => { }), (32, static _ => { }),
    ];

    /// <summary>Where something is to be taken each day, or after a while.</summary>
    static readonly (string Name, Action Open)[] _places =
    [
        ("farm", Tap<SharedHourlyFarmingIcon>), ("missions", Tap<PlayerMissionsIcon>), ("bingo pass", Tap<SharedBingoPassIcon>), ("piñata", Tap<SharedPinataPartyIcon>),
        ("event", Tap<RewardMilestonesIcon>), ("road", static () => ModalRaceToPavilo.Make()), ("piggy bank", Tap<SharedPiggyBankIcon>), ("shop", static () => ModalShop.Make()),
        ("best offers", static () => ModalShop.Make(static shop => shop.initStartTab(BestOffers, 0))), ("race", Tap<SharedSkelpinLobbyIcon>),
    ];

    /// <summary>What can be taken says so by its state, or is a button for it.</summary>
    static readonly string[] _ready = ["StateReady", "StateCanClaim", "StateClaimable", "StateReadyToClaim"];

    /// <summary>Seconds, until all has come in.</summary>
    const int Looks = 3;

    /// <summary>Nobody looks at what moves.</summary>
    const float Frame = 0.25f;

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
            if (day > 0) // the tour has closed the first one
                Assert.True(said.Keys.Any(side => side.StartsWith($"Day {day + 1}: ") && side.EndsWith(nameof(ModalGyrvane))), $"the first visit of day {day + 1} has no wheel");
            said[$"Day {day + 1}: counted"] = Counted();
            does(tour.Play);
            Come(tour.Play, $"Day {day + 1}, later");
            PlayForToday(tour.Play);
            foreach ((string name, Action open) in _places)
                Visit(tour.Play, $"Day {day + 1}: {name}", name, open);
            Tell($"Day {day + 1}: lobby", "lobby", Words.Of(MonoModal.OpenModals[0].Object, isRound: true)); // without the event that it is just pointing at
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
                play.Host.Run(1, Frame);
                words = Transcript.Counted(Words.Of(window.Object));
            }
            Tell($"{day}: {++windows}. {window.Object.Name}", window.Object.Name, words);
        });
        play.Host.Run(3, Frame);
        said[$"{day}: Gain"] = Owned(gain);
    }

    static List<string> Owned(Gain gain) => [.. gain.Lines.Where(static line => Array.Exists(_owned, line.StartsWith))];

    void Tell(string side, string place, List<string> words)
    {
        List<string> changes = known.TryGetValue(place, out List<string>? before) ? Script.Changes(before, words) : words;
        said[side] = changes.Count < words.Count ? changes : words;
        known[place] = words;
    }

    static void Tap<T>() where T : SharedFeatureIconBase
    {
        if (MonoModal.OpenModals[0].Object.GetBelow<T>() is { } icon && !icon.isIconLocked())
            icon.tapOpenModal();
    }

    /// <summary>Takes all that is ready there.</summary>
    void Visit(Play play, string side, string name, Action open)
    {
        open();
        play.Host.Run(3, Frame);
        MonoModal window = MonoModal.OpenModals[^1];
        if (window is ModalLobby)
            return;
        Tell(side, name, Transcript.Counted(Words.Of(window.Object)));
        Gain gain = new();
        if (window is ModalPinata)
            play.Agree(window);
        play.Host.Run(2, Frame);
        Answer(play, window);
        HashSet<SceneObject> tapped = [];
        while (MonoModal.OpenModals[^1] == window && StaleCheck.Controls(window).FirstOrDefault(control => IsReady(control) && tapped.Add(control)) is { } ready)
        {
            _ = ready.GetAbove<ScrollView>()?.ScrollTo(ready, seconds: 0);
            play.Host.Step(Frame);
            play.Host.Tap(ready);
            play.Host.Run(3, Frame);
            Answer(play, window);
        }
        if (Owned(gain) is { Count: > 0 } more)
            said[$"{side}, taken"] = more;
        foreach (MonoModal left in MonoModal.OpenModals.Where(static left => left is not ModalLobby).ToArray())
            left.Object.Destroy();
        play.Host.Run(1, Frame);
    }

    static void Answer(Play play, MonoModal window)
    {
        for (int i = 0; i < 20 && MonoModal.OpenModals[^1] is not ModalLobby and var other && other != window; i++)
        {
            play.Agree(other);
            play.Host.Run(2, Frame);
        }
    }

    internal static bool IsReady(SceneObject control) =>
        control.Name == "claim" || control.GetAbove<MonoStateMachine>() is not MonoModal and { state: { } state } && _ready.Contains(state.GetType().Name);

    /// <summary>What begins anew with the day or the week.</summary>
    static List<string> Counted()
    {
        VexmorRow rounds = Game.Me!.getRowSet("stats").getOrCreate(Rounds);
        return [$"today {rounds.getInt("day")}, this week {rounds.getInt("week")}, piñata {Game.Me.getRowSet("pinatas").getOrCreate(Helpers.findPinata()!.id).getInt("cards")}"];
    }

    /// <summary>Some missions are done, and the piñata is full.</summary>
    static void PlayForToday(Play play)
    {
        foreach (string time in (string[])["day", "week"])
            Give.Cell(play, "stats", Rounds, time, Game.Me!.getRowSet("stats").getOrCreate(Rounds).getInt(time) + 3);
        foreach ((string missions, int count) in ((string, int)[])[("daily_missions", 2), ("weekly_missions", 1)])
            foreach (VexmorRow mission in Game.Me!.getRowSet(missions).Where(static row => row.getInt("active") == 1 && row.getInt("claims") == 0).Take(count).ToArray())
                MissionTests.Finish(play, mission);
        if (Helpers.findPinata() is { } hanging)
            Give.Cell(play, "pinatas", hanging.id, "cards", 40);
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
            play.Host.Run(2, Frame);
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
