using System.Numerics;
using System.Reflection;

namespace GameTests;

/// <summary>
/// Somebody to whom everything has been explained but one thing. They only tap what they are shown: what is lit, where the hand points,
/// Ridar's button, and windows that are in the way.
/// </summary>
sealed class Pupil : IDisposable
{
    /// <summary>Seconds that nobody may be kept from doing something.</summary>
    const int Patience = 20;

    const float Look = 0.3f, Frame = 0.1f;
    const int MostTaps = 60;

    /// <summary>Where a picture of each thing that is shown goes.</summary>
    static readonly string? _album = Environment.GetEnvironmentVariable("RIDAR_LESSON") != null ? Environment.GetEnvironmentVariable("RIDAR_PICTURES") : null;

    static readonly Dictionary<string, MethodInfo> _ways = typeof(Pupil).Assembly.GetTypes()
        .SelectMany(static type => type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
        .SelectMany(static method => method.GetCustomAttributes<LessonAttribute>(), static (method, lesson) => (lesson.Tutorial, method))
        .ToDictionary(static way => way.Tutorial, static way => way.method);

    readonly Play play;
    readonly string lesson;
    readonly RoomPlayer round;
    BingoBallCaller? caller;
    int pictures;
    Vector3 hand;

    public Pupil(string lesson)
    {
        this.lesson = lesson;
        play = new(Give.Allow());
        round = new(play) { UsesPowerups = true, Claims = false };
        Screen.Resize(1280, 720);
        foreach (TypeRow other in TypeSelect.Select("tutorials")!.rows)
            Give.Cell(play, "tutorials", other.getString("key_name"), "seen", other.getString("key_name") == lesson ? 0 : 1);
        Give.Cell(play, "personal", "", "last_pavilo_claimed", 1);
        Give.Cell(play, "personal", "", "seen_first_picture", 1);
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
    }

    /// <summary>What the tutorials of the design are called for which a way is known.</summary>
    public static IReadOnlyCollection<string> Known => _ways.Keys;

    VexmorRow Mine => Game.Me!.getRowSet("tutorials").getOrCreate(lesson);

    bool HasBegun => ZEMBTutorials.IsActive(lesson) || Mine.getInt("starts") > 0 || Mine.getInt("seen") > 0;

    public void Dispose() => play.Dispose();

    /// <summary>Goes to where it begins, and follows it for so many taps.</summary>
    /// <returns>Whether it has ended by then.</returns>
    public bool Follow(int taps)
    {
        ZEMBTutorials.ClearTutorialCache(); // as if they had played since the last one
        Give.Cell(play, "tutorials", lesson, "starts", 0);
        Give.Cell(play, "tutorials", lesson, "seen", 0);
        _ways[lesson].Invoke(null, [play]);
        for (float time = 0; !HasBegun; time += Look)
        {
            Assert.True(time < 200, $"it doesn't begin. {Sight}");
            round.Run(Look, Frame);
            if (HasBegun || PlayRound())
                continue;
            if (MonoModal.OpenModals.LastOrDefault() is { isInteractable: true } window and not (ModalLobby or ModalPregame1))
                play.Agree(window);
        }
        round.Claims = true;
        float waited = 0;
        for (int done = 0; ZEMBTutorials.IsActive(lesson) || Lit != null;)
            if (done == taps)
                return false;
            else if (TapNext())
            {
                waited = 0;
                Assert.True(++done < MostTaps, $"it never ends. {Sight}");
            }
            else
            {
                round.Run(Look, Frame);
                waited = RoomPlayer.Open<ModalBingo>() != null && RoomPlayer.Round.state is BingoState.StateGame ? 0 : waited + Look;
                Assert.True(waited < Patience, $"there is nothing to do for {Patience} s. {Sight}");
            }
        play.Host.Run(1, Frame);
        Assert.True(Mine.getInt("seen") == 1, $"it broke off. {Sight}");
        return true;
    }

    /// <summary>Closes what is open, and turns to something else.</summary>
    public void Leave()
    {
        if (MonoModal.OpenModals.LastOrDefault() is not ModalLobby)
            play.Host.Press(Key.Escape);
        play.Host.Run(0.5f, Frame);
    }

    /// <summary>Everything is as for somebody who has never had a lesson.</summary>
    public void LookAround()
    {
        play.GoToLobby(lesson);
        play.Host.Run(0.5f, Frame);
        Assert.Null(ZEMBTutorials.ActiveTutorial);
        Assert.False(ZEMBTutorials.TutorialAvailable(lesson), "it would begin again");
        Assert.False(Hand is { IsLive: true }, "the hand is still there");
        ModalLobby lobby = MonoModal.OpenModals.OfType<ModalLobby>().Single();
        Assert.True(lobby.isInteractable);
        play.Host.Tap(lobby.Object.Find("content/settings")!);
        play.Host.Until(static () => MonoModal.OpenModals is [ModalLobby, { isInteractable: true }], 5);
        play.Host.Run(1, Frame);
        play.Host.Press(Key.Escape);
        play.Host.Until(static () => MonoModal.OpenModals is [ModalLobby], 5, "The way back from the settings");
    }

    static SceneObject? Hand => SharedTapigator.DoesInstanceExist() ? SharedTapigator.GetInstance().Object.Find("hand") : null;

    static Button? Lit => Scene.Root.GetAllBelow<Button>().Find(static button => button.Object.Name == "TutorialHighlightButton" && button.IsUsable);

    static string Sight => $"Open: {string.Join(", ", MonoModal.OpenModals)}; tutorial: {ZEMBTutorials.ActiveTutorial?.key ?? "none"}; step: {Context.Get<LobbyMainQueue>()?.currentStep.step}";

    /// <summary>False when there is nothing to do but watch.</summary>
    bool TapNext()
    {
        if (Lit is { } lit)
            return Tap(lit.Object);
        List<SharedMascot> ridars = Scene.Root.GetAllBelow<SharedMascot>();
        if (ridars.Select(static ridar => ridar.Object.Find("button/button")).FirstOrDefault(static answer => answer is { IsLive: true } && Scene.Root.Rect.Contains(answer.WorldRect.Center)) is { } answer)
            return Tap(answer);
        if (Hand is { IsLive: true, WorldPosition: var place })
        {
            bool stands = place == hand;
            hand = place;
            if (stands)
            {
                Picture();
                play.Host.Tap(new Vector2(place.X, place.Y));
            }
            return stands;
        }
        if (PlayRound())
            return false;
        if (MonoModal.OpenModals.LastOrDefault() is not { isInteractable: true } window || ridars.Count > 0 && window is not ModalItemsReceived || window is ModalLobby or ModalPregame1 or ModalPostGame)
            return false;
        play.Host.Run(1, Frame);
        Picture();
        play.Agree(window);
        return true;
    }

    bool PlayRound()
    {
        if (MonoModal.OpenModals.LastOrDefault() is not (ModalBingo or ModalAdditionalDaubs))
            return false;
        if (Context.Get<BingoBallCaller>() is { } now && now != caller)
        {
            caller = now;
            round.Listen();
        }
        round.Act();
        return true;
    }

    void Picture()
    {
        if (_album != null)
            play.Host.Save(Path.Combine(Directory.CreateDirectory(_album).FullName, $"{lesson}-{++pictures}.png"));
    }

    bool Tap(SceneObject o)
    {
        Picture();
        try
        {
            play.Host.Tap(o);
            return true;
        }
        catch (InvalidOperationException error) when (error.Message.Contains("cannot be tapped"))
        {
            return false; // it is on its way
        }
    }
}
