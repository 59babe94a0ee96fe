/*
 * Leads from a tap to the rewards: tapSpin asks the wheel for a draw, whose reply comes through
 * onDrop to Show, which awaits the turning and then the rewards window.
 */
namespace Ridar;

/// <summary>A wheel whose spins are paid for. Every place of it has something.</summary>
public sealed class ModalChanceWheel : MonoModalAnimated
{
    [Field] int _group = 1;
    [Field] ChanceDropWheel _wheel;
    [Field] MLDisplay _price;

    Held? _taps;

    public override void make()
    {
        base.make();
        _wheel.init(_group);
        _wheel.onDrop += Show;
        _price.fillDisplay(TypeSelect.Select("chance_drop_groups", _group)!.getVXM("cost"));
    }

    public void tapSpin()
    {
        // Held only when a draw will be sent, because it is the reply, refused or not, that lets
        // go in Show.
        if (_wheel.canAfford)
            _taps = Hold();
        _wheel.drop(tryToResolve: true, autoConvert: false);
    }

    async void Show(ServerRequest reply)
    {
        if (!ModalMessage.TellsRefusal(reply))
        {
            using Held numbers = Held.By(this, MonoShared.PauseUpdates(-1));
            await Await.Callback(_wheel.animate);
            await ModalItemsReceived.Make(_wheel.vxm!, numbers.HandOver());
        }
        _taps?.Dispose();
    }
}
