/*
 * Lays out the chat windows for the stops: rooms, a conversation, blocked players and the emoji
 * picker. A stop that yields gives a name to each state it has prepared, and goes on from there
 * when the next one is asked for. The states build on each other, so their order matters: the room
 * is shown empty before anybody speaks, and the team room needs the team made before it.
 */
using GameServer;

namespace GameTests;

static class ChatStops
{
    static User Somebody => VexmorAuthorityServer.Singleton.get<User>("1000003")!;

    [Stop("chat")]
    static IEnumerable<string> Rooms(Play play)
    {
        TeamStops.Unlock(play);
        SocketManager.StartSingleton();
        play.Await(static () => SocketManager.ChatRooms.Count > 0);
        SharedChatContainer.Instance.openChat(Constants.Chat.Rooms.Global);
        play.Host.Run(2);
        yield return "empty";
        play.Ask(static done => _ = new ServerBase.AlliancesCreate("Night Shift", 0, "Hello!", "", 3, 1, _ => done(), false));
        // The new team brings a second room, which has to be there before the talk goes on.
        play.Await(static () => SocketManager.ChatRooms.Count == 2);
        Resident.Say(play, "1000003", "Good morning! Who comes along to the next round?");
        SocketManager.ChatRooms.Values.First().send("I do. There are puzzle pieces to win today, and the farm is ripe.");
        play.Host.Run(1);
        SocketManager.ChatRooms.Values.First().send("Join us!", new() { ["message_id"] = Constants.Chat.Messages.TeamRecruitment });
        // The leaders are looked up one at a time, each just before speaking, as the sequence is
        // lazy.
        foreach (string leader in Leaders(play).Take(2))
            Resident.Say(play, leader, "We need one more. Come and play with us!", Constants.Chat.Messages.TeamRecruitment);
        play.Host.Run(2);
        yield return "global";
        SharedChatContainer.Instance.hideChat();
        play.Host.Run(1);
        // One wish for a symbol comes from the player here, and the command below adds two from a
        // teammate.
        play.Ask(static done => _ = new Server.TeamsCollectionRequestSymbol(3, 1, after: _ => done()));
        Give.Ask(play, static done => _ = new Asked(_ => done()));
        SharedChatContainer.Instance.openChat(Constants.Chat.Rooms.Team);
        play.Host.Run(2);
        yield return "team";
        SharedChatContainer.Instance.hideChat();
        play.Host.Run(1);
    }

    sealed class Asked(Action<ServerRequest> after) : ServerBase.ServerCommand("MissSymbols", null, after);

    /// <summary>Somebody in the player's team would like to have things that the player has, or hasn't.</summary>
    sealed class MissSymbols : Command
    {
        protected override void Run()
        {
            // Three of symbol 1 are in stock for the first wish; the amount of symbol 5 is left as
            // it is.
            Me["teams_collection_symbols"][1]["amount"] = 3;
            foreach (int symbol in (int[])[1, 5])
                new SymbolGifts(Team.Mine(Call)!, Call).Ask("1000003", symbol, Now);
        }
    }

    /// <summary>Those of two teams, the second of which is only for the best.</summary>
    static IEnumerable<string> Leaders(Play play)
    {
        foreach (string team in (string[])["1000001", "1000002"])
        {
            // The answer to this request has to be in before the members of the team are read
            // below.
            play.Ask(done => _ = new Server.TeamsQuickView(team, after: _ => done()));
            // The leader is taken to be the member with the highest rank.
            yield return ((Alliance)VexmorAuthorityServer.Singleton.get(team, "alliance")).getRowSet("members").MaxBy(static member => member.getInt("rank"))!.getString("userid");
        }
    }

    [Stop("modal_conversation")]
    static void Conversation(Play play)
    {
        // Letters 1 and 3 come from the other player and go to folder 1; letter 2 is the player's
        // own and goes to folder 2. Their keys are 901 to 903.
        for (int letter = 1; letter <= 3; letter++)
            Game.Me!.getRowSet("messages").create(new()
            {
                ["folder"] = 2 - letter % 2, ["sender"] = letter % 2 == 1 ? Somebody.id : Game.Me.id, ["receiver"] = letter % 2 == 1 ? Game.Me.id : Somebody.id,
                ["body"] = "Will you come along to the next round? There are puzzle pieces.", ["send_time"] = letter,
            }, 900 + letter);
        ModalConversation.Make(Somebody);
    }

    [Stop("modal_block_confirm")]
    static void Block(Play play) => ModalBlockConfirm.Make(Somebody.id);

    [Stop("modal_blocked_users")]
    static IEnumerable<string> Blocked(Play play)
    {
        ModalBlockedUsers.Make();
        play.Host.Run(2);
        yield return "none";
        // Removes the empty window at once, so that the next one is made with the blocked players
        // in place.
        MonoModal.OpenModals[^1].Object.Destroy();
        // Blocks six players, 1000030 to 1000035, to fill the list.
        for (int who = 1000030; who < 1000036; who++)
            Give.Ask(play, done => _ = new Server.BlockUser(who, after: _ => done()));
        ModalBlockedUsers.Make();
        play.Host.Run(2);
        yield return "some";
    }

    [Stop("modal_pick_emoji")]
    static void Emoji(Play play)
    {
        ModalConversation.Make(Somebody);
        play.Host.Run(2);
        // The picker is given the text field of the conversation, so that window has to be open
        // first.
        ModalPickEmoji.Make(MonoModal.OpenModals[^1].Object.GetBelow<TextField>()!);
    }
}
