namespace EngineTests;

public sealed class PreferencesTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Values_of_every_type_are_there_in_the_next_run()
    {
        using (new HeadlessHost(folder: folder))
        {
            Preferences.Set("mute", 1);
            Preferences.Set("volume", 0.25f);
            Preferences.Set("name", "Ünal \"77\"");
            Preferences.Set("gone", true);
            Preferences.Remove("gone");
        }
        using (new HeadlessHost(folder: folder))
        {
            Assert.Equal(1, Preferences.Get("mute", 0));
            Assert.Equal(0.25f, Preferences.Get("volume", 1f));
            Assert.Equal("Ünal \"77\"", Preferences.Get("name", ""));
            Assert.False(Preferences.Has("gone"));
            Assert.Equal(7, Preferences.Get("name", 7));
        }
    }

    [Fact]
    public void A_change_is_on_disk_soon_after_it_and_a_damaged_file_is_begun_anew()
    {
        string file = Path.Combine(folder, "preferences.json");
        using (var host = new HeadlessHost(folder: folder))
        {
            Preferences.Set("mute", 1);
            host.Run(2);
            Assert.True(SpinWait.SpinUntil(() => File.Exists(file), 5000));
        }
        File.WriteAllText(file, "{");
        using (new HeadlessHost(folder: folder))
            Assert.Equal(0, Preferences.Get("mute", 0));
    }
}
