/*
 * Checks how templates and pictures get from a content server into the game, by two routes:
 * addressable groups through AddressableLoader, and asset bundles through AssetBundleLoader. A
 * test first writes files with ContentServer, which also holds the running game. For groups it
 * then calls Learn, so that the loader knows them, and Load; for bundles it registers rows with
 * Bundles and asks for them by name, language or stage of the start. Waiting is done by running
 * the host until a condition holds.
 */
namespace GameTests;

public sealed class AssetTests : IDisposable
{
    readonly ContentServer content = new();

    HeadlessHost host => content.Play.Host;

    public void Dispose() => content.Dispose();

    /// <summary>
    /// IsCompleted is also true for a task that failed, so a failure here shows only in the checks
    /// that follow.
    /// </summary>
    void Learn()
    {
        Task learning = AddressableLoader.initializeAddressables();
        host.Until(() => learning.IsCompleted);
    }

    /// <summary>
    /// The waiting happens inside the callback, which is handed the load while it is still under
    /// way.
    /// </summary>
    void Load(params string[] labels) => AddressableLoader.preloadAssets(labels, load => host.Until(() => load.whenDone.IsCompleted));

    /// <summary>
    /// Registers the table with keys "1", "2" and so on by position. A test's fields come after the
    /// defaults, and the later of two equal names counts: "version": 2 in a row replaces the 1
    /// before it.
    /// </summary>
    void Bundles(params string[] rows) => TypeSelect.Singleton.register("asset_bundles", new("asset_bundles",
        rows.Select((row, i) => (Key: $"{i + 1}", Row: Json.ParseMap($$"""{"version": 1, "active": 1, "req_ml": "[]", "sort_order": 0, {{row}}}""")))
            .ToDictionary(static row => row.Key, static row => (object?)row.Row), null));

    [Fact]
    public void A_group_stays_as_long_as_somebody_needs_it()
    {
        content.WriteTemplates("groups", ("party/templates/party/Hat.xml", "hat"), ("beach/templates/beach/Sand.xml", "sand"));
        Learn();
        Assert.False(AddressableLoader.isAddressableAssetPreloaded("addr:party/Hat"));
        // The label "nowhere" has no group and must not keep the others from loading.
        Load("party", "beach", "nowhere");
        // Party is now needed twice and beach once. Unloading both leaves party with one holder
        // and beach with none, so the cleanup drops only beach; the second unload of party lets it
        // go too.
        Load("party");
        Assert.Equal("hat", Helpers.CreateSceneObject("addr:party/Hat")!.Name);

        AddressableLoader.unloadAssets(["party", "beach"]);
        // Unloading only gives up the claim. The group itself stays until the cleanup.
        Assert.True(AddressableLoader.isAddressableAssetPreloaded("addr:beach/Sand"));
        AddressableLoader.cleanupAddressables();
        Assert.Equal((true, false), (AddressableLoader.isAddressableAssetPreloaded("addr:party/Hat"), AddressableLoader.isAddressableAssetPreloaded("addr:beach/Sand")));
        AddressableLoader.unloadAssets(["party"]);
        AddressableLoader.cleanupAddressables();
        Assert.Equal(0, AddressableLoader.GetLoadedObjectCount());
    }

    [Fact]
    public void What_is_not_there_yet_is_loaded_for_whoever_makes_it_and_goes_with_what_was_made()
    {
        content.WriteTemplates("groups", ("party/templates/party/Hat.xml", "hat"));
        Learn();
        SceneObject? hat = null;
        Helpers.CreateSceneObject("addr:party/Hat", made => hat = made, Scene.Root);
        // Nothing has loaded the group yet, so the object can't be there at once; it comes through
        // the callback.
        Assert.Null(hat);
        host.Until(() => hat != null);
        AddressableLoader.cleanupAddressables();
        // Nobody called Load, so it is the living hat that keeps its group through the cleanup.
        Assert.Equal(1, AddressableLoader.GetLoadedObjectCount());
        hat!.Destroy();
        // The step lets the destruction take effect before the cleanup looks for what is still in
        // use.
        host.Step();
        AddressableLoader.cleanupAddressables();
        Assert.Equal(0, AddressableLoader.GetLoadedObjectCount());
    }

    [Fact]
    public void Without_the_server_groups_come_from_the_last_time()
    {
        content.WriteTemplates("groups", ("party/templates/party/Hat.xml", "hat"));
        Learn();
        Load("party");
        // Emptied from memory first, so that after the server stops both the list and the group
        // can come only from what was stored.
        AddressableLoader.unloadAssets(["party"]);
        AddressableLoader.cleanupAddressables();
        content.Play.StopServer();
        Learn();
        Load("party");
        Assert.True(AddressableLoader.isAddressableAssetPreloaded("addr:party/Hat"));
    }

    [Fact]
    public void A_bundle_that_arrives_damaged_is_refused_and_fetched_again_by_the_next_who_asks()
    {
        content.WriteTemplates("hats/1/Android", ("templates/Hat.xml", "hat"), ("templates/Cap.xml", "cap"));
        Bundles("\"name\": \"hats\", \"loading\": \"Lazy\"");
        string file = content.PathOf("hats/1/Android/templates/Hat.xml"), whole = File.ReadAllText(file);
        // The listing is made from the whole files, and only afterwards is Hat.xml cut by nine
        // characters, so the file no longer matches its line.
        content.Write("hats/1/Android/hats", string.Join('\n', new[] { "Cap", "Hat" }.Select(name =>
            ContentServer.Line($"templates/{name}.xml", File.ReadAllBytes(content.PathOf($"hats/1/Android/templates/{name}.xml"))))));
        File.WriteAllText(file, whole[..^9]);
        List<string> told = [];
        AssetBundleLoader.LoadAssetBundle("hats", () => told.Add("loaded"), () => told.Add("failed"));
        host.Until(() => told.Count == 1);
        File.WriteAllText(file, whole);
        AssetBundleLoader.LoadAssetBundle("hats", () => told.Add("loaded"), () => told.Add("failed"));
        // Asked while the bundle is already being fetched: both callers must be answered, in the
        // order they asked.
        AssetBundleLoader.LoadAssetBundle("hats", () => told.Add("loaded too"));
        host.Until(() => told.Count == 3);
        Assert.Equal(["failed", "loaded", "loaded too"], told);
        Assert.Equal("hat", Helpers.CreateSceneObject("""["hats", "Hat"]""")!.Name);
    }

    [Fact]
    public void A_skin_has_pictures_of_its_own()
    {
        foreach (string name in (string[])["Logo/logo", "picture/beach"])
            content.Write($"hats/1/Android/art/{name}.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='9' height='9'><path d='M0 0H9V9z'/></svg>");
        Bundles("\"name\": \"hats\", \"loading\": \"Lazy\"");
        // The skin is named in the settings before its bundle is there. The logo changes only once
        // the bundle has loaded, so the usual one is read first.
        TypeSelect.Singleton.append("settings", Json.ParseMap("""{"990": {"name": "active_skin", "value": "hats"} }"""));
        string Shown() => Template.Create("kit/Logo", Scene.Root).Get<Image>()!.Picture!.Name;
        string usual = Shown();
        content.Play.Ask(static done => AssetBundleLoader.LoadAssetBundle("hats", done));
        Assert.Equal(("art/kit/logo.svg", "art/Logo/logo.svg"), (usual, Shown()));

        SceneObject place = Template.Create("kit/Scenery", Scene.Root);
        // The skin brings a picture for beach but none for jungle, which therefore falls back to
        // the game's own.
        foreach ((string name, string expected) in (ReadOnlySpan<(string, string)>)[("beach", "art/picture/beach.svg"), ("jungle", "art/background/jungle.svg")])
        {
            place.Get<Scenery>()!.Show($"background/{name}");
            host.Step();
            Assert.Equal(expected, place.Find("picture")!.Get<Image>()!.Picture!.Name);
        }
    }

    [Fact]
    public void A_bundle_is_kept_until_its_version_changes()
    {
        content.WriteTemplates("hats/1/Android", ("templates/Hat.xml", "old"));
        content.WriteTemplates("hats/2/Android", ("templates/Hat.xml", "new"));
        string Made(int version)
        {
            // A restart empties the memory, so what is made afterwards comes from the kept copy or
            // from the server. The rows are registered again after it, now with the version asked
            // for.
            content.Restart();
            Bundles($"\"name\": \"hats\", \"loading\": \"Language\", \"lang\": \"en\", \"version\": {version}");
            content.Play.Ask(static done => AssetBundleLoader.LoadForLanguage("en", done));
            return Helpers.CreateSceneObject("Hat")!.Name;
        }
        Assert.Equal("old", Made(1));
        // If version 1 were fetched again, this text would break the template. Version 2 has a
        // folder of its own and is fetched as new.
        File.WriteAllText(content.PathOf("hats/1/Android/templates/Hat.xml"), "what the server has now doesn't matter");
        Assert.Equal("old", Made(1));
        Assert.Equal("new", Made(2));
    }

    [Theory]
    [InlineData("../templates/Hat.xml")]
    [InlineData("/templates/Hat.xml")]
    [InlineData("templates/../../Hat.xml")]
    [InlineData("templates\\\\..\\\\Hat.xml")]
    public void A_file_outside_its_folder_is_refused(string name)
    {
        content.WriteTemplates("hats/1/Android", ("templates/Hat.xml", "hat"));
        content.Write("hats/1/Android/hats", ContentServer.Line(name, File.ReadAllBytes(content.PathOf("hats/1/Android/templates/Hat.xml"))));
        // The first bundle has a bad file name in its listing, the second a bad name of its own.
        Bundles("\"name\": \"hats\", \"loading\": \"Lazy\"", "\"name\": \"../hats\", \"loading\": \"Lazy\"");
        // Ask waits for done, so the loader has to answer even when it refuses a bundle and was
        // given no callback for failure.
        content.Play.Ask(static done => AssetBundleLoader.LoadAssetBundle("hats", done));
        content.Play.Ask(static done => AssetBundleLoader.LoadAssetBundle("../hats", done));
        Assert.Equal(0, AssetBundleLoader.bundlesLoaded());
        // This folder lies where "../hats" could lead, and removing a bundle by that name must
        // leave it alone.
        string other = Directory.CreateDirectory(Path.Combine(UserFolder.Path, "content", "hats")).FullName;
        AssetBundleLoader.RemoveBundle("../hats");
        Assert.True(Directory.Exists(other));
    }

    [Fact]
    public void The_start_loads_its_bundles_in_order_and_a_locked_one_as_soon_as_it_is_open()
    {
        foreach (string name in new[] { "one", "two", "last", "locked" })
            content.WriteTemplates($"{name}/1/Android", ($"templates/{name}.xml", name));
        Game.Me!.personal["medals"] = 0;
        // A sort_order of 0, the default, comes after the numbered ones: one has 1, two has 2, and
        // last has 0. The inactive row is left out, and the locked one waits because 0 medals are
        // fewer than 1.
        Bundles("\"name\": \"last\", \"loading\": \"Bootstrap\"", "\"name\": \"two\", \"loading\": \"Bootstrap\", \"sort_order\": 2",
            "\"name\": \"one\", \"loading\": \"Bootstrap\", \"sort_order\": 1", "\"name\": \"off\", \"loading\": \"Bootstrap\", \"active\": 0",
            """ "name": "locked", "loading": "Background", "req_ml": [{"type": "cell", "rowSet": "personal", "rowKey": "", "column": "medals", "operator": ">=", "target": 1}] """);
        List<string> told = [];
        AssetBundleLoader.OnBundleDownloadStarted += told.Add;
        content.Play.Ask(static done => AssetBundleLoader.LoadForBootstrap(done));
        // Leaves time for the locked bundle to start wrongly, which would show as a fourth name.
        host.Run(0.2f);
        Assert.Equal(["one", "two", "last"], told);
        Game.Me.personal["medals"] = 1;
        // Nothing asks for the bundle again: the changed medals alone must set off its loading.
        host.Until(static () => AssetBundleLoader.BundleExists("locked"));
    }
}
