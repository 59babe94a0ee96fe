namespace AppTests;

public sealed class CuriousTests
{
    /// <summary>Somebody who looks behind every button on the way. Nothing of that leaves the computer.</summary>
    [Fact]
    public void Who_is_curious_comes_through_two_episodes_without_a_dead_tap()
    {
        using Eavesdropper line = new();
        using Gamer curious = new() { IsCurious = true };
        curious.PlayUntil(static () => Context.Get<BingoGameInfo>() is { initialized: true, bingoRoomExchange.parent: { typeTableName: "bingo_episodes", typeId: 3 } },
            minutes: 180);
        Assert.InRange(Game.Me!.getRowSet("stats").getOrCreate("games_completed").getInt("c"), 12, 60);
        Assert.True(curious.DeadTaps.Count == 0, string.Join('\n', curious.DeadTaps.CountBy(static tap => tap)));
        Assert.Empty(line.Called);
    }

    /// <summary>Everything that the player does on the way is refused the first time. Nothing is given for that, and another try goes on from there.</summary>
    [Fact]
    public void Who_is_refused_everything_once_still_comes_to_the_second_episode()
    {
        HashSet<string> refused = [];
        bool isOn = false;
        using Gamer gamer = new(command => isOn && refused.Add(command));
        gamer.PlayUntil(static () => Context.Get<BingoBallCaller>() is { numBallsCalled: > 0 });
        isOn = true;
        gamer.PlayUntil(static () => Context.Get<BingoGameInfo>() is { initialized: true, bingoRoomExchange.parent: { typeTableName: "bingo_episodes", typeId: 2 } });
        Assert.InRange(refused.Count, 10, 200);

        Dictionary<string, int> owned = Books.Owned();
        bool isTold = false;
        _ = new ServerBase.GetMe(_ => isTold = true);
        gamer.Host.Until(() => isTold);
        Assert.Equivalent(Books.Owned(), owned); // as the server has it
    }
}
