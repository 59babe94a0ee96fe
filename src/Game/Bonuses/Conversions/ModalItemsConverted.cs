/*
 * Shows what a conversion took and what it gave, and lets the gain fly on a tap. Both init methods
 * end in the virtual one, which fills the two displays; it has to run before tapCollect, which
 * animates the acquired one. The init that takes a reply reads the charged items from it and
 * counts 1 conversion if it gives no number.
 */
namespace Ridar;

/// <summary>What became of things that the player had enough of.</summary>
public class ModalItemsConverted : MonoModal
{
    [Field] MLDisplay _chargedDisplay, _acquiredDisplay;

    protected VexmorMLNode _payout = null!;
    protected ScreenPosition? _originObject;
    Action? _callback;

    public int itemsConverted { get; private set; }

    public static Task Make(Action<ModalItemsConverted>? initialization, string key, Action<ModalItemsConverted>? afterMake = null) =>
        Make<ModalItemsConverted>(initialization, key, afterMake);

    /// <summary>The same from a reply, which says what it took.</summary>
    public void init(VexmorMLNode payout, TypeRow typeRow, Action? callback, ServerRequest? reply) =>
        init(typeRow, reply?.parsed?.GetValueForKey("items_converted", 1) ?? 1, (reply?.parsed ?? []).GetVXM("items_charged"), payout, callback);

    public virtual void init(TypeRow group, int itemsConverted, VexmorMLNode itemsCharged, VexmorMLNode itemsAcquired, Action? callback)
    {
        (this.itemsConverted, _payout, _callback) = (itemsConverted, itemsAcquired, callback);
        _chargedDisplay.fillDisplay(itemsCharged);
        _acquiredDisplay.fillDisplay(itemsAcquired);
    }

    public void setOrigin(ScreenPosition origin) => _originObject = origin;

    public void tapCollect()
    {
        interactabilityPause(0);
        Helpers.AnimatePayout(_acquiredDisplay, disableOrigin: true, onComplete: () =>
        {
            // Runs after the flight and before the window closes; it may be null.
            _callback?.Invoke();
            close();
        });
    }

    protected override void processInput() => tapCollect();
}
