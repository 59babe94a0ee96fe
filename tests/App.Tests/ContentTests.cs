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
            errors.AddRange(template.Check().Select(static e => e.Message));
            foreach (Text text in template.CreateSample().GetAllBelow<Text>(inactiveToo: true))
                _ = text.CharacterCount; // reads its tags, which name pictures
        }
        errors.AddRange(host.TakeErrors());
        Assert.True(errors.Count == 0, string.Join('\n', errors.Distinct()));
    }

    [Fact]
    public void Templates_are_made_ready_while_others_are_in_use()
    {
        using var host = new HeadlessHost();
        Ridar.AllFeatures.Begin();
        Task ready = Template.Prepare(Assets.Names<Template>());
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
            byte[] seen = picture.PeekPixels().GetPixelSpan().ToArray();
            ready = HeadStart.Remember();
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
    public void A_template_can_be_looked_at_without_a_window()
    {
        string file = Path.Combine(Directory.CreateTempSubdirectory("preview").FullName, "button.png");
        Assert.Equal(0, App.Preview.Run(["kit/Button", file, "400x300", "0.1"]));
        using SKBitmap picture = SKBitmap.Decode(file);
        Assert.Equal(400, picture.Width);
        Assert.NotEqual(picture.GetPixel(2, 2), picture.GetPixel(picture.Width / 2, picture.Height / 2));
        Assert.Equal(1, App.Preview.Run(["kit/Buton", file]));
        Directory.Delete(Path.GetDirectoryName(file)!, recursive: true);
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
        const string nowhere = "\ue000";
        Assert.NotEqual(Width(nowhere), Width("Ж"));
        Assert.Equal(Width("A") + Width("Ж") + Width("g"), Width("AЖg"), 0.1);
    }
}
