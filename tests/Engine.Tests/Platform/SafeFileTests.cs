/*
 * Checks how SafeFile writes and reads files in the user's folder. Sealed files reveal any change
 * to their bytes and are then moved aside, while plain ones have to cope with other programs
 * holding them open and with the remains of a write that was cut short.
 */
using System.Text;

namespace EngineTests;

public class SafeFileTests
{
    [Fact]
    public void Any_damage_to_a_sealed_file_is_noticed_and_the_file_kept_aside()
    {
        using var host = new HeadlessHost();
        string path = Path.Combine(UserFolder.Path, "deep", "score.txt");
        string? Read() => SafeFile.ReadSealed(path, Encoding.UTF8.GetString);
        Assert.Null(Read());
        SafeFile.WriteSealed(path, "level 12"u8);
        Assert.Equal("level 12", Read());

        byte[] good = File.ReadAllBytes(path);
        void Try(byte[] damaged)
        {
            File.WriteAllBytes(path, damaged);
            // Reading is what moves the file aside, so it has to come before the two checks below.
            // A later damaged file replaces the earlier one there.
            Assert.Null(Read());
            Assert.False(File.Exists(path));
            Assert.Equal(damaged, File.ReadAllBytes(path + ".damaged"));
        }
        // Tries one flipped bit in every byte and every shorter length, down to an empty file.
        for (int i = 0; i < good.Length; i++)
        {
            byte[] flipped = [.. good];
            flipped[i] ^= 1;
            Try(flipped);
            Try(good[..i]);
        }
        Try([.. good, (byte)' ']);

        SafeFile.WriteSealed(path, "level 13"u8);
        Assert.Equal("level 13", Read());
    }

    [Fact]
    public void Whoever_looks_into_a_file_for_a_moment_is_waited_for()
    {
        using var host = new HeadlessHost();
        string path = Path.Combine(UserFolder.Path, "score.txt");
        SafeFile.Write(path, "old"u8);
        foreach (string file in (string[])[path + ".new", path])
        {
            // OpenOrCreate because the ".new" file need not exist yet, while the real one must
            // keep its content.
            FileStream held = new(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            using Timer release = new(_ => held.Dispose(), null, 100, Timeout.Infinite);
            // While the ".new" file is held the write has to wait. In the second pass the file
            // itself is held, and reading alone has to wait until the timer lets go after 100
            // milliseconds.
            if (file != path)
                SafeFile.Write(path, "new"u8);
            Assert.Equal("new", SafeFile.Read(path, Encoding.UTF8.GetString));
        }
    }

    [Fact]
    public void What_was_left_of_an_unfinished_write_does_no_harm()
    {
        using var host = new HeadlessHost();
        string path = Path.Combine(UserFolder.Path, "score.txt");
        SafeFile.Write(path, "old"u8);
        // Read must take the finished file and not this remainder, and the next write must replace
        // it.
        File.WriteAllText(path + ".new", "half of someth");
        Assert.Equal("old", SafeFile.Read(path, Encoding.UTF8.GetString));
        SafeFile.Write(path, "new"u8);
        Assert.Equal("new", SafeFile.Read(path, Encoding.UTF8.GetString));
    }
}
