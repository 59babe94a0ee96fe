/*
 * Opens the episode map as if the first episode had just been claimed, and unlocks once it is
 * ready.
 */
namespace GameTests;

static class LessonsOfEpisodes
{
    [Lesson("ftue_episode_map")]
    static void Map(Play play)
    {
        play.GoToLobby();
        ModalEpisodeMap.Make(static map =>
        {
            map.setClaimedEpisode(Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[0]);
            map.onReady += map.triggerUnlock;
        });
    }
}
