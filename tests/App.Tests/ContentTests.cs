/*
 * Runs the game's templates, rigs, clips and letters through a headless host, to find content that
 * breaks only when it is loaded or drawn. Each test makes its own host and begins all features
 * before it touches templates, rigs or clips. Those that go through all templates collect what
 * they find and assert at the end, so that one run names every fault. Work that goes on in the
 * background gets its time from stepping the host until the task is done.
 */
using System.Numerics;
using SkiaSharp;

namespace AppTests;

public class ContentTests
{
    [Fact]
    public void Every_template_loads()
    {
        using var host = new HeadlessHost();
        Ridar.AllFeatures.Begin();
        List<string> errors = [];
        foreach (string name in Assets.Names<Template>())
        {
            Template template = Assets.Get<Template>(name);
            // Check reports what is wrong as a list, while the host keeps what is logged
            // meanwhile; both end up in the same message.
            errors.AddRange(template.Check().Select(static e => e.Message));
            foreach (Text text in template.CreateSample().GetAllBelow<Text>(inactiveToo: true))
                _ = text.CharacterCount; // reads its tags, which name pictures
        }
        errors.AddRange(host.TakeErrors());
        Assert.True(errors.Count == 0, string.Join('\n', errors.Distinct()));
    }

    /// <summary>Pictures catch taps. One that lies over a button, and is none itself, swallows them.</summary>
    [Fact]
    public void No_button_lies_under_a_picture()
    {
        // Each button is probed at 25 points, 5 by 5. Up to two covered points are let pass, the
        // third makes it a fault.
        const int side = 5, most = 2;
        using var host = new HeadlessHost();
        Ridar.AllFeatures.Begin();
        List<string> covered = [];
        foreach (string name in Assets.Names<Template>())
        {
            SceneObject screen = Scene.Add("screen"), shown = Assets.Get<Template>(name).CreateSample();
            screen.Stretch();
            App.Preview.Show(shown, new HashSet<string>());
            shown.SetParent(screen);
            Step(host);
            // Whatever else stands at the root is switched off, so that a hit can only come from
            // the template under test.
            foreach (SceneObject other in Scene.Root.Children)
                other.Active = other == screen;
            // A button within a group that takes no taps can't be tapped anyway, so what lies over
            // it doesn't matter.
            foreach (Button button in screen.GetAllBelow<Button>().Where(static button => Above<Group>(button.Object).All(static group => group.TakesTaps)))
            {
                SceneObject o = button.Object;
                List<string> over = [];
                for (int i = 0; i < side * side; i++)
                {
                    // The middle of one cell of the grid: for i = 7 that is column 2, row 1, so
                    // (2.5, 1.5) / 5 = (0.5, 0.3) of the button's size.
                    Vector2 place = o.ToWorld(o.Rect.Min + o.Size * new Vector2(i % side + 0.5f, i / side + 0.5f) / side);
                    // Points that a mask cuts off don't count, nor do hits on another control,
                    // which has a use for the tap itself.
                    if (Above<Mask>(o).All(mask => mask.Object.WorldRect.Contains(place)) && Input.ObjectAt(place) is { } hit &&
                        !hit.IsWithin(o) && hit.GetAbove<Control>() == null && !IsOnPurpose(hit))
                        over.Add(hit.Path);
                }
                if (over.Count > most)
                    covered.Add($"{name}: '{o.Path}' lies under {string.Join(", ", over.Distinct())}. Give that catchesPointer=\"false\", or a <Group takesTaps=\"false\"/>.");
            }
            screen.Destroy();
            Step(host);
        }
        Assert.True(covered.Count == 0, string.Join('\n', covered));

        static IEnumerable<T> Above<T>(SceneObject? o) where T : Component
        {
            for (; o != null; o = o.Parent)
                if (o.Get<T>() is { } found)
                    yield return found;
        }

        // What is locked or under way can't be used.
        static bool IsOnPurpose(SceneObject? o)
        {
            for (; o != null; o = o.Parent)
                if (o.Name is "StateLocked" or "StateLoading")
                    return true;
            return false;
        }

        // Some parts miss the game around them.
        static void Step(HeadlessHost host)
        {
            try { host.Step(); }
            catch (InvalidOperationException) { }
        }
    }

    [Fact]
    public void Templates_are_made_ready_while_others_are_in_use()
    {
        using var host = new HeadlessHost();
        Ridar.AllFeatures.Begin();
        Task ready = Template.Prepare(Assets.Names<Template>());
        // Goes from the last name to the first, while Prepare was given them from first to last,
        // so that both are likely to want different templates at the same time.
        foreach (string name in Assets.Names<Template>().Reverse())
            Template.Create(name);
        while (!ready.IsCompleted)
            host.Step();
        Assert.True(ready.IsCompletedSuccessfully, $"{ready.Exception}");
        host.Step(); // throws what was logged
    }

    [Fact]
    public void Pictures_that_are_drawn_ahead_look_the_same()
    {
        string folder = Directory.CreateTempSubdirectory("ahead").FullName;
        // Called twice with the same folder: the first run finds nothing kept there, the second
        // can start from what Remember left.
        byte[] Look()
        {
            using var host = new HeadlessHost(1280, 720, folder: folder);
            Ridar.AllFeatures.Begin();
            Task ready = HeadStart.Take();
            while (!ready.IsCompleted)
                host.Step();
            Assert.True(ready.IsCompletedSuccessfully, $"{ready.Exception}");
            Template.Create("episodes/MapSky", Scene.Root);
            host.Step();
            using SKImage picture = host.Picture();
            // Copied, because the span points into the picture's own memory, which is gone once
            // the method returns.
            byte[] seen = picture.PeekPixels().GetPixelSpan().ToArray();
            ready = HeadStart.Remember();
            // Had nothing been remembered, the second run would draw everything afresh, and equal
            // pictures would prove nothing.
            Assert.NotEmpty(Preferences.Get("start.pictures", ""));
            while (!ready.IsCompleted)
                host.Step();
            return seen;
        }
        Assert.Equal(Look(), Look());
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Every_rig_and_clip_loads()
    {
        using var host = new HeadlessHost();
        Ridar.AllFeatures.Begin();
        foreach (string name in Assets.Names<Rig>())
            Assets.Get<Rig>(name);
        foreach (string name in Assets.Names<Clip>())
            Assets.Get<Clip>(name);
        Assert.Empty(host.TakeErrors());
    }

    [Fact]
    public void Characters_that_the_games_own_letters_lack_are_not_drawn_as_boxes()
    {
        using var host = new HeadlessHost();
        Text text = Scene.Add("text").Add<Text>(static t => t.Weight = FontWeight.Black);
        float Width(string value)
        {
            text.Value = value;
            return text.LayoutWidth.Preferred;
        }
        // From Unicode's private use area, where fonts normally have no letter: its width is that
        // of the sign drawn for missing ones.
        const string nowhere = "\ue000";
        Assert.NotEqual(Width(nowhere), Width("Ж"));
        // The letter borrowed from elsewhere must take the same room amid others as alone, give or
        // take 0.1.
        Assert.Equal(Width("A") + Width("Ж") + Width("g"), Width("AЖg"), 0.1);
    }
}
