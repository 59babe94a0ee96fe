namespace Ridar;

/// <summary>The piggy bank comes up by itself when it is new, when it is full, when there is more in it, and when it is paid for and still whole.</summary>
sealed class CheckPiggyBank : LobbyStep
{
    public override string Name => "checkPiggyBank";

    /// <summary>Only who has paid is to break it now.</summary>
    public override bool CanWait => Bank is { } bank && PiggyBank.Phase(bank) != PiggyBankPhase.Paid;

    static VexmorRow? Bank => ModalPiggyBank.GetLastActiveRow() is { type: not null } bank && !PiggyBank.IsOver(bank, ServerTime.Now) ? bank : null;

    public override async Task Run()
    {
        if (Bank is not { type: { } kind } bank)
            return;
        switch (PiggyBank.Phase(bank))
        {
            case PiggyBankPhase.Filling when !bank.getBool("seen_start") && !ZEMBTutorials.TutorialAvailable(Constants.Tutorial.PiggyBank.Key):
                break; // Ridar leads to the first one
            case PiggyBankPhase.Bonus when !bank.getBool("seen_bonus"): _ = new Server.PiggyBankSeenBonus(kind.id); break;
            case PiggyBankPhase.Full when ModalPiggyBank.CanPopInLobbyQueue(): break;
            case PiggyBankPhase.Paid: break;
            default: return;
        }
        ModalPiggyBank.NumPops++;
        ModalPiggyBank.LastPopTime = ServerTime.Now;
        await ModalPiggyBank.Make();
    }
}
