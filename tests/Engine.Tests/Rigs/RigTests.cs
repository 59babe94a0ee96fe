/*
 * Checks a skeletal animation player against a small JSON figure: bone positions, fades, layers,
 * queued animations, drawn parts, followers and load errors. Most tests read the figure through
 * Read, build a player with Make, advance a headless host by exact seconds and compare the pose
 * with values worked out by hand. Make also wires the player's events into the shared list seen,
 * which the event test compares with a fixed sequence. The drawing test differs: it writes its own
 * pictures, puts a player on a stage and samples pixels.
 */
using System.Numerics;
using System.Text;

namespace EngineTests;

public class RigTests
{
    /// <summary>
    /// Joints are in drawing units with y counted downwards from the top, while positions come out
    /// centred with y upwards. The body's joint at y 200 is thus the bottom edge. The tests rely on
    /// idle lasting 2 seconds with its peak at 1, and on wave holding 90 degrees for 0.5 seconds.
    /// </summary>
    const string Figure = """
        {
          "size": [100, 200],
          "bones": {
            "body": { "joint": [50, 200] },
            "arm": { "joint": [50, 100], "parent": "body" }
          },
          "animations": {
            "idle": { "body move": "0 0 0, 1 0 40 linear, 2 0 0 linear", "events": "0 start, 0.5 half" },
            "wave": { "arm turn": "0 90, 0.5 90", "events": "0.5 waved" },
            "talk": { "body scale": "0 2, 1 2" }
          }
        }
        """;

    readonly List<string> seen = [];

    /// <summary>
    /// The name given here is what load errors begin with, so the expected messages further down
    /// depend on it.
    /// </summary>
    static Rig Read(string text) => Rig.Load("rigs/test.json", new MemoryStream(Encoding.UTF8.GetBytes(text)));

    RigPlayer Make()
    {
        SceneObject o = Scene.Add("figure");
        o.Size = new(50, 100); // half its size
        // A mix of 0.2 seconds is the fade used whenever a test passes none of its own. The
        // expected half-way values after 0.1 seconds rest on it.
        RigPlayer player = o.Add<RigPlayer>(p => (p.Rig, p.Mix) = (Read(Figure), 0.2f));
        player.Happened += seen.Add;
        player.Completed += name => seen.Add($"{name} completed");
        return player;
    }

    [Fact]
    public void An_animation_moves_its_bones_and_those_that_hang_on_them()
    {
        using var host = new HeadlessHost();
        RigPlayer player = Make();
        // The body's joint lies 100 units below the middle of the 200 high drawing, which at half
        // size gives -50. The arm's joint is exactly in the middle.
        Assert.Equal(new Vector2(0, -50), player.PositionOf("body"));
        Assert.Equal(new Vector2(0, 0), player.PositionOf("arm"));
        player.Play("idle", loop: true);
        host.Run(0.5f, 0.1f);
        // Half way to the peak the body is up 20 units, 10 at half size. The arm has no move of
        // its own in idle, so it shows what it inherits from its parent.
        Assert.Equal(10, player.PositionOf("arm").Y, 0.01f);
        host.Run(2.5f, 0.1f);
        // 3 seconds in all are 1 second into the second round, the peak: 40 units, 20 at half
        // size.
        Assert.Equal(20, player.PositionOf("arm").Y, 0.01f);
    }

    [Fact]
    public void One_animation_fades_into_the_next_and_layers_leave_the_rest_alone()
    {
        using var host = new HeadlessHost();
        RigPlayer player = Make();
        player.Play("wave"); // the first has nothing to fade from
        host.Step(0.01f);
        player.PlaceOf("arm", out float angle);
        Assert.Equal(90, angle, 0.01f);

        player.Play("idle", loop: true);
        host.Run(0.1f, 0.05f);
        player.PlaceOf("arm", out angle);
        // 0.1 of the 0.2 seconds of fading have passed, so half of wave's 90 degrees is left; idle
        // doesn't turn the arm.
        Assert.Equal(45, angle, 0.01f);
        Assert.Equal(1, player.PositionOf("arm").Y, 0.01f); // half of 0.1 seconds of the way up
        player.Play("wave", layer: 1, mix: 0);
        host.Run(0.2f, 0.05f);
        // Idle is now 0.3 seconds in and fully faded in: 12 units, 6 at half size. Wave on layer 1
        // turns the arm but has no move, so the height from layer 0 stays.
        Assert.Equal(6, player.PositionOf("arm").Y, 0.01f);
        player.PlaceOf("arm", out angle);
        Assert.Equal(90, angle, 0.01f);

        // A stopped layer fades out over the player's mix too, hence 45 degrees again after half
        // of it.
        player.Stop(layer: 1);
        host.Run(0.1f, 0.05f);
        player.PlaceOf("arm", out angle);
        Assert.Equal(45, angle, 0.01f);
    }

    [Fact]
    public void Events_and_ends_come_once_and_in_order_however_long_the_frames_are()
    {
        // Idle ends at 2 and 4 seconds, wave runs from 4 to 4.5, and the next idle reaches its
        // event at 5. The first five entries belong to the first 3 seconds, the rest to the 2.1
        // after them.
        string[] expected = ["start", "half", "idle completed", "start", "half", "idle completed", "waved", "wave completed", "start", "half"];
        // Steps of 0.3 seconds jump over the event times, and the frame that ends at 2.1 holds
        // both the end of one round and the start of the next. Both step lengths must give the
        // same list.
        foreach (float step in (float[])[0.02f, 0.3f])
        {
            using var host = new HeadlessHost();
            seen.Clear();
            RigPlayer player = Make();
            player.Play("idle", loop: true);
            host.Run(3, step);
            Assert.Equal(expected[..5], seen);
            player.Queue("wave"); // after the round that runs now
            player.Queue("idle", loop: true);
            host.Run(2.1f, step);
            Assert.Equal(expected, seen);
            Assert.Equal("idle", player.Playing());
        }
    }

    [Fact]
    public void Comes_back_to_the_loop_that_was_interrupted()
    {
        using var host = new HeadlessHost();
        RigPlayer player = Make();
        player.Play("idle", loop: true);
        host.Run(0.3f);
        player.PlayAndReturn("wave");
        host.Run(0.2f);
        // This wave starts afresh at 0.5 seconds and ends at 1. It is therefore still playing at
        // 0.9, and what it returns to at 1.1 has to be idle, not the wave it interrupted.
        player.PlayAndReturn("wave"); // once more before it is back
        host.Run(0.4f);
        Assert.Equal("wave", player.Playing());
        host.Run(0.2f);
        Assert.Equal("idle", player.Playing());
        Assert.True(player.IsLooping());
    }

    [Fact]
    public void Parts_lie_where_they_were_drawn_and_change_with_skin_order_and_colour()
    {
        using var files = new TemplateFiles();
        // Two halves of a drawing of 20 by 20, and another right half.
        files.Write("left.svg", Half("0", "red"), "art");
        files.Write("right.svg", Half("10", "lime"), "art");
        files.Write("gold.svg", Half("10", "yellow"), "art");
        using var stage = new Stage();
        // The rig of 20 by 20 is shown at 40 by 40, twice its size. The slot copy starts without
        // art and mirrors about x 10, the middle, so whatever it is given appears in the opposite
        // half.
        RigPlayer player = Stage.Put<RigPlayer>(0, 0, 40, 40, p => p.Rig = Read("""
            {
              "size": [20, 20],
              "bones": { "all": { "joint": [10, 10] } },
              "slots": {
                "left": { "bone": "all" },
                "right": { "bone": "all" },
                "copy": { "bone": "all", "art": "none", "mirror": 10 }
              },
              "skins": { "rich": { "right": "gold" } },
              "animations": {
                "turn": { "all turn": "0 180" },
                "over": { "copy art": "0 right", "copy color": "0 #0000ff" },
                "under": { "copy art": "0 left", "left order": "0 5" }
              }
            }
            """));
        // The middles of the two halves, measured from the centre of the stage.
        Vector2 left = new(-10, 0), right = new(10, 0);
        Assert.Equal("ff0000 00ff00", stage.At(left, right));
        player.Skin = "rich";
        Assert.Equal("ff0000 ffff00", stage.At(left, right));
        player.Play("over", mix: 0);
        Assert.Equal("000000 ffff00", stage.At(left, right)); // yellow has no blue in it
        player.Skin = null;
        player.Play("turn", mix: 0);
        // Half a turn about the joint in the middle swaps the halves; with the skin taken off, the
        // right one is lime again.
        Assert.Equal("00ff00 ff0000", stage.At(left, right));
        player.Play("under", mix: 0);
        // The turn has gone with its animation, and the mirrored copy of the left half now covers
        // the right one in red.
        Assert.Equal("ff0000 ff0000", stage.At(left, right));
        player.Color = new(1, 1, 1, 0.5f);
        player.Play("over", mix: 0);
        // Lime tinted blue is black and covers the red half. Were each part made half transparent
        // by itself, the red beneath would show as 400000; the figure is faded as a whole, which
        // leaves lime at 008000.
        Assert.Equal("000000 008000", stage.At(left, right)); // nothing shines through

        // The slots give no offsets: the viewBox, starting at x 0 or 10, tells where a half
        // belongs in the drawing.
        static string Half(string x, string color) =>
            $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="{x} 0 10 20"><rect x="{x}" width="10" height="20" fill="{color}"/></svg>""";
    }

    [Fact]
    public void Something_in_its_hand_goes_with_it_and_steady_frames_make_no_garbage()
    {
        using var host = new HeadlessHost();
        RigPlayer player = Make();
        SceneObject sign = new("sign", player.Object);
        sign.Add<RigFollower>(f => f.Bone = "arm");
        player.Play("idle", loop: true);
        player.Play("wave", layer: 1);
        host.Run(0.5f, 0.1f);
        Assert.Equal(10, sign.Position.Y, 0.01f);
        // Wave has just reached its end without looping, and its last angle still holds.
        Assert.Equal(90, sign.Angle, 0.01f);
        player.Happened -= seen.Add;
        player.Completed -= seen.Add;
        // A second of warming up, so that what is allocated once on first use isn't counted. The
        // ten frames measured afterwards run from 1.5 to about 1.83 seconds of idle, where neither
        // an event nor an end falls.
        host.Run(1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 10; i++)
            Loop.Frame(1 / 30f, null);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>
    /// The line breaks inside the texts are what the expected line numbers count. Messages are
    /// compared by a piece of them, so the last case, where a comma is missing, asks only for file
    /// and line and not for the words of the JSON reader.
    /// </summary>
    [Theory]
    [InlineData("{\n \"size\": [1, 2],\n \"bones\": { \"arm\": { \"joint\": [1] } } }", "rigs/test.json(3): 'joint' should be two numbers, such as [120, 80]")]
    [InlineData("{\n \"size\": [1, 2],\n \"bons\": {} }", "(3): this has no 'bons': did you mean 'bones'?")]
    [InlineData("{ \"size\": [1, 2],\n \"bones\": { \"arm\": { \"joint\": [1, 2] } },\n \"animations\": { \"wave\": {\n \"arn turn\": \"0 1\" } } }",
        "(4): there is no bone called 'arn': did you mean 'arm'?")]
    [InlineData("{ \"size\": [1, 2],\n \"bones\": { \"arm\": { \"joint\": [1, 2] } },\n \"animations\": { \"wave\": {\n \"arm turn\": \"0 1, 1 2 OutBck\" } } }",
        "(4): 'OutBck' is no easing: did you mean 'OutBack'?")]
    [InlineData("{ \"size\": [1, 2],\n \"bones\": { \"arm\": { \"joint\": [1, 2] } },\n \"animations\": { \"wave\": {\n \"arm turn\": \"0 1, 0 2\" } } }",
        "(4): the times in 'arm turn' should go up")]
    [InlineData("{ \"size\": [1, 2],\n \"bones\": { \"arm\": { \"joint\": [1, 2] \"parent\": \"x\" } } }", "rigs/test.json(2): ")]
    public void Errors_name_the_line_and_what_was_expected(string text, string message) =>
        Assert.Contains(message, Assert.Throws<AssetException>(() => Read(text)).Message);
}
