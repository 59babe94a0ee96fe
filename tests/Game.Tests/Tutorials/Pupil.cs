/*
 * Plays one tutorial from the outside, in a Play whose account has seen the others. The
 * constructor prepares the account and loads the game, and Follow then goes to where the lesson
 * begins by the method that bears its LessonAttribute, and taps until it ends or the taps are used
 * up. Leave breaks off a lesson that Follow has left in its middle, and LookAround checks that the
 * lobby is as usual afterwards. Follow resets the lesson on the account, so it can be called again
 * and again on one pupil. What is seen during a full run goes to the Witness, whose faults the
 * tests read.
 */
using System.Numerics;
using System.Reflection;
using SkiaSharp;

namespace GameTests;

/// <summary>
/// Somebody to whom everything has been explained but one thing. They only tap what they are shown: what is lit, where the hand points,
/// Ridar's button, and windows that are in the way.
/// </summary>
sealed class Pupil : IDisposable
{
    /// <summary>Seconds that nobody may be kept from doing something.</summary>
    const int Patience = 20;

    /// <summary>
    /// In seconds of the game: how long it runs between two looks, the length of a frame, and how
    /// long the lobby must be quiet before it is visited anew.
    /// </summary>
    const float Look = 0.3f, Frame = 0.1f, Rest = 4;
    /// <summary>
    /// A bound against endless loops, for taps in Follow as for presses of the back key in Leave.
    /// </summary>
    const int MostTaps = 60;

    /// <summary>
    /// Found by reflection once for the whole run. A method with several attributes gets an entry
    /// for each, and two methods for the same tutorial make ToDictionary throw, so that no pupil
    /// can be made.
    /// </summary>
    static readonly Dictionary<string, MethodInfo> _ways = typeof(Pupil).Assembly.GetTypes()
        .SelectMany(static type => type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
        .SelectMany(static method => method.GetCustomAttributes<LessonAttribute>(), static (method, lesson) => (lesson.Tutorial, method))
        .ToDictionary(static way => way.Tutorial, static way => way.method);

    readonly Play play;
    readonly string lesson;
    readonly RoomPlayer round;
    /// <summary>
    /// The caller that round listens to already, so that PlayRound begins to listen once for each
    /// new one.
    /// </summary>
    BingoBallCaller? caller;
    readonly Witness witness;
    /// <summary>
    /// Where the hand was at the last look. TapNext compares with it to tell whether the hand still
    /// glides.
    /// </summary>
    Vector3 hand;
    bool hurries;
    /// <summary>
    /// Bubbles tapped away while hurrying, and the times that Leave was called in the lobby.
    /// </summary>
    int words, leaves;

    /// <param name="show">Is given a picture of each thing that they are shown.</param>
    public Pupil(string lesson, string language = "en", int width = 1280, int height = 720, Action<SKImage>? show = null)
    {
        this.lesson = lesson;
        play = new(Give.Allow());
        witness = new(play.Host, lesson, show);
        round = new(play) { UsesPowerups = true, Claims = false };
        Screen.Resize(width, height);
        // The account is prepared before the scene is loaded. With the others seen, none of them
        // can begin in place of this one.
        foreach (TypeRow other in TypeSelect.Select("tutorials")!.rows)
            Give.Cell(play, "tutorials", other.getString("key_name"), "seen", other.getString("key_name") == lesson ? 0 : 1);
        Give.Cell(play, "personal", "", "last_pavilo_claimed", 1);
        Give.Cell(play, "personal", "", "seen_first_picture", lesson == "first_picture" ? 0 : 1);
        foreach (int gift in (int[])[Constants.PayoutsTimed.DailyLoginReward, Constants.PayoutsTimed.GyrvanePayouts])
            Give.Cell(play, "payouts_timed", gift, "last_claim_time", ServerTime.Now); // it would go first
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        if (language != "en")
            play.Ask(done => Localizations2.SetLanguage(TypeSelect.Select("languages")!.firstWith("code", language)!.id, done));
    }

    public IReadOnlyList<string> Faults => witness.Faults;
    public void Show() => witness.Show();

    /// <summary>What the tutorials of the design are called for which a way is known.</summary>
    public static IReadOnlyCollection<string> Known => _ways.Keys;

    VexmorRow Mine => Game.Me!.getRowSet("tutorials").getOrCreate(lesson);

    /// <summary>One that a screen plays, or a template of steps.</summary>
    bool IsRunning => ZEMBTutorials.IsActive(lesson) || Scene.Root.GetAllBelow<Tutorial>().Exists(script => script.isPlaying && script.Object.Name == lesson);

    /// <summary>One that was dropped on the way comes again.</summary>
    bool HasBegun => IsRunning || Mine.getInt("seen") > 0;

    public void Dispose() => play.Dispose();

    /// <summary>Goes to where it begins, and follows it for so many taps.</summary>
    /// <returns>Whether it has ended by then.</returns>
    public bool Follow(int taps)
    {
        // Each call starts from an account that has neither started nor seen the lesson, even if
        // an earlier call came to its end.
        ZEMBTutorials.ClearTutorialCache(); // as if they had played since the last one
        Give.Cell(play, "tutorials", lesson, "starts", 0);
        Give.Cell(play, "tutorials", lesson, "seen", 0);
        Give.Cell(play, "personal", "", TutorialNames.SeenKey(lesson), 0);
        // The way may return nothing, and then there is no predicate and Means is null.
        witness.Means = _ways[lesson].Invoke(null, [play]) as Predicate<SceneObject>;
        float quiet = 0;
        for (float time = 0; !HasBegun; time += Look)
        {
            Assert.True(time < 200, $"it doesn't begin. {Sight}");
            // Quiet time counts while the lobby is the one open window and its queue is through,
            // and anything else sets it back to 0. With looks of 0.3 s, the 14th in a row makes
            // 4.2 s and passes Rest.
            quiet = MonoModal.OpenModals is [ModalLobby] && Context.Get<LobbyMainQueue>() is { completed: true } ? quiet + Look : 0;
            if (quiet > Rest)
            {
                quiet = 0;
                ZEMBTutorials.ClearTutorialCache();
                Game.loadContext(Constants.Contexts.Lobby); // who has seen enough on this visit is taught on another one
            }
            round.Run(Look, Frame);
            if (HasBegun || PlayRound())
                continue;
            if (MonoModal.OpenModals.LastOrDefault() is { isInteractable: true } window and not (ModalLobby or ModalPregame1))
                play.Agree(window);
        }
        round.Claims = true;
        float waited = 0;
        // A count of 0 returns false as soon as the lesson runs, before the first tap. In a full
        // run the witness has to agree before each tap, while a run with a limit doesn't ask it.
        for (int done = 0; IsRunning || Lit != null;)
            if (done == taps)
                return false;
            else if ((taps < int.MaxValue || witness.Look()) && TapNext())
            {
                waited = 0;
                Assert.True(++done < MostTaps, $"it never ends. {Sight}");
            }
            else
            {
                round.Run(Look, Frame);
                // Time in a running round of bingo doesn't count as waiting. Elsewhere the 67th
                // look in a row without a tap makes 20.1 s and fails.
                waited = RoomPlayer.Open<ModalBingo>() != null && RoomPlayer.Round.state is BingoState.StateGame ? 0 : waited + Look;
                Assert.True(waited < Patience, $"there is nothing to do for {Patience} s. {Sight}");
            }
        for (float time = 0; taps == int.MaxValue && time < 3; time += Look)
        {
            round.Run(Look, Frame);
            witness.Look();
        }
        play.Host.Run(1, Frame);
        Assert.True(Mine.getInt("seen") == 1, $"it broke off. {Sight}");
        // A predicate that still stands in Means after a full run has matched nothing that was
        // shown.
        Assert.True(taps < int.MaxValue || witness.Means == null, $"what it is about was not to be seen. {Sight}");
        return true;
    }

    /// <summary>Follows it once more without listening.</summary>
    /// <returns>How many taps it took to get past what is said.</returns>
    public int Hurry()
    {
        hurries = true;
        // The limit is not reached as a result: the 60th tap already fails inside Follow, so this
        // either ends the lesson or throws.
        Assert.True(Follow(MostTaps));
        return words;
    }

    /// <summary>Turns to something else: every other time the back key has to end the lesson as seen, and nothing more.</summary>
    public void Leave()
    {
        bool isInLobby = MonoModal.OpenModals.LastOrDefault() is ModalLobby;
        // The count goes up in the lobby alone, as the right side isn't evaluated elsewhere. The
        // first time there it is 0, the key is pressed and the lesson must end by it; the second
        // time it is 1, nothing is pressed, and the method returns below with the lesson still
        // running.
        if (!isInLobby || leaves++ % 2 == 0)
            play.Host.Press(Key.Escape);
        play.Host.Run(0.5f, Frame);
        // In a round one press has to do, and what follows is left to LookAround, which goes to
        // the lobby.
        if (Game.CurrentContext == Constants.Contexts.Bingo || isInLobby && leaves % 2 == 0)
            return;
        for (int i = 0; IsRunning; i++)
        {
            Assert.True(i < MostTaps, $"the back key doesn't end it. {Sight}");
            play.Host.Press(Key.Escape);
            play.Host.Run(0.5f, Frame);
        }
        Assert.False(MonoModal.OpenModals.LastOrDefault() is ModalConfirm, "who doesn't want a lesson is asked whether to quit");
        play.Host.Until(() => Mine.getInt("seen") == 1, 5, "The server's word that it has been seen");
    }

    /// <summary>Everything is as for somebody who has never had a lesson.</summary>
    public void LookAround()
    {
        play.GoToLobby(lesson);
        play.Host.Run(0.5f, Frame);
        Assert.Null(ZEMBTutorials.ActiveTutorial);
        // A lesson with a payout that was left unseen must still be available, for its gift. Any
        // other must not be.
        bool isGiftLeft = ZEMBTutorials.GetOrCreateTutorial(lesson)!.typeRow.hasColumn("payout_seen") && Mine.getInt("seen") == 0;
        Assert.True(ZEMBTutorials.TutorialAvailable(lesson) == isGiftLeft, isGiftLeft ? "its gift is lost" : "it would begin again");
        Assert.False(Hand is { IsLive: true }, "the hand is still there");
        ModalLobby lobby = MonoModal.OpenModals.OfType<ModalLobby>().Single();
        Assert.True(lobby.isInteractable);
        // Opening the settings and coming back shows that nothing invisible still catches taps or
        // the back key.
        play.Host.Tap(lobby.Object.Find("content/settings")!);
        play.Host.Until(static () => MonoModal.OpenModals is [ModalLobby, { isInteractable: true }], 5);
        play.Host.Run(1, Frame);
        play.Host.Press(Key.Escape);
        play.Host.Until(static () => MonoModal.OpenModals is [ModalLobby], 5, "The way back from the settings");
    }

    /// <summary>That of screens, or of a template's.</summary>
    public static SceneObject? Hand => SharedTapigator.IsPointing ? SharedTapigator.GetInstance().Object.Find("hand") : Scene.Root.GetBelow<TutorialArrow>()?.Object;

    public static Button? Lit => Scene.Root.GetAllBelow<Button>().Find(static button =>
        (button.Object.Name is "TutorialHighlightButton" or "DialogTapBlocker" || button.Get<TutorialClickListener>() != null) && button.IsUsable);

    static string Sight => $"Open: {string.Join(", ", MonoModal.OpenModals)}; tutorial: {ZEMBTutorials.ActiveTutorial?.key ?? "none"}; " +
        $"step: {Context.Get<LobbyMainQueue>()?.currentStep.step}";

    /// <summary>False when there is nothing to do but watch.</summary>
    bool TapNext()
    {
        // The order decides: what is lit comes first, then a bubble if in a hurry, Ridar's button,
        // the hand, a round, and last an open window. A later one may be covered by an earlier
        // one.
        if (Lit is { } lit)
        {
            // Looked up before the tap, since the light may be gone after it.
            VuzavoviPregameCardCount1? cards = Scene.Root.GetAllBelow<VuzavoviPregameCardCount1>()
                .Find(choice => choice.tutorialTransform.WorldRect.Contains(lit.Object.WorldRect.Center));
            bool isTapped = Tap(lit.Object);
            if (isTapped && cards != null && MonoModal.OpenModals.LastOrDefault() is ModalPregame1 choice)
                Assert.True(choice.cardCount == cards.CardNum, $"{cards.CardNum} cards were lit, and {choice.cardCount} are chosen. {Sight}");
            return isTapped;
        }
        if (hurries && MonoModal.OpenModals is not [ModalLobby { isInteractable: true }] &&
            Scene.Root.GetAllBelow<BlurbObject>().Find(static bubble => bubble.fade.Alpha == 1) is { } bubble)
        {
            words++;
            play.Host.Tap(bubble.Object.WorldRect.Center);
            return true;
        }
        bool isLobby = MonoModal.OpenModals.LastOrDefault() is ModalLobby;
        List<SharedMascot> ridars = Scene.Root.GetAllBelow<SharedMascot>().FindAll(ridar => isLobby || ridar.Object.GetAbove<ModalLobby>() == null); // a small one lives there
        if (ridars.Select(static ridar => ridar.Object.Find("button/button"))
                .FirstOrDefault(static answer => answer is { IsLive: true } && Scene.Root.Rect.Contains(answer.WorldRect.Center)) is { } answer)
            return Tap(answer);
        if (Hand is { IsLive: true, WorldPosition: var place })
        {
            // A gliding hand is at another place on each look, so the first look notes the place
            // and the tap comes when the next finds it unchanged.
            bool stands = place == hand;
            hand = place;
            if (stands)
            {
                play.Host.Tap(new Vector2(place.X, place.Y));
            }
            return stands;
        }
        // Play in a round isn't a tap of the lesson, so it returns false and Follow lets time
        // pass.
        if (PlayRound())
            return false;
        // While a Ridar is there he is waited for, unless the window shows received items. The
        // lobby and the windows before and after a game are not agreed to, as the lesson has to
        // lead through them.
        if (MonoModal.OpenModals.LastOrDefault() is not { isInteractable: true } window || ridars.Count > 0 && window is not ModalItemsReceived ||
            window is ModalLobby or ModalPregame1 or ModalPostGame)
            return false;
        play.Host.Run(1, Frame);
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

    bool Tap(SceneObject o)
    {
        // Only the refusal of a tap counts as not yet possible and is tried again at the next
        // look. Any other error goes on to the test.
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
