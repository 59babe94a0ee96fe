namespace Ridar;

/// <summary>The piggy bank comes up by itself when it is new, when it is full, when there is more in it, and when it is paid for and still whole.</summary>
sealed class CheckPiggyBank : LobbyStep
{
    public override string Name => "checkPiggyBank";

    public override async Task Run()
    {
        if (ModalPiggyBank.GetLastActiveRow() is not { type: { } kind } bank || bank.getInt("end_time") <= ServerTime.Now)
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
