/*
 * Puts the small game of an event on the screen and lets time pass until it stands in the state
 * that is wanted. Each stop goes through the shared Open, which has an EventGamePlayer earn the
 * bingos and make the window, then runs the host on. Stops with more than one state are iterators:
 * they yield a name when a state is up, and change rows for the next one only when the caller asks
 * for more.
 */
namespace GameTests;

static class EventGameStops
{
    [Stop("modal_event_minigame_thimsel")]
    static void Vault(Play play) => Open(play, Constants.EventBingoRoomGroups.Thimsel);

    [Stop("modal_event_minigame_pelmar")]
    static void Number(Play play) => Open(play, Constants.EventBingoRoomGroups.Pelmar, bingos: 9);

    [Stop("modal_event_minigame_quaddle")]
    static void Lane(Play play) => Open(play, Constants.EventBingoRoomGroups.Quaddle);

    [Stop("modal_event_minigame_lunnet")]
    static void Price(Play play) => Open(play, Constants.EventBingoRoomGroups.Lunnet);

    [Stop("modal_event_minigame_oskerin")]
    static void Locks(Play play) => Open(play, Constants.EventBingoRoomGroups.Oskerin);

    [Stop("modal_event_minigame_brimlet")]
    static IEnumerable<string> Letters(Play play)
    {
        Open(play, Constants.EventBingoRoomGroups.Brimlet);
        play.Host.Run(2);
        yield return "plain";
        // The first window has to go before Open makes the second, or both would be open at once.
        MonoModal.OpenModals[^1].Object.Destroy();
        Give.Cell(play, "holiday_themes", 1, "active", 1);
        Give.Cell(play, "holiday_themes", 1, "end_time", ServerTime.Now + 100000);
        Open(play, Constants.EventBingoRoomGroups.Brimlet);
        play.Host.Run(2);
        yield return "winter";
        // Reached only when the caller goes on after "winter", so the holiday lasts as long as
        // that state is needed.
        Give.Cell(play, "holiday_themes", 1, "end_time", 0);
    }

    [Stop("modal_event_minigame_fennow")]
    static void Flowers(Play play) => Open(play, Constants.EventBingoRoomGroups.Fennowtap);

    [Stop("modal_event_minigame_corvadi")]
    static IEnumerable<string> Cups(Play play)
    {
        const int group = Constants.EventBingoRoomGroups.Corvadi;
        Open(play, group);
        yield return "first prize";
        MonoModal.OpenModals[^1].Object.Destroy();
        ExchangeNode node = Exchanges.Get(Constants.ExchangeIds.EventBingoGroups).getNode(group)!;
        PayoutsMilestones track = EventPlays.TrackOf(node)!;
        var stars = (VexmorMLLeafCell)track.progressML.tokens[0];
        int first = track.milestones[0].target, row = node.typeRow.getInt("payouts_milestones_id");
        // With a first target of 10, the stars stand at 11 and the last claim at 10, so the second
        // prize is next.
        Give.Cell(play, stars.rowSet, stars.rowKey, stars.column, first + 1);
        Give.Cell(play, "payouts_milestones", row, "last_claim_target", first);
        Give.Cell(play, "payouts_milestones", row, "claims", 1);
        track.updateMilestoneTargets();
        Open(play, group);
        yield return "second prize";
    }

    [Stop("modal_event_minigame_duvessa")]
    static void Dice(Play play)
    {
        Open(play, Constants.EventBingoRoomGroups.Duvessa);
        play.Host.Tap(EventGamePlayer.Game!.Object.Find("foot/throw")!);
        play.Host.Run(4);
    }

    static void Open(Play play, int group, int bingos = 3)
    {
        new EventGamePlayer(play, group).Open(bingos);
        play.Host.Run(6);
    }
}
