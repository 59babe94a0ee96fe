/*
 * Checks clips, which are JSON texts that change fields of objects over time, and ClipPlayer,
 * which plays them on the object it sits on and those below. Clips come from memory through Read
 * or, in the last test, from template files. Play applies the first moment at once, and the host's
 * frames then carry the clip on. Faults in the text throw while loading, whereas a missing object
 * is reported when the clip plays.
 */
using System.Text;

namespace EngineTests;

public class ClipTests
{
    readonly List<string> seen = [];

    /// <summary>
    /// The name is made up and no file is read; it appears in the error messages, which the tests
    /// compare.
    /// </summary>
    static Clip Read(string text) => Clip.Load("clips/test.json", new MemoryStream(Encoding.UTF8.GetBytes(text)));

    [Fact]
    public void Changes_objects_and_fields_below_it_and_tells_its_moments()
    {
        using var host = new HeadlessHost();
        SceneObject top = Scene.Add("top"), panel = new("panel", top), icon = new("icon", panel);
        Image image = icon.Add<Image>();
        ClipPlayer player = top.Add<ClipPlayer>();
        player.Happened += seen.Add;
        // A key names the path of an object below the player, then a property of it or a component
        // and its field. Numbers and colours blend between keys, while booleans and enum values
        // switch when their key is reached.
        player.Clips["open"] = Read("""
            {
              "panel scale": "0 0, 1 2 linear",
              "panel active": "0 true, 0.9 false",
              "panel/icon Image.color": "0 #ff000000, 1 #ff0000ff linear",
              "panel/icon Image.fit": "0 stretch, 0.5 inside",
              "events": "0 begin, 0.3 middle"
            }
            """);
        Assert.False(player.Play("close"));
        player.Play("open", () => seen.Add("end"));
        // No frame has run yet: Play itself has set the values at time 0.
        Assert.Equal(0, panel.Scale.X);
        host.Run(0.5f, 0.25f);
        // Colours end with their alpha, so halfway from 00 to ff it is 0.5. The fit switches
        // exactly at its key.
        Assert.Equal((1, 0.5f, ImageFit.Inside), (panel.Scale.X, image.Color.A, image.Fit));
        Assert.Equal(["begin", "middle"], seen);
        Assert.False(player.IsDone);
        // This runs to 1.25, past the last key at 1, and the values of that key have to stay.
        host.Run(0.75f, 0.25f);
        Assert.Equal((2, false), (panel.Scale.X, panel.Active));
        Assert.Equal(["begin", "middle", "end"], seen);
        Assert.True(player.IsDone);

        // Sets the state at one moment without playing: the panel is active again, and a second
        // later its scale has not moved.
        player.Sample(player.Clip!, 0.25f);
        Assert.Equal((0.5f, true, ImageFit.Stretch), (panel.Scale.X, panel.Active, image.Fit));
        host.Run(1);
        Assert.Equal(0.5f, panel.Scale.X);
    }

    [Fact]
    public void A_loop_goes_on_without_garbage()
    {
        using var host = new HeadlessHost();
        SceneObject top = Scene.Add("top");
        // First starts by itself, and "." is the object the player sits on.
        ClipPlayer player = top.Add<ClipPlayer>(p => p.First = Read("""{ "loop": true, ". angle": "0 0, 0.2 90 linear", ". active": "0 true", "events": "0 tick" }"""));
        int ticks = 0;
        player.Happened += _ => ticks++;
        host.Run(0.95f, 0.05f);
        // A round takes 0.2, so 0.95 is four rounds and 0.15 of the fifth: 90 * 0.15 / 0.2 = 67.5.
        // The tick at 0 sounds once in each of the five.
        Assert.Equal(67.5f, top.Angle, 0.1f);
        Assert.Equal(5, ticks);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 30; i++)
            Loop.Frame(1 / 30f, null);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>
    /// The faulty key stands after the line break, hence the (2). Near misses get a suggestion, and
    /// a key without a property gets the list of what is allowed.
    /// </summary>
    [Theory]
    [InlineData("{\n \"panel scal\": \"0 1\" }", "clips/test.json(2): an object has no 'scal': did you mean 'scale'?")]
    [InlineData("{\n \"panel Image.colour\": \"0 #fff\" }", "(2): Image has no field 'colour': did you mean 'color'?")]
    [InlineData("{\n \"panel Imag.color\": \"0 #fff\" }", "(2): there is no component 'Imag': did you mean 'Image'?")]
    [InlineData("{\n \"panel Image.fit\": \"0 insid\" }", "(2): 'insid' is no ImageFit: did you mean 'Inside'?")]
    [InlineData("{\n \"panel\": \"0 1\" }", "(2): 'panel' should be 'length', 'loop', 'events', or an object and what changes")]
    public void Errors_name_the_line_and_what_was_expected(string text, string message) =>
        Assert.Contains(message, Assert.Throws<AssetException>(() => Read(text)).Message);

    [Fact]
    public void An_object_that_is_missing_is_reported_and_the_rest_plays()
    {
        using var host = new HeadlessHost();
        SceneObject top = Scene.Add("top");
        top.Add<ClipPlayer>().Play(Read("{\n \". angle\": \"0 5\",\n \"panel angle\": \"0 1\" }"));
        // The fault is in the third line of the text; the key before it still takes effect, as the
        // angle shows.
        Assert.Contains("clips/test.json(3): there is no object 'panel' below 'top'", Assert.Single(host.TakeErrors()));
        Assert.Equal(5, top.Angle);
    }

    [Fact]
    public void Templates_name_clips_and_pictures()
    {
        using var files = new TemplateFiles();
        files.Write("turn.json", """{ ". angle": "0 30" }""", "clips");
        files.Write("one.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 2 2"/>""", "art");
        // In clips="turn=turn" a name for Play is paired with a clip file. Clips and pictures are
        // named without folder or extension, so "one" becomes art/one.svg.
        SceneObject o = files.Create("""<template><image name="o" picture="one"><ClipPlayer clips="turn=turn"/></image></template>""");
        Assert.True(o.Get<ClipPlayer>()!.Play("turn"));
        Assert.Equal(30, o.Angle);
        Assert.Equal("art/one.svg", o.Get<Image>()!.Picture!.Name);
    }
}
