using Ridar;

namespace AppTests;

public sealed class CuriousTests
{
    /// <summary>Somebody who looks behind every button on the way.</summary>
    [Fact]
    public void Who_is_curious_comes_through_two_episodes_without_a_dead_tap()
    {
        using Gamer curious = new() { IsCurious = true };
        curious.PlayUntil(static () => Context.Get<BingoGameInfo>() is { initialized: true, bingoRoomExchange.parent: { typeTableName: "bingo_episodes", typeId: 3 } });
        Assert.InRange(Game.Me!.getRowSet("stats").getOrCreate("games_completed").getInt("c"), 12, 60);
        Assert.True(curious.DeadTaps.Count == 0, string.Join('\n', curious.DeadTaps.CountBy(static tap => tap)));
    }
}
