/*
 * Lobby step that starts asking for unfinished purchases in Prepare; Run awaits that same task and
 * shows the result if it holds any tokens.
 */
namespace Ridar;

/// <summary>Gives what was bought before the game was closed, or the window that it was bought in.</summary>
sealed class CheckPurchases : LobbyStep
{
    static string? _checkedFor;

    static CheckPurchases() => Statics.OnReset(static () => _checkedFor = null);

    Task<VexmorMLNode>? _bought;

    public override string Name => "checkPurchases";
    public override string After => "launchParams";
    public override bool IsDue => _bought != null;

    public override void Prepare()
    {
        // Has to be read before the id is stored on the next line, or it would be false for
        // everyone.
        bool isFirst = _checkedFor != Game.Me!.id;
        _checkedFor = Game.Me.id;
        _bought = isFirst || Game.Me.getRowSet("iaps").Any(static product => product.getInt("buys") > product.getInt("uses")) ? PublishingIAP.Unfinished() : null;
    }

    public override async Task Run()
    {
        VexmorMLNode bought = await _bought!;
        if (bought.tokens.Count > 0)
            await ModalItemsReceived.Make(bought, static modal => modal.setTitleText(new("Here is what you bought!")));
    }
}
