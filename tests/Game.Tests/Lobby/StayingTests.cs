namespace GameTests;

/// <summary>Who has had the lobby open all the time sees what somebody sees who comes there now.</summary>
public sealed class StayingTests
{
    static Play Begin()
    {
        Play play = Regular.Come();
        Arrive(play);
        return play;
    }

    static void Arrive(Play play)
    {
        Game.loadContext(Constants.Contexts.Lobby);
        CloseAll(play);
    }

    /// <summary>Presses the back key until only the lobby is open.</summary>
    static void CloseAll(Play play)
    {
        play.Host.Run(1);
        for (int half = 0; Context.Get<LobbyMainQueue>() is not { completed: true } || MonoModal.OpenModals is not [ModalLobby]; half++)
        {
            Assert.True(half < 300, $"the lobby doesn't come to rest: {string.Join(", ", MonoModal.OpenModals)}");
            play.Host.Run(0.5f);
            if (MonoModal.OpenModals is [.., not ModalLobby and { isInteractable: true } window])
                window.processBackInput();
        }
        play.Host.Run(2);
    }

    /// <summary>All texts but what Ridar says now, and the offers and events that take turns. Numbers and times change by themselves.</summary>
    static string[] Seen => [.. Scene.Root.GetAllBelow<Text>()
        .Where(static text => text.Object.IsLive && text.Bounds.Width > 0 && text.Object.GetAbove<SharedMascot>() == null)
        .Where(static text => text.Object.GetAbove<VuzavoviCarouselItem>() == null && text.Object.GetAbove<VuzavoviEventRoomIcon>() == null)
        .Select(static text => $"{text.Object.Path[(text.Object.Path.IndexOf("ModalLobby") + "ModalLobby/".Length)..]}: " +
            string.Concat(text.Value.Where(static letter => !char.IsDigit(letter))).Trim('d', 'h', 'm', 's', ' ')).Order()];

    static void SeesTheSame(Play play)
    {
        string[] stayed = Seen;
        Arrive(play);
        string[] anew = Seen;
        Assert.True(stayed.SequenceEqual(anew),
            $"only who stayed sees:\n  {string.Join("\n  ", stayed.CountBy(static text => text).Except(anew.CountBy(static text => text)))}\n" +
            $"only who comes anew sees:\n  {string.Join("\n  ", anew.CountBy(static text => text).Except(stayed.CountBy(static text => text)))}");
    }

    /// <summary>Somebody to whom everything happens at once: a season has ended, there is a wheel, and a race to new levels.</summary>
    static Play BeginWithMuch() => Regular.Come(null, ("new_player", string.Join('\n',
        Design.Row(912, "messages", "5", """{"id": 5, "folder": 7, "send_time": 1, "att_opened": 0, "metadata": "{}", "attachment": "[]"}"""))));

    /// <summary>It does so in the settings of the lobby. Without them all that is due comes in the same visit, and again in the next one.</summary>
    [Fact]
    public void The_design_says_how_much_comes_at_once()
    {
        List<string>[] visits = new List<string>[3];
        using (Play play = BeginWithMuch())
            visits[0] = Visit(play);
        using (Play play = BeginWithMuch())
        {
            Give.NoSettings("windows_on_arrival", "windows_between_rounds", "lessons_between_rounds", "seconds_between_news", "closed_windows_stay_away");
            (visits[1], visits[2]) = (Visit(play), Visit(play));
        }
        Assert.True(visits[0].Count < visits[1].Count, string.Join("\n", visits.Select(static visit => string.Join(", ", visit))));
        Assert.Contains(nameof(ModalGyrvane), visits[1]);
        Assert.Contains(nameof(ModalGyrvane), visits[2]);

        static List<string> Visit(Play play)
        {
            List<string> opened = [];
            Action<MonoModal> note = window => opened.Add(window.GetType().Name);
            MonoModal.OnModalOpen += note;
            Arrive(play);
            MonoModal.OnModalOpen -= note;
            return opened;
        }
    }

    [Fact]
    public void What_was_closed_does_not_come_again()
    {
        using Play play = BeginWithMuch();
        List<string> opened = [];
        MonoModal.OnModalOpen += window => opened.Add(window.GetType().Name);
        for (int visit = 0; visit < 4; visit++)
        {
            Arrive(play);
            MonoModal.OpenModals.OfType<ModalLobby>().Single().openRooms(Helpers.GetCurrentEpisode()!);
            CloseAll(play);
        }
        string[] due =
        [
            nameof(ModalDailyLogin), nameof(ModalGyrvane), nameof(ModalLevelUpChallenge), nameof(ModalSeasonEnd),
        ];
        Assert.Equal(due, opened.Where(due.Contains).Order());
        Assert.True(opened.IndexOf(nameof(ModalSeasonEnd)) < opened.IndexOf(nameof(ModalGyrvane)), "there is a wheel every day, which would leave no room for the season's prize");
    }

    /// <summary>New levels leave no room for the piñata, which was won before. Whoever closes it has another look at it after a round.</summary>
    /// <param name="playsOn">They go on to the next round without the lobby, and find it there.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_was_won_waits_once_and_comes_once_more_when_it_was_closed(bool playsOn)
    {
        using Play play = Begin();
        Give.Cell(play, "pinatas", 11, "amount", 1);
        string? seen = null;
        MonoModal.OnModalOpen += window => seen ??= window is ModalPinataReward ? Game.CurrentContext : null;
        int rounds = 100, experience = Game.Me!.getRowSet("currencies").getOrCreate(2).getInt("amount");
        string second = playsOn ? Constants.Contexts.Pregame : Constants.Contexts.Lobby;
        foreach ((bool isRoundOver, bool hasNewLevel, string? expected) in new[]
        {
            (true, true, null), (true, true, second), (false, false, null), (true, false, Constants.Contexts.Lobby), (true, false, null),
        })
        {
            if (isRoundOver)
            {
                Interlude.Begin();
                Give.Cell(play, "stats", "games_completed", "c", ++rounds);
            }
            if (hasNewLevel)
                Give.Cell(play, "currencies", 2, "amount", experience += 400);
            seen = null;
            if (expected == Constants.Contexts.Pregame)
            {
                Game.loadContext(expected, new ContextPregame.PregameContextData(Helpers.GetCurrentEpisode()!, null));
                play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalPregame1>().Any());
                Assert.All(Features.Of<Step>().Where(static step => step.Keeps), static step => _ = step.IsDue); // each can be asked there
                CloseAll(play);
            }
            else
                Arrive(play);
            Assert.Equal((rounds, expected), (rounds, seen));
        }
    }

    /// <summary>It is gone at midnight, and they may not come to the lobby before.</summary>
    [Fact]
    public void Who_has_closed_the_wheel_and_plays_on_sees_it_once_more()
    {
        using Play play = Regular.Come();
        List<string?> wheels = [];
        MonoModal.OnModalOpen += window =>
        {
            if (window is ModalGyrvane)
                wheels.Add(Game.CurrentContext);
        };
        Arrive(play);
        for (int round = 1; round <= 2; round++)
        {
            Interlude.Begin();
            Give.Cell(play, "stats", "games_completed", "c", 1000 + round);
            Game.loadContext(Constants.Contexts.Pregame, new ContextPregame.PregameContextData(Helpers.GetCurrentEpisode()!, null));
            play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalPregame1>().Any());
            CloseAll(play);
        }
        Assert.Equal([Constants.Contexts.Lobby, Constants.Contexts.Pregame], wheels);
    }

    /// <summary>It waits until the next round, wherever they go before, and is still there when the program is lost while they look at it.</summary>
    [Fact]
    public void What_was_won_waits_once_also_for_who_starts_the_game_anew()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        bool Comes(bool isTaken = false)
        {
            using var play = new Play(folder: folder);
            var prize = new Prize();
            bool comes = Interlude.Lets(prize, static () => false);
            Assert.Equal(comes, Interlude.Lets(prize, static () => false));
            if (isTaken)
                _ = Interlude.Run(prize);
            play.Host.Run(2); // then the program is lost
            return comes;
        }
        Assert.Equal([false, true, true, false], (ReadOnlySpan<bool>)[Comes(), Comes(), Comes(isTaken: true), Comes()]);
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>After weeks, all that was put off would come at once.</summary>
    [Fact]
    public void What_was_won_waits_again_behind_far_too_much()
    {
        using var play = new Play();
        Prize[] prizes = [new() { Called = "a", Opens = Interlude.EnoughOnArrival }, new() { Called = "b", Opens = Interlude.EnoughOnArrival }, new() { Called = "c" }];
        foreach (string expected in new[] { "", "ab", "c" })
        {
            Interlude.Begin();
            string come = "";
            foreach (Prize prize in prizes.Where(static prize => prize.Left > 0 && Interlude.Lets(prize, static () => false)))
            {
                come += prize.Name;
                _ = Interlude.Run(prize);
                prize.Left = 0;
            }
            Assert.Equal(expected, come);
        }
    }

    /// <summary>Also where that is called as the last one was, or where a round has used up more than it has brought.</summary>
    [Fact]
    public void What_was_closed_twice_stays_away_until_the_next_of_its_kind()
    {
        using var play = new Play(Give.Allow());
        var prize = new Prize();
        int round = 0;
        foreach ((int left, bool comes) in new[] { (4, true), (4, true), (4, false), (3, true), (3, true), (3, false), (0, false), (3, true) })
        {
            prize.Left = left;
            Give.Cell(play, "stats", "games_completed", "c", ++round);
            Assert.Equal((round, comes), (round, Interlude.Lets(prize, static () => true)));
            if (comes)
                _ = Interlude.Run(prize);
        }
    }

    sealed class Prize : Step
    {
        public string Called { get; init; } = "prize";
        public int Opens { get; init; }
        public int Left { get; set; } = 1;
        public override string Name => Called;
        public override string News => "one";
        public override int Amount => Left;
        public override bool IsDue => Left > 0;
        public override bool Keeps => true;

        public override Task Run()
        {
            for (int i = 0; i < Opens; i++)
                Interlude.Count(null!);
            return Task.CompletedTask;
        }
    }

    /// <summary>Nothing else leads to it.</summary>
    [Fact]
    public void A_swap_is_offered_as_long_as_it_can_be_made()
    {
        using Play play = Regular.Come(null, ("new_player", Design.Row(910, "currencies", "21", """{"amount": 250}""")));
        int offered = 0;
        MonoModal.OnModalOpen += window => offered += window is ModalKeshBucksConversion ? 1 : 0;
        for (int visit = 0; visit < 3; visit++)
            Arrive(play);
        Assert.Equal(3, offered);
    }

    [Fact]
    public void In_another_language()
    {
        using Play play = Begin();
        play.Ask(static done => Localizations2.SetLanguage(TypeSelect.Select("languages")!.firstWith("code", "de")!.id, done));
        play.Host.Run(2);
        SeesTheSame(play);
    }

    [Fact]
    public void Days_later()
    {
        using Play play = Begin();
        play.Time.Advance(TimeSpan.FromDays(4));
        play.Host.Run(60, 0.2f);
        SeesTheSame(play);
    }
}
