namespace Ridar;

/// <summary>Gives what was bought before the game was closed, at the first arrival after the start.</summary>
sealed class CheckPurchases : LobbyStep
{
    static string? _checkedFor;

    static CheckPurchases() => Statics.OnReset(static () => _checkedFor = null);

    Task<VexmorMLNode>? _bought;

    public override string Name => "checkPurchases";
    public override string After => "launchParams";
    public override bool IsDue => _checkedFor != Game.Me!.id;

    public override void Prepare() => _bought = IsDue ? PublishingIAP.Unfinished() : null;

    public override async Task Run()
    {
        _checkedFor = Game.Me!.id;
        VexmorMLNode bought = await _bought!;
        if (bought.tokens.Count > 0)
            await ModalItemsReceived.Make(bought, static modal => modal.setTitleText(new("Here is what you bought!")));
    }
}
