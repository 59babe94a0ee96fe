namespace GameTests;

static class InboxStops
{
    [Stop("modal_social")]
    static IEnumerable<string> Tabs(Play play)
    {
        foreach (string friend in (string[])["1000003", "1000007", "1000012"])
            play.Ask(done => _ = new ServerBase.FriendsListAsk(friend, _ => done()));
        Game.Me!.getRowSet("friends").create(new() { ["state"] = "Asked" }, "1000020");
        Game.Me.getRowSet("friends").create(new() { ["state"] = "Pending" }, "1000021");
        ModalSocial.Make();
        play.Host.Run(2);
        yield return "gifts";
        foreach (string tab in (string[])["messages", "friends", "news"])
        {
            play.Host.Tap(MonoModal.OpenModals[^1].Object.Find($"panel/paper/tabs/{tab}")!);
            play.Host.Run(1);
            yield return tab;
        }
    }

    [Stop("modal_send_gifts")]
    static void Gift(Play play)
    {
        Game.Me!.getRowSet("teams_collection_symbols").getOrCreate(2)["amount"] = 12;
        play.Ask(done => _ = new ServerBase.GetPlayerCard("1000003", 0, _ => done(), false));
        ModalSendGifts.Make(VexmorAuthorityServer.Singleton.get<User>("1000003")!);
    }
}
