/*
 * Plays tutorials that are written as XML in the tests themselves, and checks what their steps do
 * and what is left behind. Write makes a template out of steps, and Begin plays it directly and
 * hands back a list that gets the outcome, while Open puts it on a screen with a TutorialPlayer,
 * which decides by the account whether to play. Steps that call code are aimed at Probe, which
 * notes what reached it. AssertFree closes most tests by showing that the player can tap again.
 */
using System.Text;

namespace GameTests;

/// <summary>Tutorials that are templates: what each kind of step does, and that nobody is left in the middle.</summary>
public sealed class ScriptedTutorialTests : IDisposable
{
    /// <summary>
    /// The key has to be the name that Write gives its template by default, as the account's row
    /// and the personal cell seen_first go by it.
    /// </summary>
    const string Row = """{"id": 901, "key_name": "first", "asset_name": "first", "active": 1, "max_starts": 3, "req_ml": []}""";

    readonly Play play = new(Design.With(("tutorials", Row)));

    public ScriptedTutorialTests()
    {
        // Lets steps find Probe by its bare class name, before any of them is played.
        Classes.Add(typeof(Probe).Assembly, "GameTests");
        // Things and hands are put on layers of the CanvasManager, so these must be there first.
        play.MakeLayers();
        play.Host.Step();
    }

    public void Dispose() => play.Dispose();

    /// <summary>
    /// The name serves both as path and as name of the object. Steps may use either kind of quotes,
    /// as they are put between tags and not into an attribute.
    /// </summary>
    static Template Write(string steps, string name = "first") => Template.Load($"templates/tutorials/{name}.xml",
        new MemoryStream(Encoding.UTF8.GetBytes($"<template><object name='{name}'><Tutorial><steps>{steps}</steps></Tutorial></object></template>")));

    /// <summary>Begins it without asking the server. What it has come to stands in the list.</summary>
    List<bool> Begin(string steps, out Tutorial tutorial)
    {
        // Empty while it runs, then [true] if it came to its end, also past steps that failed, or
        // [false] if the player got out of it by tapping elsewhere.
        List<bool> ended = [];
        tutorial = Write(steps).Create().Get<Tutorial>()!;
        tutorial.play(ended.Add, logStart: false);
        return ended;
    }

    List<bool> Begin(string steps) => Begin(steps, out _);

    static SceneObject Thing(string name, float x)
    {
        SceneObject thing = Template.Create("kit/ButtonRound", CanvasManager.GetLayer(CanvasManager.Layer.UI));
        thing.Name = name;
        thing.Position = new(x, 0, 0);
        return thing;
    }

    void AssertFree()
    {
        play.Host.Step();
        Assert.False(AdPlayer.Paused);
        Assert.Empty(CanvasManager.GetLayer(CanvasManager.Layer.TopMost).GetAllBelow<SharedTutorialBlock>());
        // The tap throws if anything still covers the button.
        play.Host.Tap(Thing("free", 300));
    }

    /// <summary>
    /// Each case gives the steps and what Probe has noted at the end. For example, 'a, 3' goes to
    /// the overload with a number, which repeats the text to "aaa". With Goto, Zero returns 0,
    /// which picks the first target, 'end', so that the step that would note "no" is jumped over;
    /// without targets it goes on to the next step. A component that isn't found leaves the note
    /// empty and holds nobody up.
    /// </summary>
    [Theory]
    [InlineData("<CallStaticMethod className='Probe' methodName='Note(System.String)' parameters='a'/>", "a")]
    [InlineData("<CallStaticMethod className='Probe' methodName='Note(System.String, Int32)' parameters='a, 3'/>", "aaa")]
    [InlineData("<SetStaticVariable className='Probe' variableName='Noted' value='b'/>", "b")]
    [InlineData("<CallComponentMethod className='Probe' methodName='Own' parameters='c'/>", "probe c")]
    [InlineData("<CallComponentMethod className='Probe' methodName='Own(Text)' parameters='c'/>", "probe c")]
    [InlineData("<CallComponentMethod className='Probe' methodName='Own' gameObjectName='nobody' parameters='c'/>", "")]
    [InlineData("<Goto className='Probe' methodName='Zero' targetTutorialSteps='end'/>" +
        "<CallStaticMethod className='Probe' methodName='Note(System.String)' parameters='no'/><TrackingStep displayName='end'/>", "")]
    [InlineData("<Goto className='Probe' methodName='Zero'/><CallStaticMethod className='Probe' methodName='Note(System.String)' parameters='next'/>", "next")]
    [InlineData("<WaitForBoolComponent className='Probe' memberType='property' memberName='IsReady'/>" +
        "<EventConditional/><WaitForNoModals/><VexmorMLWait/><PlaySFX waitForCallback='true'/>", "")]
    [InlineData("<WaitForGameObject path='probe'/><Sleep duration='0.2'/><Blocker/>", "")]
    [InlineData("", "")]
    public void Steps_do_what_they_say_and_go_on(string steps, string noted)
    {
        // The note is static and would otherwise still hold what another case has left.
        Probe.Noted = "";
        Scene.Add("probe").Add<Probe>();
        List<bool> ended = Begin(steps, out Tutorial tutorial);
        tutorial.steps.ForEach(static step => step.check());
        play.Host.Run(0.5f);
        Assert.Equal([true], ended);
        Assert.Equal(noted, Probe.Noted);
        AssertFree();
    }

    /// <summary>What names something that is gone says so when it is checked, and is passed over in front of a player.</summary>
    [Theory]
    [InlineData("<CallStaticMethod className='Nobody' methodName='Note'/>")]
    [InlineData("<CallStaticMethod className='Probe' methodName='Nothing'/>")]
    [InlineData("<CallComponentMethod className='Probe' methodName='Nothing'/>")]
    [InlineData("<SetStaticVariable className='Probe' variableName='Nothing'/>")]
    [InlineData("<WaitForBoolComponent className='Probe' memberName='Nothing'/>")]
    [InlineData("<WaitForBool moduleName='Nobody' memberName='Nothing'/>")]
    [InlineData("<ModuleMethod className='Nobody' memberName='Nothing' actionType='store'/>")]
    [InlineData("<Goto className='Probe' methodName='Nothing'/>")]
    [InlineData("<Dialog/>")]
    [InlineData("<PlayTutorial/>")]
    [InlineData("<Tapigator/>")]
    [InlineData("<Dragigator/>")]
    [InlineData("<Tapigator prefab='tutorials/Pointer'><steps><add referenceType='hasComponent' pathString='Nobody'/></steps></Tapigator>")]
    public void A_step_that_cannot_do_its_work_is_logged_and_passed_over(string step)
    {
        Scene.Add("probe").Add<Probe>();
        List<bool> ended = Begin(step, out Tutorial tutorial);
        // The same step throws from check, while play has already logged one error and come to the
        // end, without a frame in between.
        Assert.ThrowsAny<Exception>(tutorial.steps[0].check);
        Assert.Equal([true], ended);
        Assert.Single(play.Host.TakeErrors());
        AssertFree();
    }

    [Fact]
    public void A_hand_leads_from_one_thing_to_the_next_and_only_that_can_be_tapped()
    {
        SceneObject first = Thing("one", -500), second = Thing("two", 500);
        List<bool> ended = Begin("""
            <Tapigator prefab="tutorials/Pointer"><steps><add pathString="one" dimBackground="true"/></steps></Tapigator>
            <Tapigator prefab="tutorials/Pointer"><steps><add pathString="two"/></steps></Tapigator>
            """);
        // Kept from the first step, because the same hand has to move on to the second thing.
        SceneObject hand = CanvasManager.GetLayer(CanvasManager.Layer.TopMost).GetBelow<TutorialArrow>()!.Object;
        play.Host.Run(1);
        Assert.Equal(first.WorldRect.Center.X, hand.WorldPosition.X, 0.1);
        Assert.Throws<InvalidOperationException>(() => play.Host.Tap(second));
        play.Host.Tap(first);
        play.Host.Run(1);
        Assert.Equal(second.WorldRect.Center.X, hand.WorldPosition.X, 0.1);
        Assert.Throws<InvalidOperationException>(() => play.Host.Tap(first));
        play.Host.Tap(second);
        Assert.Equal([true], ended);
        // The first thing was lifted above the dimmed background, and has its size and its order
        // back.
        Assert.Equal((System.Numerics.Vector3.One, null), (first.Scale, first.Get<Group>()!.Order));
        AssertFree();
    }

    [Fact]
    public void Who_taps_beside_it_again_and_again_is_let_go_and_what_never_comes_is_not_waited_for()
    {
        Thing("one", -500);
        List<bool> left = Begin("""<Tapigator prefab="tutorials/Pointer"><steps><add pathString="one"/></steps></Tapigator>""");
        // Five taps where no button is. By the last of them the tutorial has let go, and reports
        // false.
        for (int i = 0; i < 5; i++)
            play.Host.Tap(new System.Numerics.Vector2(0, 300));
        Assert.Equal([false], left);
        AssertFree();

        List<bool> missed = Begin("""<Tapigator prefab="tutorials/Pointer"><steps><add pathString="nowhere"/></steps></Tapigator>""");
        // The wait for a thing that isn't there is given up within these 12 s. Run throws on the
        // way, yet the tutorial goes on to its end and reports true.
        Assert.Throws<InvalidOperationException>(() => play.Host.Run(12));
        Assert.Equal([true], missed);
        AssertFree();
    }

    [Fact]
    public void Things_are_lifted_until_a_later_step_puts_them_back()
    {
        SceneObject lifted = Thing("one", -500), other = Thing("two", 500);
        const string Step = "<steps><add pathString='one' dimBackground='true'/></steps>";
        Begin($"<BringForward>{Step}</BringForward><Sleep duration='1'/><BringForward clearingMode='clear'>{Step}</BringForward><Sleep duration='1'/>");
        // At 0.8 s the first sleep still runs and the thing is lifted. At 1.8 s the clearing step
        // has put it back while the second sleep runs, and at 2.8 s the tutorial is over.
        play.Host.Run(0.8f);
        Assert.NotNull(lifted.Get<Group>()!.Order);
        play.Host.Run(1);
        Assert.Null(lifted.Get<Group>()!.Order);
        play.Host.Run(1);
        play.Host.Tap(other);
    }

    [Fact]
    public void Who_speaks_may_stay_for_the_next_tutorial_but_not_when_the_player_leaves()
    {
        const string Line = """<Dialog dialogPrefab="tutorials/Dialog" clearingMode="{0}"><dialogs><add text="Hello!" endingDelay="1"/></dialogs></Dialog>""";
        // Looks at inactive ones too, so that a speaker who is merely hidden isn't taken for gone.
        static TutorialDialog? Speaker() => Scene.Root.GetBelow<TutorialDialog>(inactiveToo: true);
        List<bool> ended = Begin(Line.Replace("{0}", "retain"));
        play.Host.Until(() => ended.Count > 0);
        play.Host.Run(2);
        AssertFree();
        TutorialDialog? speaker = Speaker();
        Assert.NotNull(speaker);
        ended = Begin(Line.Replace("{0}", "clear"));
        // The next tutorial takes over the speaker that was retained, and makes no second one.
        Assert.Same(speaker, Speaker());
        play.Host.Until(() => ended.Count > 0);
        play.Host.Run(1);
        Assert.Null(Speaker());

        // The long sleep keeps the tutorial running after the line is over, so that leave meets a
        // retained speaker. He has to go nevertheless.
        Begin(Line.Replace("{0}", "retain") + "<Sleep duration='60'/>", out Tutorial left);
        play.Host.Run(5);
        left.leave();
        play.Host.Run(1);
        Assert.Null(Speaker());
    }

    [Fact]
    public void Ridar_says_one_line_after_the_other()
    {
        List<bool> ended = Begin("""
            <Dialog dialogPrefab="tutorials/Dialog"><dialogs><add text="Hello!" endingMode="waitForTap"/><add text="Look at this." endingDelay="2"/></dialogs></Dialog>
            <Dialog dialogPrefab="tutorials/Dialog" clearingMode="clear"><dialogs><add text="Goodbye!"/></dialogs></Dialog>
            """);
        play.Host.Until(static () => Says("Hello!"));
        // A line that waits for a tap must still be there after ten seconds. The tap then brings
        // the next one, which goes on by itself after its delay.
        play.Host.Run(10);
        play.Host.Tap(new System.Numerics.Vector2(0, 300));
        play.Host.Until(static () => Says("Look at this."), within: 3);
        play.Host.Until(static () => Says("Goodbye!"), within: 5);
        play.Host.Until(() => ended.Count > 0, within: 3);
        play.Host.Run(1);
        Assert.Null(Scene.Root.GetBelow<TutorialDialog>(inactiveToo: true));
        AssertFree();
    }

    /// <summary>
    /// A line counts once it is typed to its end, so that a tap after it is for the next line and
    /// not for the rest of this one.
    /// </summary>
    static bool Says(string text) => Scene.Root.GetAllBelow<Typewriter>().Any(line => line.textBox.Value == text && !line.isTyping);

    /// <summary>A screen that begins a tutorial which waits for taps.</summary>
    SceneObject Open(params (string Field, string Value)[] fields)
    {
        SceneObject screen = new("screen");
        TutorialPlayer player = screen.Add<TutorialPlayer>();
        player.tutorial = Write("""<Dialog dialogPrefab="tutorials/Dialog"><dialogs><add text="Hello!" endingMode="waitForTap"/></dialogs></Dialog><TrackingStep/>""");
        // A field that the player doesn't have fails here, and not as a tutorial that behaves
        // oddly.
        Assert.All(fields, field => Assert.True(player.SetField(field.Field, field.Value)));
        // The screen joins the scene last, when the tutorial and the fields are set, as the player
        // reads them when it starts.
        screen.SetParent(Scene.Root);
        play.Host.Run(1);
        return screen;
    }

    static Tutorial[] Playing => [.. Scene.Root.GetAllBelow<Tutorial>()];

    VexmorRow Mine()
    {
        // Fetches the account first, so that the row holds what the server knows and not what the
        // client has assumed.
        play.Ask(done => _ = new ServerBase.GetMe(_ => done()));
        return Game.Me!.getRowSet("tutorials").getOrCreate("first");
    }

    [Fact]
    public void Screens_play_theirs_one_after_the_other_and_once()
    {
        // Both are due when they open, but one plays and the other waits. It could play again by
        // its own fields, and yet must not once the first has been seen.
        SceneObject first = Open(("doNotPlayMLString", "")), second = Open(("playOnlyOnce", "false"), ("doNotPlayMLString", ""));
        Tutorial running = Assert.Single(Playing);
        Assert.True(AdPlayer.Paused);
        play.Host.Until(static () => Says("Hello!"));
        play.Host.Tap(new System.Numerics.Vector2(0, 300));
        play.Host.Run(1);
        // Started once, came to its second step, the TrackingStep after the dialog, and was seen.
        Assert.Equal((1, 2, 1), (Mine().getInt("starts"), Mine().getInt("step"), Mine().getInt("seen")));
        Assert.Empty(Playing); // the other one has waited for its turn, and isn't due any more
        AssertFree();
        Open(("doNotPlayMLString", ""));
        Assert.Empty(Playing);
        Assert.False(Exists(running));
    }

    [Fact]
    public void A_screen_that_goes_ends_its_tutorial_which_never_comes_back()
    {
        SceneObject screen = Open(("doNotPlayMLString", ""));
        Assert.Single(Playing);
        screen.Destroy();
        play.Host.Run(1);
        Assert.Empty(Playing);
        AssertFree();
        // Losing its screen counts as having seen it, and a new screen therefore begins nothing.
        Assert.Equal("1", Game.Me!.personal.getString("seen_first"));
        Open(("doNotPlayMLString", ""));
        Assert.Empty(Playing);
    }

    [Fact]
    public void It_waits_for_its_time_and_is_not_for_those_who_know_it()
    {
        const string Later = """[{"type": "cell", "rowSet": "stats", "rowKey": "bingos", "column": "c", "operator": ">=", "target": 5}]""";
        Open(("doPlayMLString", Later), ("doNotPlayMLString", ""));
        Assert.Empty(Playing);
        // The screen that is open already begins as soon as the condition holds, and need not be
        // opened again.
        Game.Me!.getRowSet("stats").getOrCreate("bingos")["c"] = 5;
        play.Host.Run(1);
        Assert.Single(Playing).leave();
        Assert.Equal(1, Mine().getInt("seen"));

        // Set once more, because Mine has just fetched the account anew.
        Game.Me.getRowSet("stats").getOrCreate("bingos")["c"] = 5;
        // With the other operator the condition becomes a payment of 5 bingos. Both payments are
        // made although nothing is played: 5 + 5 + 5 = 15.
        string pay = Later.Replace(">=", "+=");
        Open(("doNotPlayMLString", ""), ("playOnlyOnce", "false"), ("payOnStart", pay), ("payOnComplete", pay));
        Assert.Empty(Playing); // the server doesn't let it begin again
        Assert.Equal(15, Game.Me.getRowSet("stats").getOrCreate("bingos").getInt("c"));
    }

    /// <summary>Every tutorial that there is names only what is there. Lessons play them, too.</summary>
    [Fact]
    public void What_tutorials_name_is_there()
    {
        foreach (string name in Assets.Names<Template>().Where(static name => name.StartsWith("tutorials/", StringComparison.Ordinal)))
            if (Assets.Get<Template>(name).CreateSample().Get<Tutorial>() is { } tutorial)
            {
                // The object's name is what a running tutorial is recognized by, so it must agree
                // with the name of its template.
                Assert.Equal(name, $"tutorials/{tutorial.Object.Name}");
                tutorial.steps.ForEach(static step => step.check());
            }
    }
}

/// <summary>
/// The target of the steps above, which reach its members by name, private ones too. What arrives
/// is kept in Noted.
/// </summary>
sealed class Probe : Component
{
    public static string Noted = "";

    bool IsReady => true;

    /// <summary>
    /// Goto takes the number as an index into its targets.
    /// </summary>
    static int Zero() => 0;

    static void Note(string text) => Noted = text;

    static void Note(string text, int times) => Noted = string.Concat(Enumerable.Repeat(text, times));

    /// <summary>
    /// The object's name in front shows on which object it was called, as in "probe c".
    /// </summary>
    void Own(string text) => Noted = $"{Object.Name} {text}";
}
