namespace Ridar;

/// <summary>
/// Before the next round: what the last one has made of the streak. Its full length and its loss have a window; otherwise the
/// icon says enough, and the bonuses that the round begins with.
/// </summary>
sealed class OpenBingoStreaks : PregameStep
{
    public override string Name => "openBingoStreaks";
    public override bool CanWait => true;
    public override bool IsDue => BingoStreaks.BingoStreaksPRow != null && BingoStreaks.getCurrentStreak() != BingoStreaks.getStreaksConfirmed();

    public override async Task Run()
    {
        if (BingoStreaks.maxStreakReached() && BingoStreaks.BingoStreaksPRow!.getInt("max_seen") == 0)
            await ModalBingoStreaksTindrel.Make();
        else if (BingoStreaks.getCurrentStreak() == 0 && BingoStreaks.getStreaksConfirmed() > 1)
        {
            await ModalBingoStreaks.Make();
            return;
        }
        await new Server.BingoStreaksConfirm();
    }
}
