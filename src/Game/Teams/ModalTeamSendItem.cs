/*
 * Lists the player's teammates and sends a symbol to the one who is tapped. Make stores the symbol
 * and the week for the window, which needs the symbol to fill its picture and title, and both for
 * the request. After the reply the window closes, and ZEMBTeams.TellOfGift gets the result.
 */
namespace Ridar;

/// <summary>Who in the team gets a symbol of the player's.</summary>
public sealed class ModalTeamSendItem : MonoModalAnimated
{
    [Field] MonoTray2 _members;
    [Field] Image _symbolImage;
    [Field] Text _title;

    int _symbol, _week;

    public static Task Make(int teamsCollectionSymbolId, int teamsCollectionWeeklyId, Action<ModalTeamSendItem>? initialization = null,
        string prefabKey = "modal_teams_send_symbol") =>
        Make<ModalTeamSendItem>(modal =>
        {
            (modal._symbol, modal._week) = (teamsCollectionSymbolId, teamsCollectionWeeklyId);
            initialization?.Invoke(modal);
        }, prefabKey);

    public override void make()
    {
        base.make();
        TypeRow symbol = TypeSelect.Select("teams_collection_symbols", _symbol)!;
        Helpers.SetContent(_symbolImage, symbol.getString("sprite"));
        _title.Value = new StringLocalized("teams_collection_item_send", symbol.getStringLocalized("name")).value;
        // The player is left out, and who was active last comes first. The player must be in a
        // team.
        _members.fillWithLazy<VuzavoviTeamsSendItem, VexmorRow>(Game.Me!.alliance!.getRowSet("members").Where(static member => member.getString("userid") != Game.Me.id)
            .OrderByDescending(static member => member.getInt("last_active")).ToList(), initialization: (item, member) =>
        {
            item.initialize(member);
            item.onUserSelected += handleUserSelected;
        });
    }

    async void handleUserSelected(User who)
    {
        ServerRequest reply;
        using (Hold(atMost: 10))
            reply = await new Server.TeamsCollectionSendSymbol(who.id, _symbol, _week, 0);
        // Closes whatever the reply was; the reply itself goes on to TellOfGift, which is awaited
        // after the hold has ended.
        close();
        await ZEMBTeams.TellOfGift(who, reply);
    }
}
