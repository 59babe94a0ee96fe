/*
 * Plays several starts of the game inside one process: the first claims the user's folder, and
 * later ones hand it their link or take over once it is gone. Claim runs on threads of its own
 * while the test thread keeps stepping the host and asking Called, since a later start waits for
 * that answer. The call travels through a file in the folder, which the second test writes by
 * hand.
 */
namespace EngineTests;

public class OnlyWindowTests
{
    [Fact]
    public void A_second_start_leads_to_the_first_window_until_that_is_gone()
    {
        using var host = new HeadlessHost();
        string folder = UserFolder.Path;
        OnlyWindow first = OnlyWindow.Claim(folder)!;
        Assert.Null(first.Called());

        List<string> calls = [];
        // Holding the first window means that the other start has not come back yet. Null means
        // that its call was taken, a new window that it became the owner.
        OnlyWindow? other = first;
        // The link of 10,000 characters is too long to be passed on, but the call itself still
        // arrives, with an empty link.
        foreach (string link in (string[])["", "game://shop", new('x', 10_000)])
        {
            other = first;
            Start(link);
            Await(() =>
            {
                if (first.Called() is { } call)
                    calls.Add(call);
                return other == null;
            });
        }
        Assert.Equal(["", "game://shop", ""], calls);

        other = first;
        Start();
        // Gives the second start time to place its call and wait, so that the window closes under
        // it.
        Thread.Sleep(100);
        first.Dispose(); // it was closing
        Await(() => other != first);
        Assert.Null(other!.Called());
        other.Dispose();

        void Start(string link = "") => new Thread(() => other = OnlyWindow.Claim(folder, link)).Start();

        void Await(Func<bool> condition)
        {
            for (int i = 0; !condition(); i++, Thread.Sleep(5))
            {
                Assert.True(i < 10_000, "Nobody has answered.");
                host.Step(0.1f);
            }
        }
    }

    [Fact]
    public void A_call_that_can_not_be_read_yet_is_heard_later()
    {
        using var host = new HeadlessHost();
        using OnlyWindow only = OnlyWindow.Claim(UserFolder.Path)!;
        string call = Path.Combine(UserFolder.Path, "window.call");
        File.WriteAllText(call, "game://shop");
        // While the file is locked Called must return null and keep the call for later, neither
        // throwing nor dropping it.
        using (new FileStream(call, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            host.Step(1);
            Assert.Null(only.Called());
        }
        host.Step(1);
        Assert.Equal("game://shop", only.Called());
    }

    [Fact]
    public void No_other_user_of_the_machine_can_look_into_the_players_folder()
    {
        if (OperatingSystem.IsWindows())
            return; // such folders are private there
        using var host = new HeadlessHost();
        Directory.CreateDirectory(UserFolder.Path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute | UnixFileMode.OtherRead | UnixFileMode.OtherExecute);
        // Claim has to narrow a folder that exists already, not just set the rights of one it
        // creates.
        OnlyWindow.Claim(UserFolder.Path)!.Dispose();
        Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute, File.GetUnixFileMode(UserFolder.Path));
    }
}
