namespace Ridar;

/// <summary>
/// Before the next round: what the last one has made of the streak. Its beginning, its end and its full length have a window;
/// in between the icon says enough.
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
        else if (BingoStreaks.getCurrentStreak() == 0 || BingoStreaks.getStreaksConfirmed() == 0)
        {
            await ModalBingoStreaks.Make();
            return;
        }
        await new Server.BingoStreaksConfirm();
    }
}
