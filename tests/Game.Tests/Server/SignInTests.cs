/*
 * Runs whole games through Play and checks which player stands in Game.Me after a sign-in under
 * changed conditions: a server without the player's data, a deleted account, another server, a
 * wrong key. The SignIn helper repeats only the authentication inside a running game, while
 * loading the "Game" scene goes through the entire start, which has ended once BootStrap.Complete
 * is true. Most tests note the player's id first and compare it afterwards.
 */
namespace GameTests;

public class SignInTests
{
    [Fact]
    public void A_guest_gets_tables_and_a_record()
    {
        using var play = new Play();
        Assert.StartsWith("Guest ", Game.Me!.name);
        Assert.True(Helpers.settingBool("batch_server_requests"));
        Assert.InRange(Game.Me.personal.getInt("creation_time"), ServerTime.Now - 5, ServerTime.Now);
    }

    /// <summary>Whose data are there: the player's own, those of another folder, and so on.</summary>
    [Fact]
    public void A_guest_whom_the_server_does_not_know_begins_anew_and_keeps_both_players()
    {
        string folder = Directory.CreateTempSubdirectory("lost").FullName, server = Path.Combine(folder, "server");
        // The player's folder stays while the server's data are swapped. Rounds one and two find
        // no data, so a new guest is made and named; rounds three and four must find that guest
        // again, with a session already counted, and skip the naming.
        Assert.Equal("Guest 1, Guest 2, Guest 1, Guest 2", string.Join(", ", new[] { 1, 2, 1, 2 }.Select(data =>
        {
            if (Directory.Exists(server + data))
                Directory.Move(server + data, server);
            using (var play = new Play(options => options with { Seed = data }, folder))
                if (Game.Me!.getRowSet("stats").getOrCreate("sessions").getInt("c") == 0)
                {
                    play.Ask(done => _ = new ServerBase.LogSession(0, _ => done()));
                    play.Ask(done => _ = new ServerBase.SetName($"Guest {data}", 0, _ => done()));
                }
            string name = Game.Me!.name;
            // Moved only after the using block has disposed of the game that worked in this
            // folder.
            Directory.Move(server, server + data);
            return name;
        })));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_player_whose_account_is_gone_begins_as_a_new_guest()
    {
        using var play = new Play();
        string player = Game.Me!.id;
        play.Ask(done => _ = new ServerBase.DeleteAccount(_ => done()));
        SignIn(play);
        Assert.NotEqual(player, Game.Me.id);
        string next = Game.Me.id;
        // A second sign-in shows that the new guest's key was kept, so no further guest is made.
        SignIn(play);
        Assert.Equal(next, Game.Me.id);
    }

    [Fact]
    public void A_visit_to_another_server_costs_no_account()
    {
        using var play = new Play();
        string player = Game.Me!.id;
        Config.Visits = "example.org:8420";
        SignIn(play);
        Assert.NotEqual(player, Game.Me.id);
        Config.Visits = "";
        SignIn(play);
        Assert.Equal(player, Game.Me.id);
    }

    [Fact]
    public void A_wrong_key_is_told_and_may_be_tried_again()
    {
        using var play = new Play();
        string player = Game.Me!.id, key = Secrets.Get("guestAuthKey")!;
        Secrets.Set("guestAuthKey", "0");
        Scene.Load("Game");
        play.Host.Until(() => MonoModal.OpenModals.Any(modal => modal is ModalMessage));
        // Gives the start time to go on wrongly behind the message before the check that it
        // hasn't.
        play.Host.Run(1);
        Assert.False(BootStrap.Complete);
        // The right key has to be back before Escape closes the message and the start tries again.
        Secrets.Set("guestAuthKey", key);
        play.Host.Press(Key.Escape);
        play.Host.Until(() => BootStrap.Complete);
        Assert.Equal(player, Game.Me.id);
    }

    static void SignIn(Play play) => play.Ask(done => VexmorAuthorityServer.Singleton.authenticate(session =>
    {
        Game.Me = VexmorAuthorityServer.Singleton.get<User>(session.userId);
        done();
    }, null));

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
