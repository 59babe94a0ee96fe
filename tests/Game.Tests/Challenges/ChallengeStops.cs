/*
 * Opens the challenge window on the first race that is running.
 */
namespace GameTests;

static class ChallengeStops
{
    [Stop("modal_level_up_challenge")]
    static void Race() => ModalLevelUpChallenge.Make(LevelUpChallenges.Running.First());
}
