/*
 * Plays account deletion through against a running server and checks both what vanishes and what
 * survives. The longest test lets two players leave traces in each other's data, deletes one of
 * them through the window, looks at what the other still sees, and then searches the raw files in
 * the data folder. The rest cover namesakes in the chat, a lost reply and a deletion that couldn't
 * be stored, partly on a server world without a game. Tests that need files share one temporary
 * folder, new for each test.
 */
using System.Text;

namespace GameTests;

/// <summary>What is left of a player whose account is deleted.</summary>
public sealed class DeletionTests : IDisposable
{
    /// <summary>
    /// Rare enough that a plain search through the stored files finds it only where this player's
    /// data was left.
    /// </summary>
    const string Name = "Zanzibarbara";

    /// <summary>Everything that others can read of them, or in their hand.</summary>
    static readonly string[] _words = [Name, "quokka", "wombat", "axolotl", "capybara"];

    /// <summary>
    /// xunit makes a new instance for each test, so none finds the files of another.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("deletion").FullName;

    /// <summary>
    /// Comes after the test method, whose using blocks have by then disposed of the server that had
    /// this folder.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);

    static void Begin(Play play)
    {
        SocketManager.StartSingleton();
        Give.Cell(play, "payouts_milestones", 1, "claims", 6);
        play.Ask(static done => _ = new ServerBase.ExchangesComplete(14, 16, false, after: _ => done()));
        // Set last, so that the count starts from 5 whatever the exchange has changed before.
        Give.Cell(play, "teams_collection_symbols", 1, "amount", 5);
    }

    /// <summary>What players say in the chat that is open.</summary>
    static string[] Read() => [.. SharedChatContainer.Instance.Object.GetAllBelow<VuzavoviChatMessage>()
        .Select(static line => line.Object.Find("user")!).Where(static said => said.IsLive).Select(static said => said.Find("bubble/text")!.Get<Text>()!.Value)];

    [Fact]
    public void Nothing_of_a_deleted_player_stays_but_what_they_gave_away()
    {
        string id;
        // The files are searched only after this block has disposed of the play; the id is
        // declared outside because the search needs it.
        using (Play play = new(Give.Allow(), folder))
        {
            play.MakeLayers();
            using var ben = new Neighbour(play);
            Begin(play);
            ben.Do(static ben => Begin(ben));
            // Game.Me is another player inside ben's calls, so both ids are taken now and handed
            // over as arguments, which static lambdas need anyway.
            id = Game.Me!.id;
            string him = ben.Get(static _ => Game.Me!.id);

            play.Ask(done => _ = new ServerBase.ReferralsAttribution(him, _ => done()));
            ben.Do(static (ben, ann) => ben.Ask(done => _ = new ServerBase.ReferralsAttribution(ann, _ => done())), id);
            // Shows that ann's id really got into ben's data; otherwise its absence at the end
            // would prove nothing.
            Assert.Equal(id, ben.Get(static _ => Game.Me!.personal.getString("referred_by")));
            // Each word goes to a place of its own, so a failure tells what was left: the name,
            // quokka in the note to support, wombat in a message by ann, axolotl in one to ann,
            // capybara in the team's chat.
            play.Ask(static done => _ = new ServerBase.SetName(Name, 2, _ => done()));
            play.Ask(static done => _ = new ServerBase.SupportSendEmail("", "note", "I like the quokka", "", _ => done()));
            play.Ask(static done => _ = new ServerBase.AlliancesCreate("Night Shift", 0, "Hello!", "", 3, 1, _ => done(), false));
            int team = Game.Me.getInt("alliance");
            ben.Do(static (ben, team) => ben.Ask(done => _ = new ServerBase.AlliancesJoin(team, "", _ => done())), team);
            play.Ask(done => _ = new ServerBase.FriendsListAsk(him, _ => done()));
            ben.Do(static (ben, ann) => ben.Ask(done => _ = new ServerBase.FriendsListReply(ann, 1, _ => done())), id);
            play.Ask(done => _ = new ServerBase.MessagesCompose(him, "wombat", 0, _ => done()));
            ben.Do(static (ben, ann) => ben.Ask(done => _ = new ServerBase.MessagesCompose(ann, "axolotl", 0, _ => done())), id);
            play.Ask(done => _ = new Server.TeamsCollectionSendSymbol(him, 1, 0, 0, after: _ => done()));
            // The team's room appears some time after the team is made, so sending has to wait for
            // it.
            play.Await(static () => SocketManager.ChatRooms.Values.Any(static room => room.name.StartsWith("team/")));
            SocketManager.ChatRooms.Values.Single(static room => room.name.StartsWith("team/")).send("capybara");
            play.Await(static () => SocketManager.ChatRooms.Values.Any(static room => room.buffer.Any(static line => line.message == "capybara")));

            // Ben has the line on screen before the deletion, so what is tested later is that it
            // goes from a chat that is already open.
            ben.Do(static ben =>
            {
                SharedChatContainer.Instance.openChat(Constants.Chat.Rooms.Team);
                ben.Await(static () => Read().Contains("capybara"));
            });

            // Calls the last step directly; SettingsTests taps through the questions before it.
            ModalDeleteAccount.Make();
            var window = (ModalDeleteAccount)MonoModal.OpenModals[^1];
            window.tapLastChance();
            play.Host.Until(() => window.Object.Find("panel/paper/StateFinal")!.IsLive);
            Assert.False(AuthenticationDeviceID.Connected);
            ben.Do(static (ben, ann) =>
            {
                ben.Await(static () => Read().Length == 0);
                ModalConversation.Make(VexmorAuthorityServer.Singleton.get<User>(ann)!);
                ben.Host.Run(2);
                // Trying to talk to a deleted player ends with a message as the only open window,
                // not with a conversation.
                Assert.IsType<ModalMessage>(Assert.Single(MonoModal.OpenModals));
            }, id);
            // Ben's game asks the server for its alliance again before the members are counted: of
            // two, one is left.
            ben.Do(static ben => ben.Ask(static done => _ = new ServerBase.AlliancesSync(_ => done())));
            Assert.Equal(1, ben.Get(static _ => Game.Me!.alliance!.getRowSet("members").Count()));
            ben.Do(static ben => ben.Ask(static done => _ = new ServerBase.MessagesSync(_ => done(), 0, false)));
            ben.Do(static ben => ben.Ask(static done => _ = new ServerBase.MessagesOpenAttachment(-1, null, _ => done())));
            // The 5 comes from Begin and the 1 is the symbol that ann sent: a gift outlives its
            // giver.
            Assert.Equal(5 + 2 + 1, ben.Get(static _ => Game.Me!.getRowSet("teams_collection_symbols").get(1)!.getInt("amount"))); // two are the game's own gift
        }
        foreach (string file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
        {
            // Latin1 turns each byte into one character, so binary files decode without loss. The
            // words must stay plain ASCII, since other letters may be stored as several bytes and
            // wouldn't match.
            string content = Encoding.Latin1.GetString(File.ReadAllBytes(file));
            Assert.All([id, .. _words], word => Assert.False(content.Contains(word), $"{Path.GetFileName(file)} has '{word}'"));
        }
    }

    [Fact]
    public void What_the_chat_tells_of_others_of_the_same_name_stays()
    {
        using GameServer.World world = new(new() { DataFolder = folder });
        // Both lines carry the same name and differ only by player, so forgetting by name would
        // take both.
        foreach (string player in (string[])["1000", "2000"])
            world.Chat.Rooms.Announce(Constants.Chat.Rooms.Team, "7", "{0} has come.", player, words: [Name]);
        world.Chat.Forget("1000");
        // Both lines left would give "1000,2000", and none left would give null.
        Assert.Equal("2000", world.Database.Value("select group_concat(json_extract(line, '$.user_id')) from chat"));
    }

    /// <summary>A deletion whose reply was lost is asked for again.</summary>
    [Fact]
    public void What_comes_with_a_deletion_or_after_it_changes_nothing()
    {
        bool lost = false;
        using Play play = new(options => options with { AlterReply = (command, reply) => command == "DeleteAccount" && !lost && (lost = true) ? null : reply });
        int code = 0;
        play.Ask(done => _ = new ServerBase.DeleteAccount(reply =>
        {
            code = reply.code;
            done();
        }));
        // One Ask is enough: the callback gets its code from the repeated request.
        Assert.Equal((true, 1), (lost, code));
        play.Ask(done => _ = new ServerBase.SetName(Name, 2, reply =>
        {
            code = reply.code;
            done();
        }));
        // The session went with the account, so a late command is refused and can't bring the name
        // back.
        Assert.Equal(ReplyCode.NoSession, code);
    }

    /// <summary>The disk may be full at that moment: who asks again isn't told that it is done.</summary>
    [Fact]
    public void A_deletion_that_was_not_stored_can_be_repeated()
    {
        using GameServer.World world = new(new() { DataFolder = folder });
        Map player = world.Database.Whole(() => world.Accounts.SignIn(Helpers.Base64Encode("""{"DeviceID": {"isLoggedIn": 0}}"""), ""));
        string session = Values.Text(player["auth"]);
        Assert.Throws<IOException>(() => Delete(static () => throw new IOException()));
        // Were the session marked as ended although the store failed, a repeated request would be
        // told of a success that never was.
        Assert.False(world.Accounts.HasEnded(session));
        Delete(static () => { });
        Assert.True(world.Accounts.HasEnded(session));

        // Deletes and stores within one Whole, so an exception from store leaves through it after
        // the deletion has run. The 0 is there only because Whole wants a result.
        void Delete(Action store) => world.Database.Whole(() =>
        {
            world.Accounts.Delete(Values.Text(player["userId"]));
            store();
            return 0;
        });
    }
}
