/*
 * Shows a mark while the event rooms unlock is claimed and the player's season_shop_alert is above
 * zero; openedShop only tells the server, and the mark is set anew when the player's row changes.
 */
namespace Ridar;

/// <summary>Marks the way to the season's shop until the player has been there.</summary>
public sealed class SeasonsEventShopAlert : Component
{
    [Field] SceneObject _notification;

    static VexmorRow Player => Game.Me!.personal;

    protected override void Start()
    {
        Player.OnFrameAfterChange += Show;
        Show(Player);
    }

    protected override void OnDestroy() => Player.OnFrameAfterChange -= Show;

    public void openedShop()
    {
        if (Player.getInt("season_shop_alert") > 0)
            _ = new Server.EventSeasonsShopOpened();
    }

    void Show(VexmorRow row) => _notification.Active = Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms) && row.getInt("season_shop_alert") > 0;
}
