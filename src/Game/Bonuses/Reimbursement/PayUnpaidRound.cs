namespace Ridar;

/// <summary>The program was lost after the last ball of a round, but before the server had paid for it.</summary>
sealed class PayUnpaidRound : LobbyStep
{
    public override string Name => "payUnpaidRound";
    public override string After => "launchParams";

    public override bool IsDue => UnpaidRound.IsKept;

    public override async Task Run()
    {
        Action resumeCounters = MonoShared.PauseUpdates(-1);
        VexmorMLNode won = await UnpaidRound.Report();
        await ModalItemsReceived.Make(won, resumeCounters, static modal => modal.setTitleText(new("From your last round")));
    }
}
