namespace Ridar;

/// <summary>The way from the lobby to the star shop, for who collects cards: how many stars the player has, and that something can be had for them.</summary>
public sealed class SharedStarShopIcon : MonoShared
{
    [Field] SceneObject _content, _alert;
    [Field] Text _progressText;

    protected override IEnumerable<VexmorRowSet> Followed => new[] { "currencies", "seasons", "event_seasons", "feature_unlocks" }.Select(static name => Game.Me!.getRowSet(name));

    protected override void handleDirtyUpdate()
    {
        _content.Active = SharedSeasonsButton.IsOpen;
        _progressText.Value = Helpers.Number(Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.DuplicatePackCurrency).getInt("amount"));
        _alert.Active = TypeSelect.Select("seasons_star_shop")!.rows.Any(static prize => prize.getVXM("req_ml").canAfford() && prize.getVXM("cost_ml").canAfford());
    }

    public void tapStarShop() => ModalStarShop.Make();
}
