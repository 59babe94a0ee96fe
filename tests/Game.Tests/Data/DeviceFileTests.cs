/*
 * Runs the game several times on one temporary folder and checks which currency rows survive from
 * run to run. Each call of `Play` starts a new host there, signs in to the device and hands over
 * the currencies, so whatever a later run sees has come from the files. The folder is deleted
 * after the test.
 */
namespace GameTests;

/// <summary>What the device keeps of a player, from one start of the game to the next.</summary>
public sealed class DeviceFileTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>One run of the game, signed in to the device.</summary>
    void Play(Action<HeadlessHost, VexmorRowSet> play)
    {
        using HeadlessHost host = new(folder: folder);
        AllFeatures.Begin();
        VexmorAuthorityDevice.Singleton.addDef("user", Json.ParseMap("""{"users": [], "currencies": ["type"]}""")!);
        VexmorAuthorityDevice.Singleton.authenticate([], _ => Game.DeviceMe = VexmorAuthorityDevice.Singleton.me);
        // The callback has to have run when `authenticate` returns, because `Game.DeviceMe` is
        // used here at once.
        play(host, Game.DeviceMe!.getRowSet("currencies"));
    }

    [Fact]
    public void Changes_are_written_two_minutes_later_and_on_leaving()
    {
        string file = "";
        Play((host, currencies) =>
        {
            file = currencies.deviceAuthorityInternalFileName;
            currencies.getOrCreate(1)["amount"] = 5;
            host.Run(119);
            Assert.False(File.Exists(file));
            host.Run(2);
            Assert.True(File.Exists(file));
            currencies.getOrCreate(2)["amount"] = 6;
            Vexmor.onAppPause();
            // The sequence stands at 2 after the timed write and the one on pausing.
            Assert.Equal(2, Game.DeviceMe!.getInt("cloud_save_sequence"));
        });
        Play((_, currencies) => Assert.Equal([5, 6], currencies.Select(row => row.getInt("amount"))));

        // Editing the file by hand makes the next run refuse it: that run starts without rows and
        // keeps the file under another name.
        File.WriteAllText(file, File.ReadAllText(file).Replace("5", "9"));
        Play((_, currencies) =>
        {
            Assert.Empty(currencies);
            Assert.True(File.Exists($"{file}.damaged"));
            currencies.getOrCreate(1)["amount"] = 7;
            Vexmor.onAppQuit();
        });
        Play((_, currencies) => Assert.Equal(7, Assert.Single(currencies).getInt("amount")));
    }
}
