/*
 * Shows one hat from the design table and, on a tap, asks the server to put it on, then animates
 * the payout from its name and closes.
 */
namespace Ridar;

public sealed class ModalHat : MonoModal
{
    [Field] Text _name;

    int _hat;

    /// <summary>
    /// make() reads _hat, so the callback has to set it first.
    /// </summary>
    public static Task Make(int hat) => Make<ModalHat>(modal => modal._hat = hat, "modal_hat");

    public override void make()
    {
        base.make();
        _name.Value = new StringLocalized(TypeSelect.Select("hats", _hat)!.getString("name")).value;
    }

    public async void tapWear()
    {
        ServerRequest reply;
        using (Hold()) // no second tap until the server has answered
            reply = await new HatWear(_hat);
        // Here the window stays open and no payout is animated.
        if (ModalMessage.TellsRefusal(reply))
            return;
        _ = Helpers.AnimatePayout(Helpers.ServerRequestPayout(reply), from: _name.Object);
        close();
    }
}

/// <summary>The command as the client sends it.</summary>
public sealed class HatWear(int hat) : ServerBase.ServerCommand("HatWear", null, null, ("hat", hat));
