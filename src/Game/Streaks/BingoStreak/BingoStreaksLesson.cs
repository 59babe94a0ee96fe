/*
 * Starts the first-time streak on the server, then shows the streak window.
 */
namespace Ridar;

sealed class BingoStreaksLesson : LobbyLesson
{
    public override string Key => Constants.Tutorial.BingoStreaks.Key;

    public override async Task Play()
    {
        await new Server.BingoStreaksFtueStart();
        await ModalBingoStreaksTindrel.Make();
    }
}
