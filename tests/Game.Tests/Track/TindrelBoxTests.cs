/*
 * Checks two views of prizes in boxes: the box that tells its contents from a design row, and the
 * lobby step that shows a player what full baskets hold. Each test puts its own design rows into a
 * Play and reads the texts, stars or amounts that result.
 */
namespace GameTests;

/// <summary>What a box for the grand prize says about itself.</summary>
public class TindrelBoxTests
{
    [Fact]
    public void A_box_says_how_much_is_in_it_and_what_is_sure()
    {
        // A payout of one cell, adding 3 to currency 1, which the box sums up as "3 things".
        const string things = """[{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": "+=", "target": 3}]""";
        using Play play = new(Design.With(("pavilo_tindrel_boxes", $$$"""
            {"name": "text", "sprite": "text", "payout_ml": "rule", "guaranteed_item_display": "map"}
            {"id": 1, "name": "Golden box", "sprite": "kit/chest-gold", "payout_ml": {{{things}}}, "guaranteed_item_display": {"items": 2, "rarity": 3}}
            {"id": 2, "name": "Wooden box", "sprite": "kit/chest-wood", "payout_ml": {{{things}}}, "guaranteed_item_display": {}}
            """)));
        play.MakeLayers();
        SceneObject Box(int id)
        {
            SceneObject box = Template.Create("track/TindrelBox", CanvasManager.GetLayer(CanvasManager.Layer.UI));
            box.Get<VuzavoviTindrelBoxEducation>()!.initialize(id);
            return box;
        }
        string Text(SceneObject box, string at) => box.Find(at)!.Get<Text>()!.Value;

        SceneObject golden = Box(1), wooden = Box(2);
        Assert.Equal(("Golden box", "3 things", "2"), (Text(golden, "name"), Text(golden, "items"), Text(golden, "sure/number")));
        // The rarity of 3 lights three stars. An empty display map leaves nothing to promise, so
        // that part is hidden by an alpha of 0.
        Assert.Equal(3, golden.Find("sure/stars")!.Children.Count(static star => star.Active));
        Assert.Equal((1, 0), (golden.Find("sure")!.Get<Group>()!.Alpha, wooden.Find("sure")!.Get<Group>()!.Alpha));
    }

    /// <summary>For designs that have some.</summary>
    [Fact]
    public void Baskets_that_are_full_show_in_the_lobby_what_they_hold()
    {
        using Play play = new(Give.Allow(Design.With(("exchanges", """{"id": 10, "name": "Baskets", "type_table": "seasons_star_shop"}"""))));
        play.MakeLayers();
        Step step = Features.Of<Step>().Single(static step => step.Name == "checkTindrelBasketsAvailable");
        Assert.False(step.IsDue);
        // This amount alone makes the step due, as the check before it shows.
        Give.Cell(play, "currencies", Constants.Currencies.DuplicatePackCurrency, "amount", 70);
        Assert.True(step.IsDue);
        // Not awaited: the step ends after its window is closed, so the test has to look at the
        // window and go back first.
        Task seen = step.Run();
        play.Host.Run(2);
        Assert.Equal([70], Promise.Things(MonoModal.OpenModals.OfType<ModalItemsReceived>().Single().Object).Values);
        MonoModal.OpenModals[^1].processBackInput();
        play.Host.Until(() => seen.IsCompleted);
    }
}
