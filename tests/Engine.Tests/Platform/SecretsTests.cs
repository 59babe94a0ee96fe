/*
 * Checks that secrets can be read again on the same machine, do not lie on the disk as plain text
 * and survive damaged, blocked or outdated files. A run is one HeadlessHost on the temporary
 * folder, and between runs the tests tamper with secrets.json, machine.key and their copies.
 * Sealed and Written look at the files directly, so they are used after a run has ended or before
 * its changes matter.
 */
using System.Text.Json;

namespace EngineTests;

public sealed class SecretsTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>As it lies in the file.</summary>
    string Sealed(string name) => JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllLines(Path.Combine(folder, "secrets.json"))[1])![name];

    /// <summary>
    /// Joins all files of the folder, so that a plain secret is found wherever it was left.
    /// </summary>
    string Written => string.Concat(Directory.GetFiles(folder).Select(File.ReadAllText));

    [Fact]
    public void Secrets_open_on_their_machine_and_nowhere_else()
    {
        using (new HeadlessHost(folder: folder))
        {
            Secrets.Set(("key", "quokka"), ("other", "axolotl"));
            Secrets.Remove("other");
        }
        using (new HeadlessHost(folder: folder))
        {
            // A sealed text belongs to its name: the one of "key" put under another name must not
            // open.
            Preferences.Set("swapped", Sealed("key"));
            Assert.Equal(("quokka", null, null), (Secrets.Get("key"), Secrets.Get("other"), Secrets.Get("swapped")));
        }
        Assert.DoesNotContain("quokka", Written);
        // The pattern takes the copy as well; if one were left, the key would be restored from it
        // and the secret would still open.
        foreach (string key in Directory.GetFiles(folder, "machine.key*"))
            File.Delete(key);
        using (new HeadlessHost(folder: folder))
            Assert.Null(Secrets.Get("key"));
    }

    /// <summary>One file of each pair may go, and all preferences.</summary>
    [Fact]
    public void Secrets_outlast_damaged_files()
    {
        using (new HeadlessHost(folder: folder))
            Secrets.Set("key", "quokka");
        // One file of a pair is damaged before each run and its twin before the next. That works
        // only if the run in between has repaired the first.
        foreach (string damaged in (string[])["secrets.json", "secrets.json.copy", "machine.key", "machine.key.copy", "secrets.json"])
        {
            foreach (string name in (string[])[damaged, "preferences.json", "preferences.json.copy"])
                File.WriteAllText(Path.Combine(folder, name), "{");
            using (new HeadlessHost(folder: folder))
                Assert.Equal("quokka", Secrets.Get("key"));
        }
    }

    /// <summary>A virus scanner or a backup has them open, longer than anybody waits.</summary>
    [Fact]
    public void Secrets_outlast_files_that_can_not_be_written_yet()
    {
        foreach (string[] held in (string[][])[["secrets.json"], ["secrets.json", "secrets.json.copy"], ["machine.key", "machine.key.copy"]])
        {
            // Differs in each round, so a value left from the round before can not pass for the
            // new one.
            string value = string.Concat(held);
            // Writing goes through the ".new" files, so holding these blocks the write while the
            // files themselves stay readable.
            FileStream[] streams = [.. held.Select(name => new FileStream(Path.Combine(folder, name + ".new"), FileMode.Create, FileAccess.ReadWrite, FileShare.None))];
            // With both key files gone a new key has to be made, which can not be stored at first.
            if (held[0] == "machine.key")
                Array.ForEach(held, name => File.Delete(Path.Combine(folder, name)));
            using (var host = new HeadlessHost(folder: folder))
            {
                Secrets.Set("key", value);
                // When both files of a pair are blocked, they are released before the host is
                // disposed, so the end of the run is the last chance to write. A single blocked
                // file stays blocked, and its copy has to be enough.
                if (held.Length > 1)
                    Array.ForEach(streams, static stream => stream.Dispose());
            }
            Array.ForEach(streams, static stream => stream.Dispose());
            using (new HeadlessHost(folder: folder))
                Assert.Equal(value, Secrets.Get("key"));
        }
    }

    /// <summary>Older versions had them among the preferences, and the oldest as they are.</summary>
    [Fact]
    public void Older_secrets_move_to_their_own_file()
    {
        using (new HeadlessHost(folder: folder))
            Preferences.Set("old", "wombat");
        Assert.Contains("wombat", Written);
        // The first run moves the secret, the second shows that the move was saved.
        for (int run = 0; run < 2; run++)
            using (new HeadlessHost(folder: folder))
                Assert.Equal((true, "wombat", false), (Secrets.Has("old"), Secrets.Get("old"), Preferences.Has("old")));
        Assert.DoesNotContain("wombat", Written);

        // Now the sealed text itself goes among the preferences, under the same name, and has to
        // be moved and opened like a plain one.
        string text = Sealed("old");
        using (new HeadlessHost(folder: folder))
        {
            Secrets.Remove("old");
            Preferences.Set("old", text);
        }
        using (new HeadlessHost(folder: folder))
            Assert.Equal("wombat", Secrets.Get("old"));
    }
}
