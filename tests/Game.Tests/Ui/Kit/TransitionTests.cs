/*
 * Runs animated templates on a headless host and reads the scale and offset of their objects at
 * chosen moments. A test builds an object from markup with Make, starts a transition by name or
 * lets it start itself, advances time with host.Run, then compares. Scales are checked through the
 * short text Sizes makes, while callbacks are counted or written down to show when and how often
 * they come.
 */
namespace GameTests;

public sealed class TransitionTests : KitTest
{
    /// <summary>
    /// One sign per child by its horizontal scale: "~" strictly between 0 and 0.99 or above 1.01,
    /// otherwise the rounded number. So 0.4 and 1.1 give "~", while 0.995 gives "1".
    /// </summary>
    static string Sizes(SceneObject of) => string.Join(' ', of.Children.Select(static child => child.Scale.X is > 0 and < 0.99f or > 1.01f ? "~" : $"{child.Scale.X:0}"));

    [Fact]
    public void Things_pop_in_one_after_another_or_together_and_slide_back_to_where_they_were()
    {
        SceneObject panel = Make("""<object name="p"><PolishingTransition autoPlayDelay="0.2"/><object name="o" rect="center 10 10 40 0" copies="4"/></object>""");
        PolishingTransition transition = panel.Get<PolishingTransition>()!;
        host.Run(0.3f);
        Assert.Equal("~ 0 0 0", Sizes(panel));
        host.Run(0.3f);
        Assert.Equal("1 ~ ~ 0", Sizes(panel));
        host.Run(0.5f);
        Assert.Equal("1 1 1 1", Sizes(panel));

        int told = 0;
        transition.playByName("SlideOut", () => told++, 0, "All At Once");
        host.Run(0.3f);
        // Played together, even the last child has gone after 0.3 s; one after another it would
        // still be waiting.
        Assert.Equal((1, -2000f), (told, panel.Children[3].Offset.X));
        transition.playByName("SlideIn", () => told++);
        host.Run(0.9f);
        Assert.Equal((2, 40f, 40f), (told, panel.Children[0].Offset.X, panel.Children[3].Offset.X));
    }

    [Theory]
    [InlineData("SlideIn SlideIn")]
    [InlineData("SlideOut SlideIn")]
    [InlineData("SlideIn SlideOut SlideIn")]
    [InlineData("PopIn PopOut PopIn")]
    public void Players_in_a_hurry_find_everything_in_its_place(string names)
    {
        SceneObject panel = Make("""<object name="p"><PolishingTransition autoPlay="false"/><object name="o" rect="center 10 10 40 0" copies="4"/></object>""");
        int told = 0;
        foreach (string name in names.Split())
        {
            // The next name comes after 0.2 s, while the one before may still be moving. Its
            // callback must come all the same, so three names make three calls.
            panel.Get<PolishingTransition>()!.playByName(name, () => told++);
            host.Run(0.2f);
        }
        host.Run(2);
        Assert.Equal((names.Split().Length, "1 1 1 1"), (told, Sizes(panel)));
        Assert.All(panel.Children, static o => Assert.Equal(40, o.Offset.X));
    }

    [Fact]
    public void New_items_of_a_list_pop_in_while_the_others_stay()
    {
        SceneObject list = Make("""<object name="p"><MonoTray _vuzavoviPrefabDefault="kit/Badge"/><PolishingTransition targettingScenario="vuzavovis"/></object>""");
        MonoTray tray = list.Get<MonoTray>()!;
        for (int i = 0; i < 3; i++)
            tray.addDefaultVuzavovi();
        host.Run(0.1f);
        Assert.Equal("~ 0 0", Sizes(list));
        host.Run(0.5f);
        tray.addDefaultVuzavovi();
        // The fourth item alone starts from small; the three that had finished keep their scale of
        // 1.
        host.Run(0.1f);
        Assert.Equal("1 1 1 ~", Sizes(list));
    }

    [Fact]
    public void An_object_pops_as_often_as_it_should()
    {
        string told = "";
        SceneObject star = Make("""<object name="star"/>""");
        PolishingPopObject.Make().setTargetObj(star).setAmount(2).setDuration(0.2f)
            .setOnStepBeginCallback(() => told += "(").setOnStepDoneCallback(() => told += ")").setAllDoneCallback(() => told += "!").play();
        host.Run(0.2f);
        Assert.Equal(1.2f, star.Scale.X, 0.02f);
        // At 0.55 s one pop is over and the second has not begun, so there is a pause between
        // them.
        host.Run(0.35f);
        Assert.Equal("()", told);
        host.Run(0.7f);
        Assert.Equal(("()()!", 1f), (told, star.Scale.X));
    }

    [Theory]
    [InlineData(0, 1.2f)]
    [InlineData(150, 1)]
    [InlineData(900, 0.8f)]
    public void Items_grow_in_the_middle_of_a_list(float x, float size)
    {
        // Size falls evenly with the distance from the middle until 300: at 150 it is halfway, 0.8
        // + 0.4 * 0.5 = 1, and 900 is beyond it and stays at 0.8.
        SceneObject list = Make($"""
            <object name="l" rect="center 1000 200"><ScrollView horizontal="true"/><object name="content" rect="center 1000 200">
              <object name="item" rect="center 100 100 {x} 0">
                <PolishingVuzavovi _hotSpot="trayMid" _ease="linear" _distanceThresold="300" _vector3Min="0.8 0.8 1" _vector3Max="1.2 1.2 1"/>
              </object></object></object>
            """);
        host.Step();
        Assert.Equal(size, list.Find("content/item")!.Scale.X, 1e-3f);
    }
}
