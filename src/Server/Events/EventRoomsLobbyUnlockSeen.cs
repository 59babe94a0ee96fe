/*
 * Marks the unlock of event rooms as seen, refused while it has no claims, and raises the shop
 * alert if some shop's end time is still ahead.
 */
namespace GameServer;

/// <summary>The player has seen the rooms of events open.</summary>
sealed class EventRoomsLobbyUnlockSeen : Command
{
    protected override void Run()
    {
        Row feature = Me["feature_unlocks"][Unlocks.EventRooms];
        if (feature.Int("claims") == 0)
            Refuse("the player has no events yet");
        feature["seen_unlock"] = 1;
        if (Me["event_shops"].Any(shop => shop.Int("end_time") > Now))
            Me.Personal["event_shop_alert"] = 1;
    }
}
