/*
 * Checks that preferences survive from one run to the next. Each HeadlessHost on the same folder
 * stands for one run of the game, and disposing it is the end of that run, by which time its
 * changes have to be on the disk. Each test has a temporary folder of its own, deleted in Dispose.
 */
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
            // A value of another type counts as missing: the text is not converted, and the
            // fallback is returned.
            Assert.Equal(7, Preferences.Get("name", 7));
        }
    }

    [Fact]
    public void Either_file_may_be_damaged_or_gone_but_not_both()
    {
        string file = Path.Combine(folder, "preferences.json"), copy = file + ".copy";
        using (var host = new HeadlessHost(folder: folder))
        {
            Preferences.Set("key", 1);
            host.Run(2);
            // The write may finish a little after the frames that caused it, so the test waits for
            // the file instead of expecting it at once.
            Assert.True(SpinWait.SpinUntil(() => File.Exists(copy), 60_000), "A change is not on the disk soon after it.");
        }
        // The first file comes up twice on purpose: it was deleted in the first pass, so reading
        // it in the third works only if a run in between has restored it from the copy.
        foreach (string one in (string[])[file, copy, file])
        {
            byte[] damaged = File.ReadAllBytes(one);
            damaged[^3] ^= 1;
            File.WriteAllBytes(one, damaged);
            using (new HeadlessHost(folder: folder))
                Assert.Equal(1, Preferences.Get("key", 0));
            File.Delete(one);
            using (new HeadlessHost(folder: folder))
                Assert.Equal(1, Preferences.Get("key", 0));
        }
        File.WriteAllText(file, "{");
        File.WriteAllText(copy, "{");
        // With both gone the run still starts, and the fallback is returned.
        using (new HeadlessHost(folder: folder))
            Assert.Equal(0, Preferences.Get("key", 0));
    }
}
