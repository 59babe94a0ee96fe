/*
 * Fills one rank row twice, first with the player's own entry and then with another person's, to
 * show that nothing of the first remains.
 */
namespace GameTests;

public sealed class RankRowTests : IDisposable
{
    readonly Play play = new();

    public void Dispose() => play.Dispose();

    [Fact]
    public void Shows_place_person_points_and_prizes_also_when_it_is_filled_again()
    {
        play.MakeLayers();
        RankRow row = Template.Create("kit/RankRow", CanvasManager.GetLayer(CanvasManager.Layer.UI)).Get<RankRow>()!;
        int taps = 0;
        string Text(string name) => row.find<Text>(name)!.Value;
        string Shown() => $"{Text("place")} {Text("name")} {Text("points")} {row.find("prizes/things")!.Children.Count(static item => item.Active)} "
            + $"{(row.find("medal")!.Active ? "medal" : "")} {(row.find("StateMine")!.Active ? "mine" : "")}";
        row.initialize(1, Game.Me!, 12450, VexmorML.Make($"[{Design.Cell("currencies", 72, "+=", 60)}]"), () => taps++);
        play.Host.Step();
        Assert.Equal($"1 {Game.Me!.name} 12,450 1 medal mine", Shown());
        play.Host.Tap(row.Object);
        Assert.Equal(1, taps);
        row.initialize(1204, "Annabel", "avatar/cat", 3);
        play.Host.Step();
        // The two spaces at the end stand for the missing medal and mine marks; the prize is gone
        // as well.
        Assert.Equal("1,204 Annabel 3 0  ", Shown());
        play.Host.Tap(row.Object);
        // The second filling passes no tap handler, so the earlier one must no longer be called.
        Assert.Equal(1, taps);
    }
}
