namespace GameTests;

public sealed class RoundSoundTests
{
    [Fact]
    public void A_round_with_four_cards_never_clips_and_every_number_is_understood()
    {
        using var player = new RoomPlayer(RoomTests.Rooms("Default", "BallsRemaining", "Manual", interval: "3")) { UsesPowerups = true };
        Ear ear = new SceneObject("ear", Scene.Root) { Survives = true }.Add<Ear>();
        player.Enter(91, 4);
        player.PlayOut();

        Assert.True(ear.Peak <= 1, $"the loudest moment is {ear.Peak:N2} times full scale");
        (string Line, double Above)[] numbers = [.. from line in ear.Lines where line.Line.EndsWith("-1.ogg") select (line.Line, ear.Above(line.Begins, line.Ends))];
        Assert.True(numbers.Length > 20, $"only {numbers.Length} numbers were called");
        Assert.True(numbers.All(static number => number.Above >= 6), string.Join("\n", numbers.Where(static number => number.Above < 6).Select(static number => $"{number.Line}: {number.Above:N1} dB")));
    }
}
