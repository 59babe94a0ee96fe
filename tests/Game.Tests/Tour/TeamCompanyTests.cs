/*
 * Plays two long stories of one team and reads its windows on the way, for two written scripts.
 * Found sets up the team, its members and five rivals, and the steps after it go on with the same
 * play and clock, so moving or dropping one changes what is read later. What other people do comes
 * through Company, what the player does mostly through windows. The small methods at the end tap
 * in the window in front, which has to be open already.
 */
namespace GameTests;

/// <summary>Reads how a team goes on: from one reveal, day and week to the next, and from rank to rank.</summary>
public sealed class TeamCompanyTests : CompanyReader
{
    const string Shift = "2000001", Day = "panel/paper/day/";

    /// <summary>
    /// Their points place the team: 950 comes second behind 1000, 1100 first, and 50 last behind
    /// 100. A hundredth of them also serves as logo and won, such as 7 for 700.
    /// </summary>
    static readonly (string Who, string Name, int Points)[] _others =
    [
        (Company.Fay, "Early Birds", 700), (Company.Gus, "Last Call", 100), (Company.Hana, "Bamboo Club", 500), (Company.Ivo, "Tree Sleepers", 900),
        (Company.Jule, "Stripes", 1000),
    ];

    [Fact]
    public void The_weeks_of_a_team_say_what_is_written_down() => Tell("company-weeks", days: 2, () => // to a Wednesday, when a week begins
    {
        Found();
        FirstDay();
        NextDays();
        EndWeek("second", points: 950);
        EndWeek("first", points: 1100);
        EndWeek("last", points: 50);
        // The same places in other leagues, to which the rivals move along with the team.
        EndWeek("second in Gold", points: 950, league: 3);
        EndWeek("first in Bronze", points: 1100, league: 1);
        FullWeek();
        NextBoosters();
    });

    [Fact]
    public void The_ranks_of_a_team_say_what_is_written_down() => Tell("company-ranks", days: 2, () =>
    {
        Found();
        foreach (int rank in (int[])[3, 4])
        {
            play.Time.Advance(TimeSpan.FromHours(1));
            Company.Let(play, Company.Ada, "AlliancesSetRank", ("userid", Game.Me!.id), ("allianceRank", rank));
            ModalAllianceInfo.Make();
            Read($"rank {rank}");
            ReadRights($"rights of rank {rank}");
            // The window stays open here, for the changes below are made in it with rank 4.
            if (rank == 4)
                continue;
            // Ben gets the player's rank for a moment, to read what may be done about an equal,
            // and is back at 2 before the next round.
            Company.Let(play, Company.Ada, "AlliancesSetRank", ("userid", Company.Ben), ("allianceRank", rank));
            // Ada has changed Ben's rank without the player's doing, so the player asks for the
            // team before the open window is read.
            play.Ask(static done => _ = new ServerBase.AlliancesSync(_ => done()));
            play.Host.Run(1);
            ReadRights("rights beside another leader");
            Company.Let(play, Company.Ada, "AlliancesSetRank", ("userid", Company.Ben), ("allianceRank", 2));
            Close();
        }
        Change("name", "Night Owls");
        Change("about", "We play late.");
        Change("news", "Let's get the next booster!");
        Change("facts/level", "7");
        foreach (string step in (string[])["edit", "next", "save"])
            TapCard($"column/rule/{step}");
        ReadOn("rules changed");
        // Declined first, so that Ada still has her rank when it is done in earnest.
        Ask("Ada", "demote");
        Answer("Ada", "demote");
        Answer("Ben", "promote");
        Answer("Cleo", "kick");
        Ask("Ben", "promote");
        TapAt("Ben", "promote");
        Tap("panel/buttons/yes"); // who gives the lead away has nothing more to do there
        ModalAllianceInfo.Make();
        Read("with another head");
        TapCard("buttons/leave");
        Read("leave?");
        Tap("panel/buttons/yes");
        ModalTeams.Make();
        Read("without a team");
        Close();
        ModalTeamsSearchAndCreate.Make(create: true);
        Read("an own team");
        Count("an own team", () => TapCard("buttons/create/button"));
        ModalTeamsSearchAndCreate.Make(create: true);
        Read("another one");
        Close();
    });

    /// <summary>
    /// The teams come first, then Ben and Cleo, then the player, who joins with the same number as
    /// they do. Begin comes last and fetches what has been set up.
    /// </summary>
    void Found()
    {
        TeamStops.Unlock(play);
        Give.Cell(play, "tutorials", "ftue_teams", "seen", 1);
        Give.Cell(play, "payouts_milestones", 1, "claims", 14);
        Company.Found(play, Company.Ada, "Night Shift", "Who sleeps misses the best numbers.", logo: 3, level: 5, points: 5100, won: 2, league: 2);
        foreach ((string who, string name, int points) in _others)
            Company.Found(play, who, name, "", logo: points / 100, level: 1, points, won: points / 100, league: 2);
        Company.Enter(play, Company.Ben, Shift);
        Company.Enter(play, Company.Cleo, Shift);
        play.Ask(static done => _ = new ServerBase.AlliancesJoin(int.Parse(Shift), "", _ => done()));
        Begin();
    }

    /// <summary>Whoever plays has all symbols three times.</summary>
    void Begin()
    {
        // The sync is a task, and done is called only when that has ended. The amounts are written
        // afresh in each call, so what a former day has used up doesn't show.
        play.Ask(static done => LiveOpsSync.syncAll().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        for (int symbol = 1; symbol <= 5; symbol++)
            Give.Cell(play, "teams_collection_symbols", symbol, "amount", 3);
    }

    void Open()
    {
        ModalTeams.Make();
        play.Host.Run(3);
    }

    /// <summary>
    /// Needs the team's window in front, as Open leaves it.
    /// </summary>
    void Reveal(string side)
    {
        Count(side, () =>
        {
            Tap($"{Day}item/reveal");
            play.Host.Run(9);
        });
        // A prize lies on top of the team's window and has to be taken before that can be read
        // again.
        if (MonoModal.OpenModals[^1] is ModalItemsReceived)
        {
            Read($"{side}: prize");
            play.Take();
            play.Host.Run(1);
        }
        ReadOn(side);
    }

    void FirstDay()
    {
        foreach (int chips in (int[])[0, 1, 100])
        {
            Give.Cell(play, "currencies", Constants.Currencies.TeamsZobrikToken, "amount", chips);
            ReadIcon($"in the lobby, with {chips} chips", "teams/SharedTeamsIcon");
        }
        Open();
        Read("first day");
        Assert.Equal([Game.Me!.id], Window.GetAllBelow<VuzavoviTeamsBooster>().FindAll(static one => one.Object.Find("person/me")!.IsLive).Select(static one => one.userId));
        play.Ask(static done => _ = new Server.TeamsCollectionRequestSymbol(3, 1, after: _ => done()));
        play.Host.Run(1);
        foreach (int charm in (int[])[1, 3])
        {
            // Charms count from one here, the list from zero. Each is tapped a second time before
            // the next one is read.
            VuzavoviTeamsCollectionSymbol tapped = Window.GetAllBelow<VuzavoviTeamsCollectionSymbol>()[charm - 1];
            tapped.tapGiftingSelect();
            ReadOn($"charm {charm}, tapped");
            tapped.tapGiftingSelect();
        }
        Reveal("first reveal");
        Reveal("second reveal");
        Close();
    }

    void NextDays()
    {
        // Starts with 2, since FirstDay was the first; the clock goes on by a day six times, on
        // the skipped day too.
        for (int day = 2; day <= 7; day++)
        {
            play.Time.Advance(TimeSpan.FromDays(1));
            if (day == 3)
                continue; // nobody comes
            Begin();
            if (day == 2)
                Company.Reveal(play, Company.Ben, 3);
            if (day == 5)
                Company.Reveal(play, Company.Cleo, 2); // with that the team has its next booster
            Open();
            Reveal($"day {day}");
            if (day is 2 or 6)
            {
                Tap($"{Day}days/week");
                ReadOn($"week on day {day}");
                Close();
            }
            Close();
            if (day != 6)
                continue;
            // Makes Cleo the last who was there; the player's own request then fetches that.
            Company.Let(play, Company.Cleo, "AlliancesSync");
            play.Ask(static done => _ = new ServerBase.AlliancesSync(_ => done()));
            ModalTeamSendItem.Make(1, 1);
            Read("a charm for whom"); // who was there last comes first
            Close();
        }
    }

    /// <summary>What the ranking promises, what comes, and where all stand then.</summary>
    /// <param name="points">The team's.</param>
    void EndWeek(string name, int points, int league = 2)
    {
        Begin();
        Open();
        Reveal($"{name}, begun"); // only who has done something for it gets a share
        Close();
        // Points are set only after the reveal, and the rivals get theirs in the same league, so
        // the places follow from these numbers.
        Company.Stand(play, Company.Ada, points, league);
        foreach ((string who, _, int theirs) in _others)
            Company.Stand(play, who, theirs, league);
        ModalTeamsLeaderboards.Make();
        Read($"{name} before the end");
        Close();
        play.Time.Advance(TimeSpan.FromDays(7));
        Begin();
        // The inbox is fetched before the window is made that shows the share.
        play.Ask(static done => Vellicorn.Refresh().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        ModalSocial.Make();
        ReadOn($"{name} in the inbox");
        Count(name, () =>
        {
            // Exactly one gift has to fit, or Single throws; a share that was claimed in a former
            // week must not have a live claim button any more.
            SceneObject share = Window.GetAllBelow<VuzavoviSocialGift>().ConvertAll(static gift => gift.Object).Single(static gift =>
                gift.GetAllBelow<Text>().Exists(static text => text.Value.StartsWith("Your team won something")) && gift.Find("StateClaimable/claim")!.IsLive);
            ScrollTo(share);
            play.Host.Tap(share.Find("StateClaimable/claim")!);
            play.Take();
        });
        Close();
        ModalTeamsLeaderboards.Make();
        Read($"{name} in the next week");
        Tap("panel/paper/tabs/all");
        Read($"{name} of all time");
        Close();
    }

    /// <summary>Somebody comes each day, and has its last prize.</summary>
    void FullWeek()
    {
        // Six days are only revealed and closed; the seventh is read, with its prize and the week.
        for (int day = 1; day <= 7; day++)
        {
            play.Time.Advance(TimeSpan.FromDays(1));
            Begin();
            Open();
            if (day < 7)
            {
                Tap($"{Day}item/reveal");
                play.Host.Run(9);
                MonoModal.CloseAll(); // the prize for five days is read elsewhere
                continue;
            }
            Reveal("the last of seven days");
            Tap($"{Day}days/week");
            ReadOn("a full week");
            Close();
            Close();
        }
    }

    void NextBoosters()
    {
        foreach (int booster in (int[])[3, 4, 5])
        {
            // The number is set for the team as a whole, and the player asks for it before the
            // window is made, so the window opens with it.
            Company.Has(play, Company.Ada, "alliances", "", "booster", booster, isOfTeam: true);
            play.Ask(static done => _ = new ServerBase.AlliancesSync(_ => done()));
            Open();
            ReadOn($"booster {booster}");
            Close();
        }
    }

    /// <summary>
    /// The path starts at the team's card within the window in front, and without that card the tap
    /// fails.
    /// </summary>
    void TapCard(string path)
    {
        play.Host.Tap(Window.GetBelow<SharedTeamInfo>()!.Object.Find(path)!);
        play.Host.Run(1);
    }

    /// <summary>
    /// The edit button opens a window with a text field, which is read before the new text goes in;
    /// after saving, the team is read again.
    /// </summary>
    void Change(string field, string text)
    {
        TapCard($"column/{field}/edit");
        Read($"change {field}");
        Window.GetBelow<TextField>()!.Value = text;
        Tap("panel/paper/save");
        ReadOn($"{field} changed");
    }

    /// <summary>
    /// Single throws unless just one row has that name, so two members must not share one. The row
    /// is scrolled to before its button is tapped.
    /// </summary>
    void TapAt(string who, string button)
    {
        SceneObject row = Window.GetAllBelow<VuzavoviAllianceInfo>().Single(row => row.Object.Find("name/StateInactive/text")!.Get<Text>()!.Value == who).Object;
        ScrollTo(row);
        play.Host.Tap(row.Find($"buttons/{button}")!);
        play.Host.Run(1);
    }

    /// <summary>What the player may do about whom.</summary>
    void ReadRights(string side) => Write(side, Window.GetAllBelow<VuzavoviAllianceInfo>().Select(static row => string.Join(Words.Between,
        row.Object.GetAllBelow<Button>().Where(static button => button.IsUsable && button.Object.IsLive).Select(static button => button.Object.Name)
            .Prepend(row.Object.Find("name")!.GetBelow<Text>()!.Value.Replace(Game.Me!.name, "Me")))));

    /// <summary>
    /// Reads the question and says no, so the same can still be done afterwards.
    /// </summary>
    void Ask(string who, string button)
    {
        TapAt(who, button);
        Read($"{button} {who}?");
        Tap("panel/buttons/no");
    }

    /// <summary>
    /// Says yes without reading the question, then reads what has become of the team.
    /// </summary>
    void Answer(string who, string button)
    {
        TapAt(who, button);
        Tap("panel/buttons/yes");
        ReadOn($"{button} {who}");
    }
}
