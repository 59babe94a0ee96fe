namespace EngineTests;

public class OnlyWindowTests
{
    [Fact]
    public void A_second_start_leads_to_the_first_window_until_that_is_gone()
    {
        using var host = new HeadlessHost();
        string folder = UserFolder.Path;
        OnlyWindow first = OnlyWindow.Claim(folder)!;
        Assert.False(first.IsCalled());

        int calls = 0;
        OnlyWindow? other = first;
        Start();
        Await(() => (calls += first.IsCalled() ? 1 : 0) > 0 && other == null);
        Assert.Equal(1, calls);

        other = first;
        Start();
        Thread.Sleep(100);
        first.Dispose(); // it was closing
        Await(() => other != first);
        Assert.False(other!.IsCalled());
        other.Dispose();

        void Start() => new Thread(() => other = OnlyWindow.Claim(folder)).Start();

        void Await(Func<bool> condition)
        {
            for (int i = 0; !condition(); i++, Thread.Sleep(5))
            {
                Assert.True(i < 1000, "Nobody has answered.");
                host.Step(0.1f);
            }
        }
    }

    [Fact]
    public void No_other_user_of_the_machine_can_look_into_the_players_folder()
    {
        if (OperatingSystem.IsWindows())
            return; // such folders are private there
        using var host = new HeadlessHost();
        Directory.CreateDirectory(UserFolder.Path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute | UnixFileMode.OtherRead | UnixFileMode.OtherExecute);
        OnlyWindow.Claim(UserFolder.Path)!.Dispose();
        Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute, File.GetUnixFileMode(UserFolder.Path));
    }
}
