/*
 * Presses Enter and Escape on open windows and checks what comes of it: a frame put on or left, a
 * button tapped or not. Each test starts its own Play and makes the layers before it opens a
 * window.
 */
namespace GameTests;

public class KeyTests
{
    /// <summary>Who has won a frame takes it with one key, and puts it on with that or leaves it with the other.</summary>
    [Theory]
    [InlineData(Key.Enter, 2)]
    [InlineData(Key.Escape, 0)]
    public void Enter_says_what_most_want_and_Escape_is_the_way_back(Key key, int worn)
    {
        using var play = new Play(Give.Allow());
        play.MakeLayers();
        Give.Cell(play, "frames", 2, "amount", 1);
        // No frame is worn at the start, so a 2 at the end can only come from putting it on.
        Give.Cell(play, "personal", "", "avatar_frame", 0);
        Task seen = ModalItemsReceived.Make(VexmorML.Make("""
            [{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": "+=", "target": 5},
            {"type": "cell", "rowSet": "frames", "rowKey": "2", "column": "amount", "operator": "+=", "target": 1}]
            """));
        play.Host.Run(2);
        // Leads on from the first page to the one with the frame. The window has to be open still,
        // since the key under test is to end it.
        play.Host.Press(Key.Enter);
        play.Host.Run(4);
        Assert.True(Scene.Root.GetBelow<MIRDisplayFrameCollection>() != null && !seen.IsCompleted);
        play.Host.Press(key);
        play.Host.Until(() => seen.IsCompleted, 5);
        Assert.Equal(worn, Game.Me!.getInt("avatar_frame"));
    }

    /// <summary>Where players have to choose, the key chooses nothing for them; nor does it reach through what lies in front.</summary>
    [Fact]
    public void Enter_taps_only_the_one_button_that_leads_on()
    {
        using var play = new Play();
        play.MakeLayers();
        List<string> taps = [];
        SceneObject window = Template.Load("templates/choice.xml", new MemoryStream("""
            <template><object name="Choice"><MonoModal/>
              <use template="kit/Button" name="white" rect="center 300 108 -400 0" color="white"/>
              <use template="kit/Button" name="green" color="green"/>
              <use template="kit/Button" name="gold" rect="center 300 108 400 0" color="gold"/>
            </object></template>
            """u8.ToArray())).Create(Scene.Root);
        window.Get<MonoModal>()!.make();
        foreach (Button button in window.GetAllBelow<Button>())
            button.Clicked += () => taps.Add(button.Object.Name);
        Enter();
        // With green and gold both open to a tap, Enter did nothing. Now green alone is left, and
        // the white button doesn't count as a choice.
        window.Find("gold")!.Get<Button>()!.Interactable = false;
        Enter();
        Assert.Equal(["green"], taps);
        ModalMessage.Make(new("Well done!"));
        // Goes to the message in front and closes it, so green gets nothing until the next press.
        Enter();
        Assert.Equal(["green"], taps);
        Enter();
        Assert.Equal(["green", "green"], taps);

        // Runs a second on either side of the key, so that windows can come and go before the next
        // check.
        void Enter()
        {
            play.Host.Run(1);
            play.Host.Press(Key.Enter);
            play.Host.Run(1);
        }
    }
}
