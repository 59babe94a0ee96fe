/*
 * Wraps the callback of the first streak's end check in a task to await.
 */
namespace Ridar;

sealed class CheckFTUEBingoStreakEnd : LobbyStep
{
    public override string Name => "checkFTUEBingoStreakEnd";

    public override Task Run() => Await.Callback(static done => BingoStreaks.CheckFTUEStreakEnd(done));
}
