/*
 * Brings the inbox and the window for sending gifts into states worth looking at, under the names
 * given in the Stop attributes. Tabs fills the inbox, opens it and yields a name whenever a page
 * is ready; Gift simply leaves its window open. The requests and the invitation come from
 * AskOften, a command that runs on the server, and Asked is how the game sends it.
 */
using GameServer;

namespace GameTests;

static class InboxStops
{
    [Stop("modal_social")]
    static IEnumerable<string> Tabs(Play play)
    {
        foreach (string friend in (string[])["1000003", "1000007", "1000012"])
            Give.Ask(play, done => _ = new ServerBase.FriendsListAsk(friend, _ => done()));
        TeamStops.Unlock(play);
        // Has to be answered before the window is made, so that the planted rows are there when it
        // opens.
        Give.Ask(play, static done => _ = new Asked(_ => done()));
        ModalSocial.Make();
        play.Host.Run(2);
        yield return "gifts";
        Game.Me!.personal["create_time"] = ServerTime.Now - 22 * 86400; // there is more news by then
        foreach (string tab in (string[])["messages", "friends", "news"])
        {
            play.Host.Tap(MonoModal.OpenModals[^1].Object.Find($"panel/paper/tabs/{tab}")!);
            play.Host.Run(1);
            yield return tab;
        }
        play.Host.Tap(MonoModal.OpenModals[^1].Object.GetBelow<VuzavoviSocialNewsMessage>()!.Object.Find("StateLong/more")!);
        play.Host.Run(1);
        yield return "story";
    }

    [Stop("modal_send_gifts")]
    static void Gift(Play play)
    {
        Game.Me!.getRowSet("teams_collection_symbols").getOrCreate(2)["amount"] = 12;
        // Fetches Carla's card first, since the next line relies on her being known to the game.
        play.Ask(done => _ = new ServerBase.GetPlayerCard("1000003", 0, _ => done(), false));
        ModalSendGifts.Make(VexmorAuthorityServer.Singleton.get<User>("1000003")!);
    }

    /// <summary>
    /// The string is the name of the command class below, so the two must be renamed together.
    /// </summary>
    sealed class Asked(Action<ServerRequest> after) : ServerBase.ServerCommand("AskOften", null, after);

    /// <summary>Others would like to be friends, and to have the player in their team.</summary>
    sealed class AskOften : Command
    {
        protected override void Run()
        {
            (Me["friends"]["1000020"]["state"], Me["friends"]["1000021"]["state"]) = (FriendRecord.Asked, FriendRecord.Pending);
            // The two columns set on this letter hold JSON as text, not nested rows.
            Row letter = Mailbox.Put(Me, Mailbox.Invitation, "1000003", Me.Id, "390000", Now);
            letter["vars"] = """{"name": "Carla", "team": "Lucky Foxes"}""";
            letter["metadata"] = """{"id": "1000001", "name": "Lucky Foxes", "min_level": "5", "avatar": "11", "league": 2}""";
        }
    }
}
