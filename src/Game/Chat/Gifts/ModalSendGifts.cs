/*
 * Lists the kinds of symbol and sends one of the chosen kind to another player. Make stores the
 * receiver before make needs the name, and each item's onSendGift leads to Send, which awaits the
 * server, closes the modal and hands the reply to ZEMBTeams.TellOfGift.
 */
namespace Ridar;

/// <summary>The player chooses which of their symbols somebody else gets.</summary>
public sealed class ModalSendGifts : MonoModalAnimated
{
    [Field] MonoTray2 _tray;
    [Field] Text _name;

    User _who = null!;

    public static Task Make(User who, Action<ModalSendGifts>? initialization = null, string prefabKey = "modal_send_gifts") => Make<ModalSendGifts>(modal =>
    {
        modal._who = who;
        initialization?.Invoke(modal);
    }, prefabKey);

    public override void make()
    {
        base.make();
        bool hasAny = Game.Me!.getRowSet("teams_collection_symbols").Any(static symbol => symbol.getInt("amount") > 0);
        _name.Value = hasAny ? new StringLocalized("What will you give {0}?", _who.name).value
            : new StringLocalized("Your first round each day earns you something to give away.").value;
        // Goes through the types and not the player's rows, so symbols they have none of appear
        // too, with the button disabled.
        _tray.fillWith<VuzavoviGiftSend, TypeRow>(TypeSelect.Select("teams_collection_symbols")!, (item, symbol) =>
        {
            item.initialize(symbol);
            item.onSendGift += Send;
        });
    }

    /// <summary>A gift goes once, however often it was tapped.</summary>
    async void Send(TypeRow symbol)
    {
        ServerRequest reply;
        using (Hold())
            reply = await new Server.TeamsCollectionSendSymbol(_who.id, symbol.id, 1, 0);
        // The modal may have been closed during the request; the outcome is told either way.
        if (!IsClosed)
            close();
        await ZEMBTeams.TellOfGift(_who, reply);
    }
}
