/*
 * Plays the profile window against the game's server: claiming achievements, looking at other
 * players and choosing a name. A test makes a Play, opens the window by a tap on the player's
 * picture or by ModalProfile.Make, and lets the host run so that answers and animations get
 * through. Then it compares what the window shows with the rows of Game.Me. What is written
 * straight into Game.Me is known to the client alone, and one test uses that to provoke a refusal.
 */
namespace GameTests;

/// <summary>The window that shows who a player is.</summary>
public class ProfileTests
{
    /// <summary>
    /// Places in the window's tree of objects. Name is built on Loaded, so a change in the template
    /// above them has to be made here once.
    /// </summary>
    const string Loaded = "panel/paper/StateLoaded", Name = $"{Loaded}/who/column/name";

    /// <summary>
    /// Null if no profile is open, and an exception if there are two, so each use also checks that
    /// a new profile has taken the place of the old one.
    /// </summary>
    static ModalProfile? Window => MonoModal.OpenModals.OfType<ModalProfile>().SingleOrDefault();
    static List<VuzavoviAchievements> Achievements => Window!.Object.GetAllBelow<VuzavoviAchievements>();
    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");

    /// <summary>The player's own picture, as it stands in the lobby.</summary>
    static SceneObject Begin(Play play)
    {
        play.MakeLayers();
        SceneObject picture = Template.Create("profile/Avatar", CanvasManager.GetLayer(CanvasManager.Layer.UI));
        play.Host.Run(0.5f);
        return picture;
    }

    /// <summary>
    /// The action runs when the window is open and its achievements are not yet shown, so what it
    /// changes is there when their tab is tapped.
    /// </summary>
    static void OpenAchievements(Play play, SceneObject picture, Action? before = null)
    {
        play.Host.Tap(picture);
        play.Host.Run(2);
        before?.Invoke();
        play.Host.Tap(Window!.Object.Find($"{Loaded}/tabs/achievements")!);
        play.Host.Run(0.5f);
    }

    /// <summary>
    /// The path must lead to an object with a Text. A wrong one fails the test at once and is not
    /// taken for an empty text.
    /// </summary>
    static string TextOf(SceneObject o, string path) => o.Find(path)!.Get<Text>()!.Value;

    [Fact]
    public void An_achievement_calls_until_it_is_claimed()
    {
        using var play = new Play(Give.Allow());
        SceneObject picture = Begin(play), alert = picture.Find("alert")!;
        Assert.False(alert.Active);
        Give.Cell(play, "stats", "games_completed", "c", 4);
        play.Host.Run(0.1f);
        Assert.True(alert.Active);

        OpenAchievements(play, picture);
        VuzavoviAchievements first = Achievements[0];
        // Four games were given and the achievement asks for three: the bar stops at its goal and
        // does not say 4/3.
        Assert.Equal("3/3", TextOf(first.Object, "bar/label"));
        int coins = Coins;
        play.Host.Tap(first.Object.Find("StateClaimable/claim")!);
        // A second claim straight after the tap, with no run of the host between them. The check
        // below allows for 40 coins once, not 80.
        first.tapClaim();
        play.Host.Run(4);
        Assert.Equal(coins + 40, Coins);
        Assert.True(first.Object.Find("StateClaimed")!.Active);
        Assert.False(alert.Active || Window!.Object.Find($"{Loaded}/tabs/achievements/dot")!.Active);
    }

    /// <summary>
    /// Either the server is asked for the player's own profile, or the row is taken out of its set
    /// and GetMe has to bring things back. In both cases the episode node must notice a claim that
    /// comes later.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_claimed_after_a_look_at_the_own_profile_counts(bool anew)
    {
        using var play = new Play(Give.Allow());
        ExchangeNode episode = Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[^1];
        int heard = 0;
        episode.vexmorRow.OnFrameAfterChange += _ => heard++;
        if (anew) // the server has told of the row, and taken it away since
            episode.vexmorRow.rowSet.update(new() { ["key"] = episode.vexmorRow.storedKey }, null);
        // Making a command is what sends it, so the object itself is dropped. The cast gives the
        // two kinds of command a common type.
        play.Ask(done => _ = (ServerBase.ServerCommand)(anew ? new ServerBase.GetMe(_ => done()) : new Server.ProfileQuickView(Game.Me!.id, after: _ => done())));
        Give.Cell(play, "bingo_episodes", $"{episode.typeId}", "claims", 1);
        play.Host.Run(0.1f);
        Assert.True(episode.claimed);
        // How often listeners hear of a row that was taken away is left open. A row that stayed
        // must tell of one claim exactly once, though the profile was read before.
        if (!anew)
            Assert.Equal(1, heard);
    }

    [Fact]
    public void What_the_server_refuses_is_not_paid()
    {
        using var play = new Play();
        OpenAchievements(play, Begin(play), static () => Game.Me!.getRowSet("stats").getOrCreate("games_completed")["c"] = 3); // the server knows better
        int coins = Coins;
        Achievements[0].tapClaim();
        // The refusal comes as a message on top of the profile. After it the achievement must
        // stand as claimable again, with the coins untouched.
        play.Host.Until(static () => MonoModal.OpenModals[^1] is ModalMessage);
        Assert.True(Achievements[0].Object.Find("StateClaimable")!.Active);
        Assert.Equal(coins, Coins);
    }

    [Fact]
    public void Go_leads_to_where_an_achievement_is_earned()
    {
        using var play = new Play(Give.Allow());
        Give.Cell(play, "feature_unlocks", 14, "claims", 1);
        OpenAchievements(play, Begin(play));
        // Found by the words on the screen, so a change to this text or its number has to be made
        // here as well.
        Achievements.Find(static one => TextOf(one.Object, "text") == "Harvest the farm 10 times")!.tapGo();
        play.Host.Run(2);
        // Comparing the whole list also shows that the profile has closed and does not lie beneath
        // the farm.
        Assert.Equal([typeof(ModalHourlyFarm)], MonoModal.OpenModals.Select(static modal => modal.GetType()));
    }

    /// <summary>
    /// Two rounds are won on each of two days, and the count is read after the second one: it must
    /// be 1 and then 2, where counting rounds would give 2 and 4.
    /// </summary>
    [Fact]
    public void A_day_counts_once_however_many_rounds_it_has()
    {
        using Play play = StreakTests.Begin("mirrendo");
        for (int day = 1; day <= 2; day++)
        {
            StreakTests.Round(play, isWon: true);
            StreakTests.Round(play, isWon: true);
            Assert.Equal(day, Game.Me!.getRowSet("stats").getOrCreate("days").getInt("c"));
            play.Time.Advance(TimeSpan.FromDays(1));
        }
    }

    [Fact]
    public void Others_show_who_they_are_but_no_more()
    {
        using var play = new Play();
        play.MakeLayers();
        ModalProfile.Make(ModalProfile.ProfileTabs.Profile);
        // The tab asked for is one that is hidden in the profiles of others, as the checks below
        // show, so the window has to cope with such a wish.
        ModalProfile.Make(ModalProfile.ProfileTabs.Achievements, VexmorAuthorityServer.Singleton.get<User>("1000003"));
        play.Host.Run(2);
        SceneObject window = Window!.Object; // in place of the first
        Assert.Equal(("Carla", "5", "75"), (TextOf(window, $"{Name}/tag/StateInactive/text"), TextOf(window, $"{Loaded}/who/column/level/star/number"),
            TextOf(window, $"{Loaded}/pages/StateEpisodeProfile/stats/Stat/amount")));
        // Find reaches parts that are switched off, too. They must be there and inactive, so a
        // path that has changed fails and does not pass as hidden.
        Assert.All((string[])[$"{Name}/edit", $"{Loaded}/who/column/level/bar", $"{Loaded}/tabs/achievements", $"{Loaded}/who/column/honours/vip"],
            path => Assert.False(window.Find(path)!.Active));

        User carla = Window.who;
        foreach (int frame in (int[])[2, 5])
        {
            carla.defaultRow["avatar_frame"] = frame; // Game.Me has none
            SceneObject picture = Template.Create("profile/Avatar", CanvasManager.GetLayer(CanvasManager.Layer.UI));
            // The picture gets only an id and has to find the frame of that player by itself.
            picture.Get<SharedAvatar>()!.make(carla.id);
            play.Host.Run(0.5f);
            // Exactly one live frame may be drawn, and it must be the one that the frames table
            // names for this number. A second frame left on would make the list longer.
            Assert.Equal([Assets.Get<Picture>(TypeSelect.Select("frames", frame)!.getString("sprite"))], picture.GetAllBelow<Image>()
                .Where(static image => image.Object.IsLive && image.Picture?.Name.Contains("profile/frame-") == true).Select(static image => image.Picture));
            picture.Destroy();
        }

        play.Host.Tap(window.Find($"{Loaded}/tabs/episodes")!);
        play.Host.Run(1);
        // Single also checks that no more than one episode is marked as the place where she is.
        Assert.Equal("Coral Bay", TextOf(window.GetAllBelow<VuzavoviProfileEpisode>().Single(static episode => episode.Object.Find("here")!.Active).Object, "name"));
        foreach (VuzavoviBingoEpisode episode in window.GetAllBelow<VuzavoviBingoEpisode>())
            episode.tapPlayEpisode();
        Assert.Null(window.GetBelow<TooltipBase>()); // what it takes to go there is nothing to tell of others

        ModalProfile.Make(ModalProfile.ProfileTabs.Profile, VexmorAuthorityServer.Singleton.get<User>("7"));
        // The pattern wants the message alone, so the profile window must be gone as well.
        play.Host.Until(static () => MonoModal.OpenModals is [ModalMessage]); // there is no such player
    }

    [Fact]
    public void Players_choose_a_name_that_will_do()
    {
        using var play = new Play();
        play.MakeLayers();
        ModalProfile.Make(ModalProfile.ProfileTabs.Profile);
        play.Host.Run(2);
        play.Host.Tap(Window!.Object.Find($"{Name}/edit")!);
        play.Host.Run(1);
        var naming = (ModalSetName)MonoModal.OpenModals[^1];
        // Each text is typed on behind the last one. The third therefore still has the insult in
        // it, and yet the note on its length must show.
        foreach ((string text, string note) in (ReadOnlySpan<(string, string)>)
                 [("  Al", "StateInvalidLengthFew"), ("ex a-s-s-hole", "StateInvalid"), (" and many more", "StateInvalidLengthMany")])
        {
            play.Host.Write(text);
            play.Host.Press(Key.Enter);
            Assert.True(naming.Object.Find($"panel/paper/notes/{note}")!.Active, text);
        }
        // Setting the value replaces all that was typed, where Write would add to it. This name is
        // saved by the button, the ones before were sent by Enter.
        naming.Object.GetBelow<TextField>()!.Value = "Alexa";
        play.Host.Tap(naming.Object.Find("panel/paper/save")!);
        play.Host.Run(2);
        Assert.Equal(("Alexa", "Alexa"), (Game.Me!.name, TextOf(Window.Object, $"{Name}/tag/StateInactive/text")));
        Assert.Equal([Window], MonoModal.OpenModals);

        // These go to the server without the naming window, so its own check has to refuse them:
        // an insult, a name of Hangul fillers and zero-width spaces, and one with a line separator
        // in it.
        foreach (string name in (string[])["Ass Hole", "\u3164\u200b\u3164\u200b\u3164", "Ann\u2028Ann"]) // the second one can't be seen
        {
            // Starts at 0, so the -6 can only have come with the reply.
            int code = 0;
            play.Ask(done => _ = new ServerBase.SetName(name, 2, reply =>
            {
                code = reply.code;
                done();
            }));
            Assert.Equal(-6, code);
        }
    }

    [Fact]
    public void New_players_have_some_name_or_that_of_another_account_until_they_choose_one()
    {
        using var play = new Play();
        // Picked by the name of its type and begun by hand, before the first Sync, since it is
        // what takes names over from accounts.
        Features.Of<IStartsWithGame>().Single(static one => one.GetType().Name == "InformationTracker").Begin();
        Sync(play);
        Assert.True(InformationTracker.hasDefaultName);
        Assert.DoesNotContain("Guest", Game.Me!.name);
        // Of several names the first and the initial of the last remain: "Ben Amos Miller" becomes
        // "Ben M.". The second account shows that a name taken over gives way to the next, as long
        // as the player has chosen none.
        foreach ((string id, string name, string expected) in (ReadOnlySpan<(string, string, string)>)[("7", "Ben Amos Miller", "Ben M."), ("8", "Charlotte", "Charlotte")])
        {
            PublishingEngine.Accounts = new LoggedInAs(id, name);
            Sync(play);
            Assert.Equal(expected, Game.Me!.name);
        }
        play.Ask(done => _ = new ServerBase.SetName("Alexa", 2, _ => done()));
        PublishingEngine.Accounts = new LoggedInAs("9", "Dora Dent");
        Sync(play);
        // The chosen name stays when a third account logs in, while last name and email still
        // follow that account.
        Assert.Equal(("Alexa", "Dent", "9@example.com"), (Game.Me!.name, Game.Me.personal.getString("last_name"), Game.Me.personal.getString("email")));
    }

    /// <summary>
    /// Ask waits for the answer to GetMe only. What the game does because of that answer has the
    /// half second after it.
    /// </summary>
    static void Sync(Play play)
    {
        play.Ask(done => _ = new ServerBase.GetMe(_ => done()));
        play.Host.Run(0.5f);
    }

    /// <summary>
    /// An account service on which the same person is logged in on whatever platform is asked for.
    /// Its answers are ready at once, so no test has to wait for a login.
    /// </summary>
    sealed class LoggedInAs(string id, string name) : IAccountService
    {
        public IAccountService.Account? LoggedIn(PublishingEngine.AuthenticationPlatform platform) => new(id, "", name);
        public Task<IAccountService.Account?> Ask(PublishingEngine.AuthenticationPlatform platform) => Task.FromResult(LoggedIn(platform));
        public void LogIn(PublishingEngine.AuthenticationPlatform platform, IAccountService.Account account) { }
        public void LogOut(PublishingEngine.AuthenticationPlatform platform) { }
        public void Forget(PublishingEngine.AuthenticationPlatform platform, IAccountService.Account account) { }
        /// <summary>
        /// First and last name are the outer words of the full name. For "Charlotte" both are the
        /// same word, and the test above expects no "Charlotte C." from that.
        /// </summary>
        public Task<Map?> Read(PublishingEngine.AuthenticationPlatform platform, string path) =>
            Task.FromResult<Map?>(new() { ["first_name"] = name.Split(' ')[0], ["last_name"] = name.Split(' ')[^1], ["email"] = $"{id}@example.com" });
    }
}
