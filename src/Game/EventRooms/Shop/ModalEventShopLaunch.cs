/*
 * Announces the active event shop with its name, logo, sound and great gift, and opens
 * ModalEventShop on a tap. In the lobby, Step decides when it is due, marks the launch as seen and
 * waits for the window.
 */
namespace Ridar;

/// <summary>Says that an event shop has opened, and leads there.</summary>
public sealed class ModalEventShopLaunch : MonoModalAnimated
{
    [Field] Button _button;
    [Field] Text _name, _buttonText;
    [Field] Image _logo;
    [Field] MLDisplay _reward;

    public static Task Make() => Make<ModalEventShopLaunch>(null, "modal_event_shop_launch");

    public override void make()
    {
        base.make();
        // The shop may have ended by now; the window then keeps its template's content.
        if (EventShops.GetActiveShop is not { } shop)
            return;
        _name.Value = new StringLocalized(shop.type!.getString("name")).value;
        _buttonText.Value = new StringLocalized(shop.type.getString("event_shop_launch_button")).value;
        Helpers.SetContent(_logo, shop.type.getString("event_shop_launch_logo"));
        SoundPlayer.PlaySound(shop.type.getString("modal_launch_sfx"));
        _reward.fillDisplay(EventShops.RootOf(shop)!.getPayout(ModalEventShop.Multiplier));
    }

    public void tapOpenEventShop()
    {
        // Off before the shop opens, so that a second tap can't open another.
        _button.Interactable = false;
        ModalEventShop.Make();
        close();
    }

    sealed class Step : LobbyStep
    {
        public override string Name => "checkEventShopLaunch";
        public override bool CanWait => true;
        /// <summary>
        /// Without an active shop the comparison is null == 0, which is false.
        /// </summary>
        public override bool IsDue => Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms) && EventShops.GetActiveShop?.getInt("launch_seen") == 0;

        public override async Task Run()
        {
            // Run relies on IsDue for an active shop. The mark is sent before the window shows,
            // without waiting for the reply.
            _ = new Server.EventShopsLaunchSeen(EventShops.ActiveShopTypeRow!.id);
            EndQueue();
            await Make();
        }
    }
}
