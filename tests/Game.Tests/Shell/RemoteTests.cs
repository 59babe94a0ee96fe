/*
 * Checks how pictures and sounds are fetched from a server and kept in memory and on disk. Tests
 * write files to ContentServer, load them by address and recognise a picture by its width. The set
 * counter rises when an image has been set, and Show waits for that; stopping the server shows
 * what comes from a cache.
 */
namespace GameTests;

public sealed class RemoteTests : IDisposable
{
    readonly ContentServer content = new();
    readonly Image image = Scene.Add("image").Add<Image>();
    int set;

    public void Dispose() => content.Dispose();

    HeadlessHost host => content.Play.Host;

    /// <summary>Puts a picture of that width on the server.</summary>
    string Picture(string name, int width)
    {
        content.Write(name, $"<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 {width} 10'><path d='M0 0h9v9z'/></svg>");
        return $"{Config.ContentServer}/{name}";
    }

    void Show(string url, bool disk = false, int ttl = 60)
    {
        // Remembering the count first lets this work whether the callback runs inside LoadImage or
        // during later steps.
        int before = set;
        RemoteImageLoader.LoadImage(image, url, () => set++, disk, ttl);
        host.Until(() => set > before, 5);
    }

    float Width => image.Picture!.Size.X;

    [Fact]
    public void One_download_serves_all_who_wait_and_the_last_wish_counts()
    {
        string first = Picture("first", 10), second = Picture("second", 20);
        Image other = Scene.Add("other").Add<Image>();
        RemoteImageLoader.LoadImage(image, first, () => set++);
        RemoteImageLoader.LoadImage(other, first, () => set++);
        RemoteImageLoader.LoadImage(image, second, () => set++);
        // Three requests give two callbacks: the second wish of image replaces its first, whose
        // callback is dropped. The further half second would reveal a late third one.
        host.Until(() => set == 2, 5);
        host.Run(0.5f);
        Assert.Equal((20, 10, 2), (Width, other.Picture!.Size.X, set));

        content.Play.StopServer();
        RemoteImageLoader.LoadImage(image, first, () => set++);
        // The picture is still in memory, so it is set within the call although the server is
        // stopped.
        Assert.Equal((10, 3), (Width, set));
    }

    [Fact]
    public void A_picture_that_failed_is_fetched_by_the_next_who_asks()
    {
        string url = $"{Config.ContentServer}/late";
        RemoteImageLoader.LoadImage(image, url, () => set++);
        host.Run(1);
        Assert.Equal(0, set);
        Picture("late", 30);
        Show(url);
        Assert.Equal(30, Width);
    }

    [Fact]
    public void A_copy_is_used_while_it_is_young_and_whole()
    {
        string url = Picture("kept", 10);
        float Again()
        {
            // Emptying the memory entry forces the next load to look at the disk copy.
            RemoteImageLoader.SpriteCache.Remove(url);
            Show(url, disk: true);
            return Width;
        }
        Again();
        Picture("kept", 20);
        Assert.Equal(10, Again());
        // 60 seconds is the default ttl of Show, so the copy is now too old and the picture of
        // width 20 is fetched.
        content.Play.Time.Advance(TimeSpan.FromSeconds(60));
        Assert.Equal(20, Again());

        Picture("kept", 30);
        string copy = Directory.GetFiles(Path.Combine(UserFolder.Path, "imageCache"))[0];
        File.WriteAllText(copy, "damaged");
        Assert.Equal(30, Again());

        content.Play.StopServer();
        image.Picture = null;
        Assert.True(RemoteImageLoader.LoadFromDisk(image, url, -1));
        Assert.Equal(30, Width);
        RemoteImageLoader.clearCachedImage(url);
        Assert.False(RemoteImageLoader.LoadFromDisk(image, url, -1));
    }

    [Fact]
    public void Only_the_pictures_used_last_are_kept_in_memory()
    {
        var cache = new LRUSpriteCache(2);
        // a and b fill both places, the second a is found and becomes the most recent, so c pushes
        // out b.
        foreach (string name in new[] { "a", "b", "a", "c" })
            if (cache.Get(name) == null)
                cache.Put(name, Engine.Picture.Placeholder);
        Assert.Equal([true, false, true], new[] { "a", "b", "c" }.Select(name => cache.Get(name) != null));
    }

    [Fact]
    public void Sounds_come_from_addresses_settings_and_the_games_server()
    {
        string file = Directory.GetFiles(Path.Combine(Assets.Root, "sounds"), "*.ogg", SearchOption.AllDirectories).Order(StringComparer.Ordinal).First();
        File.Copy(file, content.PathOf("song"));
        TypeSelect.Singleton.register("settings", new("settings", new() { ["12"] = new Map { ["name"] = "song", ["value"] = $"{Config.ContentServer}/song" } }, null));
        List<Sound> heard = [];
        RemoteAudioLoader.LoadClip(heard.Add, "12", diskCache: true);
        RemoteAudioLoader.LoadClip(heard.Add, $"{Config.ContentServer}/song");
        host.Until(() => heard.Count == 2, 5);
        // The setting 12 holds the same address as the second call, so both share one Sound.
        Assert.Same(heard[0], heard[1]);
        RemoteAudioLoader.LoadClip(heard.Add, "content/song");
        host.Until(() => heard.Count == 3, 5);
        Assert.True(heard[0].Length > 0);
    }
}
