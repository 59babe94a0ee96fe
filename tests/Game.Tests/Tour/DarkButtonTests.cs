/*
 * Taps its way through the lobby and compares what each button showed with what the window behind
 * it holds. The test first prepares the player: it opens the gift windows, writes extra cells and
 * enters the lobby anew. It then gathers the paths of the lobby's controls once and, for each,
 * enters the lobby again, finds the control by path, reads its look and taps it. Findings are
 * sorted into lists as the loop runs and asserted only after it, so one failure shows them
 * together.
 */
namespace GameTests;

public sealed class DarkButtonTests
{
    /// <summary>Where something waits for the player after their stops.</summary>
    static readonly string[] _gifts =
        [
            "modal_social", "modal_profile", "modal_seasons", "modal_bingo_pass", "modal_vellicorn", "modal_backstage_pass", "modal_player_missions",
            "modal_teams", "modal_pavilo_quorvent",
        ];

    /// <summary>What the stops leave open: a full piñata, points for the prizes of the week, chips for the peg board, news in the event shop.</summary>
    static readonly (string RowSet, object Key, string Column, int Value)[] _more =
        [
            ("pinatas", 1, "cards", 8), ("currencies", Constants.Currencies.WeeklyMissionPoints, "amount", 1000),
            ("currencies", Constants.Currencies.TeamsZobrikToken, "amount", 5), ("personal", "", "event_shop_alert", 1),
            ("currencies", Constants.Currencies.EventShopCurrency, "amount", 385),
        ];

    /// <summary>
    /// Matched against the whole name of a control's object, and only where the control is usable.
    /// One match in an opened window is enough to require that its button was lit.
    /// </summary>
    static readonly string[] _waiting = ["claim", "claimAll", "collect", "take", "accept"];

    /// <summary>Where the buttons of the lobby lead to. What was never opened before explains itself in front.</summary>
    static readonly string[] _ways =
        [
            "BingoStreaksLobbyIcon: ModalBingoStreaksTindrel", "MirrendoLobbyIcon: ModalMirrendo", "PlayerMissionsIcon: ModalPlayerMissions",
            "SeasonsButton: ModalSeasons", "SharedBingoPassIcon: ModalBingoPass", "SharedDiamondDaubsLobbyIcon: ModalDiamondDaubs",
            "SharedEventShopIcon: ModalEventShop, EducationEventShop", "SharedHourlyFarmingIcon: ModalHourlyFarm",
            "SharedPaviloQuorventLobbyIcon: ModalPaviloQuorvent", "SharedPiggyBankIcon: ModalPiggyBank", "SharedPinataPartyIcon: ModalPinataParty",
            "SharedTeamsIcon: ModalTeams", "SharedVellicornLobbyIcon: ModalVellicorn", "StateActive: ModalLevelUpChallenge",
            "avatar: ModalProfile", "coins add: ModalShop at Coins", "coins icon: ModalCurrencyInfo about Coins", "gems add: ModalShop at Gems",
            "gems icon: ModalCurrencyInfo about Gems", "inbox: ModalSocial", "map: ModalEpisodeMap", "settings: ModalSettings", "shop: ModalShop",
            "starShop: ModalStarShop", "team: ModalAllianceInfo", "way: ModalRaceToPavilo",
        ];

    /// <summary>What can be claimed, read or answered behind a button of the lobby is told of on it, and the time that it names is that of its window.</summary>
    [Fact]
    public void A_dark_button_hides_nothing_and_its_time_is_right()
    {
        using Tour tour = new("en", 1280, 720);
        foreach (string gift in _gifts)
        {
            // Counting walks the sequence to its end, so steps that run only on enumeration do
            // take place. The number itself is thrown away.
            if (tour.Open(gift) is IEnumerable<string> sides)
                _ = sides.Count();
            tour.GoToLobby();
        }
        foreach ((string rowSet, object key, string column, int value) in _more)
            Give.Cell(tour.Play, rowSet, key, column, value);
        tour.GoToLobby(isAnew: true);
        tour.Host.Run(1);
        // Starts with the unlocked icons whose alert exists but isn't live, unless their state is
        // StateOff. An icon without an alert is passed over here.
        List<string> lit = [], timed = [], wrong = [.. MonoModal.OpenModals[0].Object.GetAllBelow<SharedFeatureIconBase>()
            .Where(static icon => !icon.isIconLocked() && icon.alert is { IsLive: false } && icon.state?.GetType().Name != "StateOff")
            .Select(static icon => $"{icon.Object.Name} stays dark. When nothing waits there, _more has to give it something.")];
        HashSet<string> crowded = [], ways = [];
        // Paths are kept, not controls, because the lobby is entered anew before each tap and the
        // control is looked up again. Controls that share a path are tried once, through the first
        // one found.
        foreach (string path in StaleCheck.Controls(MonoModal.OpenModals[0]).Select(static control => control.Path)
                     .Where(static path => !path.Contains("/stage/")).Distinct().ToArray())
        {
            tour.GoToLobby(isAnew: true);
            if (StaleCheck.Controls(MonoModal.OpenModals[0]).FirstOrDefault(control => control.Path == path) is not { } button)
                continue;
            if (button.Get<SharedFeatureIconBase>() is { } icon)
            {
                icon.tryScollToIcon(null);
                tour.Host.Run(1);
                string[] faults = Crowded();
                tour.Host.Run(1); // icons of events take turns, and pass each other
                // Only a fault worded alike in both readings counts: A and B, then B and C, adds B
                // alone.
                crowded.UnionWith(faults.Intersect(Crowded()));
            }
            // Read before the tap, while the lobby is still in front. For an object named "button"
            // the parent is examined, so a badge beside it counts too.
            bool isLit = IsLit(button.Name == "button" ? button.Parent! : button);
            try
            {
                tour.Host.Tap(button);
            }
            catch (InvalidOperationException error) when (error.Message.Contains("cannot be tapped"))
            {
                continue; // it isn't there now
            }
            tour.Host.Run(3, 0.1f);
            // With the lobby still on top, or received items, there is no window to compare, so no
            // way is noted either.
            if (MonoModal.OpenModals[^1] is ModalLobby or ModalItemsReceived)
                continue;
            if (button.GetAbove<RollCallCarousel>() == null) // offers take turns there
                ways.Add($"{Named(button)}: {string.Join(", ", MonoModal.OpenModals.Skip(1).Select(Told))}");
            string[] here = Times(button), there = Times(MonoModal.OpenModals[^1].Object);
            // One pair in which either text contains the other is enough: "1:05" fits "Ends in
            // 1:05". When one side shows no time, nothing is recorded.
            if (here.Length > 0 && there.Length > 0)
                (here.Any(time => there.Any(other => other.Contains(time) || time.Contains(other))) ? timed : wrong)
                    .Add($"{path} says {string.Join(", ", here)}, and its window {string.Join(", ", there)}");
            string[] waiting = [.. MonoModal.OpenModals[^1].Object.GetAllBelow<Control>()
                .Where(static control => control.IsUsable && _waiting.Contains(control.Object.Name)).Select(static control => control.Object.Path),
                .. Badges(MonoModal.OpenModals[^1].Object).Select(static badge => badge.Object.Path)];
            // A dark button with something waiting is a fault. A lit button with nothing waiting
            // is not reported.
            if (waiting.Length > 0)
                (isLit ? lit : wrong).Add($"{path} leads to {string.Join(", ", waiting)}");
        }
        Assert.True(wrong.Count + crowded.Count == 0, string.Join('\n', wrong.Concat(crowded)));
        // Compared in order, so _ways must stay in ordinal order, with capitals before small
        // letters: "StateActive" stands before "avatar".
        Assert.Equal(_ways, ways.Order(StringComparer.Ordinal));
        // The lower bounds make the test fail when hardly anything was compared, even if no fault
        // was found.
        Assert.InRange(lit.Count, 4, 40);
        Assert.InRange(timed.Count, 4, 40);
    }

    static string[] Crowded() =>
        [.. TextCheck.Of(MonoModal.OpenModals[0].Object).Where(static fault => !fault.StartsWith(TextCheck.OutOfSight, StringComparison.Ordinal))];

    /// <summary>By its feature, or by its name.</summary>
    static string Named(SceneObject button) => button.Get<SharedFeatureIconBase>()?.GetType().Name ??
        (button.Name is "add" or "icon" ? $"{button.Parent!.Parent!.Name} {button.Name}" : button.Name == "button" ? button.Parent!.Name : button.Name);

    /// <summary>With the side that is open, or what it is about.</summary>
    static string Told(MonoModal window) =>
        $"{window.Object.Name}{Deed.Side(window.Object)}{(window is ModalCurrencyInfo ? $" about {Words.Of(window.Object)[^1]}" : "")}";

    static string[] Times(SceneObject place) => [.. place.GetAllBelow<Countdown>().SelectMany(static time => time.Object.GetAllBelow<Text>())
        .Where(TextCheck.IsShown).Select(static text => text.Value)];

    /// <summary>By a badge, or by another look.</summary>
    static bool IsLit(SceneObject button) => Badges(button).Any() || button.Get<MonoStateMachine>()?.state?.GetType().Name == "StateClaimable";

    /// <summary>
    /// Recognised by picture, not by name. It serves both sides of the comparison: on a button it
    /// means lit, in a window it means something waits.
    /// </summary>
    static IEnumerable<Image> Badges(SceneObject place) => place.GetAllBelow<Image>()
        .Where(static image => image.Object.IsLive && image.Picture == Assets.Get<Picture>("kit/badge"));
}
