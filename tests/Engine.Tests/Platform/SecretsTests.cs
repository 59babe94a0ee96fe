namespace EngineTests;

public sealed class SecretsTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    string Preferred => File.ReadAllText(Path.Combine(folder, "preferences.json"));

    /// <summary>One that an older version has left open is sealed when it is read.</summary>
    [Fact]
    public void Secrets_open_on_their_machine_and_nowhere_else()
    {
        using (new HeadlessHost(folder: folder))
        {
            Secrets.Set("key", "quokka");
            Preferences.Set("old", "wombat");
            Preferences.Set("swapped", Preferences.Get("key", ""));
        }
        Assert.DoesNotContain("quokka", Preferred);
        File.Delete(Path.Combine(folder, "machine.key")); // there is a copy
        using (new HeadlessHost(folder: folder))
        {
            Assert.Equal(("quokka", "wombat", null, null), (Secrets.Get("key"), Secrets.Get("old"), Secrets.Get("swapped"), Secrets.Get("none")));
            Assert.Equal("wombat", Secrets.Get("old"));
        }
        Assert.DoesNotContain("wombat", Preferred);
        foreach (string file in Directory.GetFiles(folder, "machine.key*"))
            File.Delete(file);
        using (new HeadlessHost(folder: folder))
            Assert.Null(Secrets.Get("key"));
    }
}
