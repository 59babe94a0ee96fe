using System.Globalization;

namespace GameTests;

/// <summary>
/// Somebody who takes the lobby at its word: they read each number there, open what is behind it, and look for as much to take. They do so in the evening,
/// when they have played and bought steps and, once, a pass, and on the mornings after a day, a week, a bingo pass and a season have ended.
/// </summary>
public sealed class SignTests
{
    const int Day = 86400, Tags = 340001, ManyPoints = 300, ManyTags = 100000, League = 1, DayOfPass = 8;

    /// <summary>Since a Monday. The first pass ends on the seventh, and the season on the 24th.</summary>
    static readonly int[] _mornings = [1, 6, 7, 8, 9, 24, 25];

    /// <param name="stays">The lobby is open all night.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Behind_each_number_in_the_lobby_waits_as_much_as_it_says(bool stays)
    {
        using Tour tour = new("en", 1280, 720);
        Play play = tour.Play;
        Give.Cell(play, "personal", "", "offered_profile_change", 1); // the league would ask for a name first
        List<string> lies = [];
        int today = 0;
        foreach (int morning in _mornings)
        {
            PlayForToday(play);
            Come();
            if (today == DayOfPass)
                Give.Cell(play, "payouts_milestones", BingoPass.activePremiumPassId, "premium_active", 1);
            Give.Cell(play, "currencies", Constants.Currencies.SeasonPassPoints, "amount", ManyPoints); // as when a step is bought
            Read("evening");
            tour.Host.Step((morning - today) * Day);
            today = morning;
            if (!stays)
                Come();
            Read("morning");
        }
        Assert.True(lies.Count == 0, string.Join("\n", lies));

        void Come()
        {
            play.Ask(static done => _ = new ServerBase.GetMe(_ => done()));
            play.Ask(static there => Game.loadContext(Constants.Contexts.Lobby, onAfterLoad: there));
        }

        void Read(string when)
        {
            play.ToLobby(when);
            play.Host.Run(2, 0.1f);
            SceneObject lobby = MonoModal.OpenModals[0].Object;
            Compare("season", lobby.GetBelow<SeasonEventPassAlert>()!.Object.Find("dot")!, static () => ModalSeasons.Make(ModalSeasons.Tabs.Season));
            foreach (SharedFeatureIconBase icon in lobby.GetAllBelow<SharedFeatureIconBase>())
                if (icon is PlayerMissionsIcon or SharedBingoPassIcon or SharedVellicornLobbyIcon)
                    Compare(icon.Object.Name, icon.alert!, icon.tapOpenModal);

            void Compare(string name, SceneObject sign, Action open)
            {
                string says = sign.IsLive ? sign.GetBelow<Text>()!.Value : "0";
                open();
                play.Host.Run(3, 0.1f);
                int ready = Ready(play).Count;
                if (says == "!" ? ready == 0 : says != ready.ToString(CultureInfo.InvariantCulture))
                    lies.Add($"day {today}, {when}: {name} says {says}, and {MonoModal.OpenModals[^1].Object.Name} has {ready}");
                play.ToLobby(name);
            }
        }
    }

    /// <summary>All that can be taken in the open window, on each of its tabs.</summary>
    static HashSet<MonoStateMachine> Ready(Play play)
    {
        HashSet<MonoStateMachine> ready = [];
        MonoModal window = MonoModal.OpenModals[^1];
        Look();
        foreach (SceneObject tab in window.Object.Find("panel/paper/tabs")?.Children.ToArray() ?? [])
        {
            play.Host.Tap(tab);
            play.Host.Run(0.5f, 0.1f);
            Look();
        }
        return ready;

        void Look() => ready.UnionWith(StaleCheck.Controls(window).Where(ReturnsTests.IsReady).Select(static control => control.GetAbove<MonoStateMachine>()!));
    }

    /// <summary>All missions are done, and the roads of the league and of the pass have some steps to take.</summary>
    static void PlayForToday(Play play)
    {
        foreach (string missions in (string[])[PlayerMissions.DailyMissionsTableName, PlayerMissions.WeeklyMissionsTableName])
            foreach (VexmorRow mission in Game.Me!.getRowSet(missions).Where(static row => row.getInt("active") == 1).ToArray())
                MissionTests.Finish(play, mission);
        Give.Cell(play, "payouts_milestones", PlayerMissions.Today.typeRow.id, "missions", ManyPoints);
        Give.Cell(play, "currencies", Constants.Currencies.BingoPassPoints, "amount", ManyPoints);
        if (TournamentSync.FindCurrentTournamentByType(League) is not { hasJoin: true } week)
            return;
        Give.Cell(play, "currencies", Tags, "amount", ManyPoints);
        Give.Cell(play, "tournament_joins", week.id, "score", ManyTags);
    }
}
