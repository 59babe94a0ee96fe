namespace GameTests;

static class EventGameStops
{
    [Stop("modal_event_minigame_oskerin")]
    static void Locks(Play play) => Open(play, Constants.EventBingoRoomGroups.Oskerin);

    [Stop("modal_event_minigame_brimlet")]
    static void Letters(Play play) => Open(play, Constants.EventBingoRoomGroups.Brimlet);

    [Stop("modal_event_minigame_fennow")]
    static void Flowers(Play play) => Open(play, Constants.EventBingoRoomGroups.Fennowtap);

    [Stop("modal_event_minigame_corvadi")]
    static void Cups(Play play) => Open(play, Constants.EventBingoRoomGroups.Corvadi);

    static void Open(Play play, int group)
    {
        new EventGamePlayer(play, group).Open(bingos: 3);
        play.Host.Run(6);
    }
}
