/*
 * Plays the celebration at the end of an episode twice on the same object and checks that both
 * showings go alike, the first one run to its end and the second cut short. Each pass switches the
 * object on, initializes it and starts the animation, in that order, then compares title and
 * shared mascot at fixed moments of the simulated time.
 */
namespace GameTests;

public sealed class EpisodeCompleteTests
{
    [Fact]
    public void The_celebration_looks_the_same_each_time_and_gives_Ridar_back()
    {
        using var play = new Play();
        play.MakeLayers();
        SceneObject shown = Template.Create("episodes/EpisodeComplete", CanvasManager.GetLayer(CanvasManager.Layer.Modal));
        SceneObject title = shown.Find("title")!, ridar = SharedMascot.GetInstance().Object;
        EpisodeComplete celebration = shown.Get<EpisodeComplete>()!;
        float place = title.Offset.Y;
        float uncovered = 0, started = 0;
        // Added once for both passes, as it measures from `started`, which each pass sets anew.
        celebration.onIntroAnimationComplete += () => uncovered = (float)Clock.Now - started;
        for (int time = 0; time < 2; time++)
        {
            shown.Active = true;
            celebration.initialize(PuzzleData.Of(Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[time])!);
            started = (float)Clock.Now;
            _ = celebration.doEndOfEpisodeAnimation();
            play.Host.Run(2);
            Assert.Equal((false, false), (title.Active, ridar.Active));
            play.Host.Run(1.25f);
            Assert.Equal((place, true, true), (title.Offset.Y, title.Active, ridar.Active));
            // 2 + 1.25 = 3.25 seconds have run, so an intro of 3.2 seconds has just ended.
            Assert.Equal(3.2f, uncovered, 0.05f);
            if (time == 0)
                play.Host.Run(1);
            else
                shown.Active = false; // in the middle of it
            Assert.False(ridar.IsLive);
        }
    }
}
