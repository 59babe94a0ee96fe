/*
 * Checks how Helpers finds, makes and changes content: asset references, templates by key,
 * pictures and their size variants, pools, and settings read as places or colours. The constructor
 * sets up a prefabs table and a parent object for each test. Tests that need more settings add
 * their rows first, or start a Play with them, and then call Helpers.
 */
using System.Numerics;

namespace GameTests;

public class ContentTests
{
    readonly HeadlessHost host = new();
    readonly SceneObject parent = Scene.Add("parent");

    public ContentTests()
    {
        AllFeatures.Begin();
        // Rows 4 and 5 share the key button, and looking it up must give 4. The data column is
        // JSON kept as text inside the JSON.
        Design.Table("prefabs", """
            {"4": {"key": "button", "path": "kit/Button", "data": "{\"sound\": \"tap\"}"}, "5": {"key": "button", "path": "kit/Panel"}, "6": {"key": "plain", "path": "kit/Button"}}
            """);
    }

    /// <summary>
    /// A plain name stands for itself, and the addr: prefix is dropped. A list gives the bundle and
    /// then the name, while a list that can't be read is taken whole as a name.
    /// </summary>
    [Theory]
    [InlineData("icons/coin", "icons/coin", null)]
    [InlineData("addr:ui/coin", "ui/coin", null)]
    [InlineData("""["ui", "icons/coin"]""", "icons/coin", "ui")]
    [InlineData("""[not a list""", "[not a list", null)]
    public void References_say_where_an_asset_is(string text, string name, string? bundle)
    {
        AssetReference reference = AssetReference.Read(text)!;
        Assert.Equal((name, bundle), (reference.Name, reference.Bundle));
    }

    [Fact]
    public void Keys_name_templates_and_their_settings()
    {
        // An unknown key gives the id 0.
        Assert.Equal((4, 0, "plain", "tap"), (Helpers.GetPrefabId("button"), Helpers.GetPrefabId("none"), Helpers.GetPrefabKey(6), Helpers.GetPrefabData("button")?["sound"]));
        Assert.Null(Helpers.GetPrefabData("plain"));
        Assert.NotNull(Helpers.CreatePrefab<Button>("button", parent));
    }

    [Fact]
    public void Tests_of_the_player_change_templates_until_they_end()
    {
        // The levels are template path, object path, component and member. KIT/button finds
        // kit/Button, so case doesn't count, and the names that match nothing here must not keep
        // size and wraps from being set.
        Map changes = Json.ParseMap("""{"_version": 1, "KIT/button": {"face/label": {"Text": {"size": 99, "wraps": false, "secret": 1}, "Nobody": {}}, "nowhere": {}}}""")!;
        Helpers.SetPrefabOverrides(changes);
        Text label = Helpers.CreatePrefab("button", parent)!.Find("face/label")!.Get<Text>()!;
        Assert.Equal((99, false), (label.Size, label.Wraps));
        // With _version 2 the same changes no longer apply, and a template made from then on has
        // its own size again.
        changes["_version"] = 2;
        Helpers.SetPrefabOverrides(changes);
        Assert.NotEqual(99, Helpers.CreatePrefab("button", parent)!.Find("face/label")!.Get<Text>()!.Size);
    }

    [Fact]
    public void Objects_stand_where_they_were_asked_to()
    {
        parent.Position = new(100, 0, 0);
        // The place is in the world, not relative to the parent, which stands at 100.
        SceneObject made = Helpers.CreateSceneObject("kit/Button", parent, new Vector3(30, 40, 0))!;
        Assert.Equal(new(30, 40, 0), made.WorldPosition);
        // A scene object can serve as the template too, and its copy keeps the plain name.
        Assert.Equal("Button", Helpers.CreateSceneObject(made, parent)!.Name);
    }

    [Fact]
    public void A_name_of_nothing_makes_nothing()
    {
        int made = 0;
        // A missing template must not call back or throw: the result is null and the host has
        // errors to show for it.
        Helpers.CreateSceneObject("no/such/template", _ => made++);
        Assert.Equal((null, null, 0), (Helpers.CreateSceneObject("no/such/template"), Helpers.Create<Picture>("no/such/picture"), made));
        Assert.NotEmpty(host.TakeErrors());
    }

    [Fact]
    public void A_template_takes_the_place_of_a_picture_until_the_next_one()
    {
        Image image = new SceneObject("image", parent).Add<Image>();
        int shown = 0;
        Helpers.SetContent(image, "kit/coin", callback: () => shown++);
        Helpers.SetContent(image, """["prefab", "kit/Button"]""", callback: () => shown++);
        // The template becomes a child and the image itself is switched off, so the picture
        // doesn't show behind it. Both callbacks have run by now, without a step of the host.
        Assert.Equal((2, false, 1), (shown, image.Enabled, image.Object.Children.Count));
        Image copy = image.Object.Copy(parent).Get<Image>()!;
        // The copy got its template by being copied, not through SetContent, yet the template must
        // still be found and removed.
        Helpers.SetContent(copy, "kit/gem");
        Assert.Equal((true, 0), (copy.Enabled, copy.Object.Children.Count));
        // An empty reference takes the template away and brings back the picture that was set
        // before it.
        Helpers.SetContent(image, "");
        Assert.Equal((true, 0, "art/kit/coin.svg"), (image.Enabled, image.Object.Children.Count, image.Picture?.Name));
    }

    [Fact]
    public void Images_show_the_variant_for_their_size()
    {
        using var play = new Play();
        string folder = Path.Combine(UserFolder.Path, "variants");
        Directory.CreateDirectory(Path.Combine(folder, "art/test"));
        foreach ((string tag, int side) in new[] { ("hi", 60), ("lo", 20) })
            File.WriteAllText(Path.Combine(folder, $"art/test/dot_{tag}.svg"), $"<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 {side} {side}\"/>");
        _ = Assets.Mount(folder);

        static string? Chosen(string range, float size) =>
            new SpriteResolution(Json.ParseMap($$"""{"resolutionTags": ["_no", "_lo", "_hi"], "range": {{range}}}""")!).getSprite("test/dot_hi", "_hi", size, isHeight: true);
        // Inside a range the first tag with a picture is taken: _no has no file, so _lo is.
        // Outside it the answer is null, and -1 as the end leaves the range open. With [-2, -1] a
        // height of 50 gives _hi and 30 gives _lo, where the files are 60 and 20 high.
        Assert.Equal(["test/dot_lo", null, "test/dot_lo", "test/dot_hi", "test/dot_lo"],
            [Chosen("[0, 300]", 200), Chosen("[0, 300]", 400), Chosen("[300, -1]", 400), Chosen("[-2, -1]", 50), Chosen("[-2, -1]", 30)]);

        TypeSelect.Singleton.append("settings", Json.ParseMap("""
            {"900": {"name": "enable_auto_resolution", "value": 1}, "901": {"name": "global_resolution_list", "value": "[\"_hi\", \"_lo\"]"},
             "902": {"name": "sprite_resolutions", "value": "[{\"resolutionTags\": [\"_lo\"], \"range\": [0, 100]}]"}}
            """));
        Image image = Scene.Add("image").Add<Image>();
        image.Object.Size = new(300, 300);
        Helpers.SetContent(image, "test/dot_hi");
        // The width stays at 300, outside the rule's range of 0 to 100, so it's the height of 80
        // that brings in the _lo picture after a step.
        image.Object.Size = new(300, 80);
        play.Host.Step();
        Assert.Equal("art/test/dot_lo.svg", image.Picture?.Name);
    }

    [Fact]
    public void Pools_are_filled_up_to_the_limit()
    {
        Design.Table("settings", """{"1": {"name": "pool_max_size", "value": 4}}""");
        MonoPooler.Create("kit/Badge");
        int told = 0;
        // The callback comes once for the whole request, not once per template. Under the limit,
        // three of the ten kit/Ball asked for end up in the pool.
        Helpers.CreatePooledObjects(new Dictionary<string, int> { ["kit/Badge"] = 3, ["kit/Ball"] = 10 }, () => told++);
        host.Run(1);
        Assert.Equal((3, 3, 1), (MonoPooler.PoolSize("kit/Badge"), MonoPooler.PoolSize("kit/Ball"), told));
    }

    /// <summary>
    /// Brackets are optional and missing numbers are 0, so empty text gives zero in each direction.
    /// </summary>
    [Theory]
    [InlineData("(1.5, 2)", 1.5f, 2, 0)]
    [InlineData("-1,2,3.25", -1, 2, 3.25f)]
    [InlineData("", 0, 0, 0)]
    public void Settings_may_be_places_and_colours(string text, float x, float y, float z)
    {
        using var play = new Play(Design.With(("settings", $$"""
            {"id": 900, "name": "place", "value": "{{text}}"}
            {"id": 901, "name": "colour", "value": "#f00"}
            """)));
        Assert.Equal((new(x, y), new(x, y, z)), (Helpers.settingVector2("place"), Helpers.settingVector3(900)));
        // Row 900 holds a place, which is no colour, so it gives white. Row 902 doesn't exist, so
        // the fallback that was passed in is used.
        Assert.Equal((new Color(1, 0, 0), Color.White, Color.Black), (Helpers.settingColor(901), Helpers.settingColor(900), Helpers.settingColor(902, Color.Black)));
    }
}
