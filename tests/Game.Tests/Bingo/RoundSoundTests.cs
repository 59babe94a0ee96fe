/*
 * Plays a round of four cards with an Ear in the scene, which is there before the player enters,
 * and then judges the peak and how far each called ball stands out from the other sound.
 */
namespace GameTests;

public sealed class RoundSoundTests
{
    [Fact]
    public void A_round_with_four_cards_never_clips_and_every_ball_is_understood()
    {
        using var player = new RoomPlayer(RoomTests.Rooms("Default", "BallsRemaining", "Manual", interval: "3")) { UsesPowerups = true };
        Ear ear = new SceneObject("ear", Scene.Root) { Survives = true }.Add<Ear>();
        player.Enter(91, 4);
        player.PlayOut();

        Assert.True(ear.Peak <= 1, $"the loudest moment is {ear.Peak:N2} times full scale");
        (string Line, double Above)[] balls = [.. from line in ear.Lines where IsBall(line.Line) select (line.Line, ear.Above(line.Begins, line.Ends))];
        // Without a least number, the next check would pass on an empty list.
        Assert.True(balls.Length > 40, $"only {balls.Length} letters and numbers were called");
        Assert.True(balls.All(static ball => ball.Above >= 6),
            string.Join("\n", balls.Where(static ball => ball.Above < 6).Select(static ball => $"{ball.Line}: {ball.Above:N1} dB")));
    }

    /// <summary>
    /// Goes by the file name: a single character, such as "B", or an ending in "-1", such as
    /// "12-1".
    /// </summary>
    static bool IsBall(string line) => Path.GetFileNameWithoutExtension(line) is { Length: 1 } or [.., '-', '1'];
}
