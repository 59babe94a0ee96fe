namespace GameTests;

public class SignInTests
{
    [Fact]
    public void A_guest_gets_tables_and_a_record()
    {
        using var play = new Play();
        Assert.StartsWith("Guest ", Game.Me!.name);
        Assert.True(Helpers.settingBool("batch_server_requests"));
    }

    [Fact]
    public void A_guest_whom_the_server_has_lost_begins_anew()
    {
        string folder = Directory.CreateTempSubdirectory("lost").FullName;
        using (new Play(folder: folder)) { }
        Directory.Delete(Path.Combine(folder, "server"), recursive: true);
        using (new Play(folder: folder))
            Assert.StartsWith("Guest ", Game.Me!.name);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void The_whole_start_is_refused_nothing()
    {
        using var play = new Play();
        string player = Game.Me!.id;
        Scene.Load("Game");
        play.Host.Until(() => BootStrap.Complete);
        Assert.Equal(player, Game.Me.id);
        Assert.DoesNotContain(play.Lines, line => line.Contains("refused"));
    }
}
